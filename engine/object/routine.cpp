/*
 * Moves control between nested routines and notes what a suspended one waits for. Awaiting a
 * routine makes it the current one, its end hands control back to its caller, and World resumes
 * whichever is current once the noted wait is over.
 */
#include "engine/object/routine.h"

#include "engine/app/clock.h"
#include "engine/object/component.h"
#include "engine/object/object.h"
#include "engine/object/world.h"

namespace orbrush {

RunningRoutine::~RunningRoutine() {
    if (outermost)
        outermost.destroy();
}

void RoutineHandle::Stop() {
    // Only marks it: the coroutine may be running at this moment, and its frame goes with the
    // RunningRoutine.
    if (running)
        running->stopped = true;
}

std::coroutine_handle<>
Routine::promise_type::BackToCaller::await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
    promise_type& promise = ended.promise();
    // Without a caller this is the outermost routine, so control returns to whoever resumed it.
    if (!promise.caller) {
        promise.running->done = true;
        return std::noop_coroutine();
    }
    promise.running->current = promise.caller;
    return promise.caller;
}

std::coroutine_handle<> Routine::await_suspend(Handle caller) noexcept {
    promise_type& promise = handle.promise();
    promise.running = caller.promise().running;
    promise.caller = caller;
    promise.running->current = handle;
    return handle;
}

void Wait::await_suspend(Routine::Handle waiting) {
    RunningRoutine& running = *waiting.promise().running;
    const Clock& clock = running.object->GetScene().GetWorld().clock;
    running.wait = kind;
    running.condition = std::move(condition);
    running.waitUntil = seconds + (kind == WaitKind::RealSeconds ? clock.realTime : clock.gameTime);
}

} // namespace orbrush
