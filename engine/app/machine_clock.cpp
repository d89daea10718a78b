#include "engine/app/machine_clock.h"

#include "engine/base/text.h"

#include <ctime>

namespace orbrush {

MachineClock MachineClock::Read() {
    static const std::string start(Trim(ReadFile("/proc/sys/kernel/random/boot_id").value_or("")));
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return {start, {now.tv_sec * TimeSpan::TICKS_PER_SECOND + now.tv_nsec / 100}};
}

} // namespace orbrush
