#include "engine/app/memory.h"

#include "engine/base/text.h"

#include <cstdlib>
#include <malloc.h>

namespace orbrush {
namespace {

constexpr long LEAST_PERCENT = 5;

long KilobytesOf(const std::string& facts, const char* name) {
    const size_t place = facts.find(name);
    return place == std::string::npos
               ? 0
               : std::atol(facts.c_str() + place + std::char_traits<char>::length(name));
}

} // namespace

bool IsMemoryShort() {
    const std::string facts = ReadFile("/proc/meminfo").value_or("");
    const long total = KilobytesOf(facts, "MemTotal:"), available = KilobytesOf(facts, "MemAvailable:");
    return available > 0 && available < total / 100 * LEAST_PERCENT;
}

void KeepFreedMemory() {
    constexpr int LARGEST_BLOCK = 4 << 20, MOST_SPARE = 64 << 20;
    mallopt(M_MMAP_THRESHOLD, LARGEST_BLOCK);
    mallopt(M_TRIM_THRESHOLD, MOST_SPARE);
}

long MegabytesOfMemory() {
    return KilobytesOf(ReadFile("/proc/meminfo").value_or(""), "MemTotal:") / 1024;
}

long MegabytesInUse() {
    return KilobytesOf(ReadFile("/proc/self/status").value_or(""), "VmRSS:") / 1024;
}

} // namespace orbrush
