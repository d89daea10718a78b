#pragma once

#include <string>

namespace orbrush {

/// Tries out what players get when the makers give them a newer level table.
class TestLevelsCloudConfig {
public:
    /// As for somebody who has never downloaded one.
    static void TestLocalNow();
    /// Lays the built-in table where the service of this machine gives it to games. What lay there stays
    /// beside it. Tells what became of it.
    static std::string CopyS3Local();
};

} // namespace orbrush
