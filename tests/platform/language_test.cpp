#include "platform/device/language.h"
#include "tests/support/environment.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

TEST(DeviceLanguage, IsFoundWhereOtherProgramsFindIt) {
    struct Case {
        const char *wishes, *all, *messages, *general; // LANGUAGE, LC_ALL, LC_MESSAGES, LANG
        std::string language, country;
    };
    for (const Case& each : {Case{nullptr, nullptr, nullptr, nullptr, "", ""},
                             {nullptr, nullptr, nullptr, "de_AT.UTF-8@euro", "German", "AT"},
                             {"", "", "", "zh_TW.UTF-8", "ChineseTraditional", "TW"},
                             {nullptr, nullptr, "de_DE.UTF-8", "en_US.UTF-8", "German", "US"},
                             {nullptr, "fr_FR.UTF-8", "de_DE.UTF-8", "en_US.UTF-8", "French", "FR"},
                             {"pl:de_DE:en", nullptr, nullptr, "en_US.UTF-8", "German", "US"},
                             {"de_DE:en", "C", nullptr, "en_US.UTF-8", "", "US"},
                             {nullptr, nullptr, nullptr, "pl_PL.UTF-8", "pl", "PL"}}) {
        const Environment environment({{"LANGUAGE", each.wishes},
                                       {"LC_ALL", each.all},
                                       {"LC_MESSAGES", each.messages},
                                       {"LANG", each.general}});
        EXPECT_EQ(DeviceLanguage(), each.language);
        EXPECT_EQ(DeviceCountry(), each.country);
    }
}

} // namespace
} // namespace orbrush
