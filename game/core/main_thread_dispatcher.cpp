#include "game/core/main_thread_dispatcher.h"

#include <atomic>
#include <mutex>
#include <queue>
#include <thread>

namespace orbrush {
namespace {

constexpr double DELAY_CHECK = 0.1;

// Not a part of the application: other threads may call while it ends.
std::mutex queueLock;
std::queue<std::function<void()>> executionQueue;
std::atomic<std::thread::id> mainThread = std::this_thread::get_id();

std::function<void()> TakeOldest() {
    std::lock_guard lock(queueLock);
    if (executionQueue.empty())
        return nullptr;
    std::function<void()> oldest = std::move(executionQueue.front());
    executionQueue.pop();
    return oldest;
}

} // namespace

bool ZibMainThreadDispatcher::IsMainThread() {
    return std::this_thread::get_id() == mainThread;
}

void ZibMainThreadDispatcher::Enqueue(std::function<void()> action) {
    if (!action)
        return;
    std::lock_guard lock(queueLock);
    executionQueue.push(std::move(action));
}

void ZibMainThreadDispatcher::Enqueue(Routine routine) {
    auto shared = std::make_shared<Routine>(std::move(routine)); // an action must be copyable
    Enqueue([shared] { Instance()->StartRoutine(std::move(*shared)); });
}

void ZibMainThreadDispatcher::Init() {
    mainThread = std::this_thread::get_id();
}

void ZibMainThreadDispatcher::OnStep() {
    if (App().clock.realTime - lastCheck < DELAY_CHECK)
        return;
    lastCheck = App().clock.realTime;
    // Runs without the lock: an action may wait for a thread that is just about to enqueue.
    if (std::function<void()> action = TakeOldest())
        action();
}

void ZibMainThreadDispatcher::OnDestroyed() {
    while (IsMe() && TakeOldest()) // whatever the actions were meant for is gone
        ;
}

} // namespace orbrush
