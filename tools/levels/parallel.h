#pragma once

#include <atomic>
#include <functional>
#include <thread>
#include <vector>

namespace orbrush::levels {

/// Runs work(0) ... work(count - 1) on several threads.
inline void InParallel(int count, int threads, const std::function<void(int)>& work) {
    std::atomic<int> next = 0;
    std::vector<std::thread> pool;
    for (int i = 0; i < threads; ++i)
        pool.emplace_back([&] {
            for (int item; (item = next++) < count;)
                work(item);
        });
    for (std::thread& thread : pool)
        thread.join();
}

} // namespace orbrush::levels
