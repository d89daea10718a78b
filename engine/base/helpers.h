#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace orbrush {

/// Threads that wait for work: to start one anew takes longer than much of what is shared among them.
class Helpers {
public:
    explicit Helpers(int count);
    ~Helpers();
    Helpers(const Helpers&) = delete;

    /// Does it here and on the helpers at once, and comes back when all of them are done. Each should take
    /// from the same heap until it is empty; a helper that comes too late is not waited for.
    void Share(const std::function<void()>& work);

private:
    void Wait();

    std::mutex mutex;
    std::condition_variable called, done;
    const std::function<void()>* shared = nullptr;
    int busy = 0;
    long call = 0; // each helper answers it once
    bool isOver = false;
    std::vector<std::thread> threads;
};

} // namespace orbrush
