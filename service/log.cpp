#include "service/log.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"

#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>

namespace orbrush::service {

void CallLog::Write(const LogLine& line, double milliseconds) {
    constexpr uintmax_t LONGEST = 1 << 20;
    const std::lock_guard guard(mutex);
    std::error_code missing;
    if (std::filesystem::file_size(file, missing) > LONGEST && !missing)
        std::filesystem::rename(file, file + ".old", missing);
    char numbers[64];
    std::snprintf(numbers, sizeof numbers, " %d %d %.1fms ", line.httpStatus, line.status, milliseconds);
    const std::string who = line.account.empty() ? "-" : ToHex(Sha256(line.account)).substr(0, 6);
    std::ofstream(file, std::ios::app) << FormatText(DateTime::FromUnix(double(std::time(nullptr)))) << " "
                                       << line.path << numbers << who << "\n";
}

} // namespace orbrush::service
