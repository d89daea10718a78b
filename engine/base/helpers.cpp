#include "engine/base/helpers.h"

namespace orbrush {

Helpers::Helpers(int count) {
    for (int i = 0; i < count; ++i)
        threads.emplace_back([this] { Wait(); });
}

Helpers::~Helpers() {
    {
        const std::lock_guard lock(mutex);
        isOver = true;
    }
    called.notify_all();
    for (std::thread& thread : threads)
        thread.join();
}

void Helpers::Share(const std::function<void()>& work) {
    {
        const std::lock_guard lock(mutex);
        shared = &work;
        ++call;
    }
    called.notify_all();
    work();
    std::unique_lock lock(mutex);
    shared = nullptr;
    done.wait(lock, [this] { return busy == 0; });
}

void Helpers::Wait() {
    std::unique_lock lock(mutex);
    for (long answered = 0;;) {
        called.wait(lock, [&] { return isOver || (shared && call != answered); });
        if (isOver)
            return;
        answered = call;
        const std::function<void()>& work = *shared;
        ++busy;
        lock.unlock();
        work();
        lock.lock();
        if (--busy == 0)
            done.notify_all();
    }
}

} // namespace orbrush
