#include "engine/base/demangle.h"

#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <memory>
#include <mutex>
#include <typeinfo>
#include <unordered_map>

namespace orbrush {
namespace {

constexpr int MOST_FRAMES = 24;
thread_local void* lastFrames[MOST_FRAMES];
thread_local int lastCount = 0;

/// The line for a call; empty when nobody knows its name. To find that out takes a millisecond.
const std::string& LineOf(void* frame) {
    static std::mutex guard;
    static std::unordered_map<void*, std::string> known;
    const std::lock_guard lock(guard);
    const auto [line, isNew] = known.try_emplace(frame);
    if (Dl_info info{}; isNew && dladdr(frame, &info) && info.dli_sname)
        line->second = "    at " + Demangle(info.dli_sname) + "\n";
    return line->second;
}

std::string Describe(void* const* frames, int count, int skip) {
    std::string text;
    for (int i = skip; i < count; ++i)
        text += LineOf(frames[i]);
    return text;
}

} // namespace

std::string Demangle(const char* typeName) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(typeName, nullptr, nullptr, &status),
                                                std::free);
    std::string text = status == 0 ? name.get() : typeName;
    for (std::string noise : {"orbrush::", "(anonymous namespace)::"})
        for (size_t at; (at = text.find(noise)) != std::string::npos;)
            text.erase(at, noise.size());
    return text;
}

std::string StackTrace(int skip) {
    void* frames[MOST_FRAMES];
    return Describe(frames, backtrace(frames, MOST_FRAMES), skip + 1);
}

std::string StackOfLastException() {
    return Describe(lastFrames, lastCount, 1);
}

void RememberThrow() {
    lastCount = backtrace(lastFrames, MOST_FRAMES);
}

} // namespace orbrush

// By the time an exception is caught its stack is gone, so it is noted when it is thrown.
// The sanitizers bring their own version of this function; there the stacks stay empty.
#if !__has_feature(address_sanitizer)
extern "C" __attribute__((noreturn)) void __cxa_throw(void* thrown, std::type_info* type,
                                                      void (*destroy)(void*)) {
    using Throw = void (*)(void*, std::type_info*, void (*)(void*));
    static const Throw throwOn = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
    orbrush::RememberThrow();
    throwOn(thrown, type, destroy);
    __builtin_unreachable();
}
#endif
