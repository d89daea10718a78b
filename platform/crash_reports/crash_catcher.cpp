#include "platform/crash_reports/crash_catcher.h"

#include "engine/base/demangle.h"
#include "platform/crash_reports/discretion.h"

#include <algorithm>
#include <atomic>
#include <csignal>
#include <cstring>
#include <dlfcn.h>
#include <exception>
#include <execinfo.h>
#include <fcntl.h>
#include <typeinfo>
#include <unistd.h>

namespace orbrush {
namespace {

constexpr int SIGNALS[] = {SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL};
constexpr int MOST_FRAMES = 48;
constexpr unsigned PATIENCE = 3; // seconds for the stack, whose reader may wait for a lock that nobody frees

/// Texts of which one is whole at any moment.
struct Trail {
    char texts[2][64 * 1024];
    std::atomic<int> current{0};
} trail;

char file[4096];
char reason[1024];              // of an exception that nobody has caught
char handlersStack[64 * 1024];  // the game's own may be what has run over
std::atomic<pid_t> reporter{0}; // the thread that is at it

void Keep(char* place, size_t size, const std::string& text) {
    const size_t length = std::min(size - 1, text.size());
    std::memcpy(place, text.data(), length);
    place[length] = 0;
}

// --- In the signal's handler: system calls and our own memory only

void Write(int report, const char* text) {
    for (size_t left = std::strlen(text); left > 0;) {
        const ssize_t written = write(report, text, left);
        if (written <= 0)
            return;
        text += written;
        left -= size_t(written);
    }
}

void WriteNumber(int report, unsigned long number, unsigned base) {
    char digits[32];
    char* digit = digits + sizeof digits - 1;
    *digit = 0;
    do
        *--digit = "0123456789abcdef"[number % base];
    while (number /= base);
    Write(report, digit);
}

const char* NameOf(int signal) {
    switch (signal) {
    case SIGSEGV:
        return "SIGSEGV: memory that isn't there";
    case SIGABRT:
        return "SIGABRT: it gave up";
    case SIGBUS:
        return "SIGBUS: memory that can't be reached";
    case SIGFPE:
        return "SIGFPE: arithmetic";
    default:
        return "SIGILL: no instruction";
    }
}

/// Names as the linker knows them; CrashReports makes them readable at the next start.
void WriteStack(int report) {
    void* frames[MOST_FRAMES];
    const int count = backtrace(frames, MOST_FRAMES);
    for (int i = 0; i < count; ++i) {
        Dl_info place{};
        if (!dladdr(frames[i], &place) || !place.dli_fname)
            continue;
        const char* program = std::strrchr(place.dli_fname, '/');
        Write(report, "    at ");
        Write(report, place.dli_sname ? place.dli_sname : program ? program + 1 : place.dli_fname);
        Write(report, " +0x");
        const void* from = place.dli_sname ? place.dli_saddr : place.dli_fbase;
        WriteNumber(
            report,
            static_cast<unsigned long>(static_cast<char*>(frames[i]) - static_cast<const char*>(from)), 16);
        Write(report, "\n");
    }
}

void Report(int signal) {
    pid_t nobody = 0;
    if (!reporter.compare_exchange_strong(nobody, gettid())) {
        while (nobody != gettid()) // another thread is at it, and the process must not die before it is done
            pause();
        return; // the report itself has failed
    }
    std::signal(SIGALRM, SIG_DFL);
    alarm(PATIENCE);
    const int report = open(file, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (report < 0)
        return;
    Write(report, "Crash: ");
    Write(report, NameOf(signal));
    if (*reason) {
        Write(report, "\nException: ");
        Write(report, reason);
    }
    Write(report, "\nUnix time: ");
    WriteNumber(report, static_cast<unsigned long>(time(nullptr)), 10);
    Write(report, "\n");
    Write(report, trail.texts[trail.current]);
    Write(report, "Stack:\n");
    WriteStack(report);
    close(report);
}

/// The signal itself then ends the process as it would have.
void Caught(int signal) {
    Report(signal);
    std::signal(signal, SIG_DFL);
    raise(signal);
}

// --- Outside of it

[[noreturn]] void NobodyCaught() {
    if (const std::exception_ptr error = std::current_exception()) {
        try {
            std::rethrow_exception(error);
        } catch (const std::exception& known) {
            Keep(reason, sizeof reason,
                 Discreet(Demangle(typeid(known).name()) + ": " + known.what(), sizeof reason));
        } catch (...) {
            Keep(reason, sizeof reason, "something unknown");
        }
    }
    std::abort();
}

} // namespace

void CrashCatcher::Begin(const std::string& wanted) {
    Keep(file, sizeof file, wanted);
    void* frame = nullptr;
    backtrace(&frame, 1); // loads what it needs, which a handler must not
    std::set_terminate(NobodyCaught);

    const stack_t stack{.ss_sp = handlersStack, .ss_flags = 0, .ss_size = sizeof handlersStack};
    sigaltstack(&stack, nullptr);
    struct sigaction action {};
    action.sa_handler = Caught;
    action.sa_flags = SA_ONSTACK;
    sigemptyset(&action.sa_mask);
    for (int signal : SIGNALS)
        sigaction(signal, &action, nullptr);
}

void CrashCatcher::SetTrail(const std::string& text) {
    const int next = 1 - trail.current;
    Keep(trail.texts[next], sizeof trail.texts[next], text);
    trail.current = next;
}

} // namespace orbrush
