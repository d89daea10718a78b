#include "engine/app/memory.h"

#include "engine/base/text.h"

#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <thread>
#include <unistd.h>
#include <utility>

namespace orbrush {
namespace {

constexpr long LEAST_PERCENT = 5;

long KilobytesOf(const std::string& facts, const char* name) {
    const size_t place = facts.find(name);
    return place == std::string::npos
               ? 0
               : std::atol(facts.c_str() + place + std::char_traits<char>::length(name));
}

/// What the system can't do is no mistake: it is only slower then.
void Advise(uintptr_t begin, uintptr_t end, int advice) {
    madvise(reinterpret_cast<void*>(begin), end - begin, advice);
}

} // namespace

bool IsMemoryShort() {
    const std::string facts = ReadFile("/proc/meminfo").value_or("");
    const long total = KilobytesOf(facts, "MemTotal:"), available = KilobytesOf(facts, "MemAvailable:");
    return available > 0 && available < total / 100 * LEAST_PERCENT;
}

void KeepFreedMemory() {
    constexpr int LARGEST_BLOCK = 4 << 20, MOST_SPARE = 64 << 20, GROWTH = 32 << 20;
    constexpr int MOST_HEAPS = 4; // what one thread has freed, others should use
    mallopt(M_MMAP_THRESHOLD, LARGEST_BLOCK);
    mallopt(M_TRIM_THRESHOLD, MOST_SPARE);
    mallopt(M_TOP_PAD, GROWTH);
    mallopt(M_ARENA_MAX, MOST_HEAPS);
    WarmNewMemory(); // from here on
}

void WarmNewMemory() {
    static uintptr_t warmed = 0;
    const uintptr_t end = uintptr_t(sbrk(0)), begin = std::exchange(warmed, end);
    if (begin == 0 || begin >= end)
        return;
    std::thread([begin, end] {
        constexpr uintptr_t LARGE_PAGE = 2 << 20; // hundreds of small ones take many times as long
        const uintptr_t first = begin / LARGE_PAGE * LARGE_PAGE;
        Advise(first, end, MADV_HUGEPAGE);
        for (uintptr_t page = first; page + LARGE_PAGE <= end; page += LARGE_PAGE)
            Advise(page, page + LARGE_PAGE, MADV_POPULATE_WRITE); // one by one: others want memory, too
    }).detach();
}

long MegabytesOfMemory() {
    return KilobytesOf(ReadFile("/proc/meminfo").value_or(""), "MemTotal:") / 1024;
}

long MegabytesInUse() {
    return KilobytesOf(ReadFile("/proc/self/status").value_or(""), "VmRSS:") / 1024;
}

} // namespace orbrush
