#pragma once

#include "engine/object/ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

/// A cut-scene, a countdown, a wait for a reply: one function that reads from top to bottom.
///
///     Routine Panel::Open() {
///         co_await NextFrame();
///         co_await Seconds(0.5f);          // of game time; RealSeconds goes on while the game is stopped
///         co_await Until([&] { return reply.Arrived(); });
///         co_await FlyCoins();             // another routine, to its end
///     }
///     StartRoutine(Open());
///
/// Give a routine its arguments by value: references would not outlive the first wait.
namespace orbrush {

class Object;
class Routine;

enum class WaitKind : unsigned char { Frame, EndOfFrame, Seconds, RealSeconds, Condition };

/// A routine that was started, with the routines that it waits for.
struct RunningRoutine {
    Ref<Object> object;
    std::coroutine_handle<> current; // the innermost one
    std::coroutine_handle<> outermost;
    WaitKind wait = WaitKind::Frame;
    double waitUntil = 0;
    std::function<bool()> condition;
    uint64_t owner = 0; // id of the component
    bool resuming = false;
    bool stopped = false;
    bool done = false;
    ~RunningRoutine();
};

/// What StartRoutine gives back: to stop it, or to wait for it.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RunningRoutine> running) : running(std::move(running)) {}
    bool IsRunning() const { return running && !running->done && !running->stopped; }
    void Stop();

private:
    std::shared_ptr<RunningRoutine> running;
};

class Routine {
public:
    struct promise_type {
        RunningRoutine* running = nullptr;
        std::coroutine_handle<> caller;
        std::exception_ptr error;

        Routine get_return_object() {
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct BackToCaller {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept;
            void await_resume() noexcept {}
        };
        BackToCaller final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    explicit Routine(Handle handle) : handle(handle) {}
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (handle)
            handle.destroy();
    }
    Handle Release() { return std::exchange(handle, nullptr); }

    // Waiting for another routine runs it as a part of this one.
    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle caller) noexcept;
    void await_resume() const {
        if (handle.promise().error)
            std::rethrow_exception(handle.promise().error);
    }

private:
    Handle handle;
};

/// One suspension of a routine.
struct Wait {
    WaitKind kind;
    double seconds = 0;
    std::function<bool()> condition = nullptr;

    bool await_ready() const { return kind == WaitKind::Condition && condition(); }
    void await_suspend(Routine::Handle waiting);
    void await_resume() const noexcept {}
};

inline Wait NextFrame() {
    return {WaitKind::Frame};
}
inline Wait EndOfFrame() {
    return {WaitKind::EndOfFrame};
}
inline Wait Seconds(double seconds) {
    return {WaitKind::Seconds, seconds};
}
inline Wait RealSeconds(double seconds) {
    return {WaitKind::RealSeconds, seconds};
}
inline Wait Until(std::function<bool()> condition) {
    return {WaitKind::Condition, 0, std::move(condition)};
}
inline Wait Until(RoutineHandle other) {
    return Until([other] { return !other.IsRunning(); });
}

} // namespace orbrush
