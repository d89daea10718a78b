#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace orbrush::levels {

/// Runs work(0) ... work(count - 1) on several threads. The first error ends it and is thrown again here.
inline void InParallel(int count, int threads, const std::function<void(int)>& work) {
    std::atomic<int> next = 0;
    std::exception_ptr error;
    std::mutex keeping;
    std::vector<std::thread> pool;
    for (int i = 0; i < threads; ++i)
        pool.emplace_back([&] {
            try {
                for (int item; (item = next++) < count;)
                    work(item);
            } catch (...) {
                next = count;
                std::lock_guard lock(keeping);
                if (!error)
                    error = std::current_exception();
            }
        });
    for (std::thread& thread : pool)
        thread.join();
    if (error)
        std::rethrow_exception(error);
}

} // namespace orbrush::levels
