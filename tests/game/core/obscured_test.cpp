/*
 * Obscured numbers and flags behave in expressions like plain ones, while their raw bytes neither
 * show the value nor repeat from copy to copy.
 */
#include "game/spare/core/obscured.h"

#include <cstring>
#include <gtest/gtest.h>
#include <limits>
#include <string>

namespace orbrush {

TEST(Obscured, NumbersAndFlagsAreUsedLikePlainOnes) {
    ObscuredInt coins = 10;
    coins += 5;
    coins--;
    EXPECT_EQ(coins, 14);
    // The postfix form gives the old value, so 14 times 2 is 28, and coins is 15 afterwards.
    EXPECT_EQ(coins++ * 2, 28);
    EXPECT_TRUE(coins > 14 && coins < 16);
    ObscuredInt negative = std::numeric_limits<int>::min();
    EXPECT_EQ(negative, std::numeric_limits<int>::min());
    ObscuredFloat speed = 1.5f;
    speed *= 2;
    EXPECT_EQ(speed, 3.0f);
    ObscuredDouble price = -0.99;
    EXPECT_EQ(price, -0.99);
    ObscuredBool owned;
    EXPECT_FALSE(owned);
    owned = true;
    EXPECT_TRUE(owned);

    // Searches the object's own bytes for the plain number at any offset.
    auto holds = [](const ObscuredInt& number, int plain) {
        std::string memory(reinterpret_cast<const char*>(&number), sizeof number);
        return memory.find(std::string(reinterpret_cast<const char*>(&plain), sizeof plain)) !=
               std::string::npos;
    };
    ObscuredInt copy = 123456789;
    EXPECT_FALSE(holds(copy, 123456789));
    ObscuredInt other = copy;
    // Equal values must still differ in memory, so a copy may not simply take over the bytes.
    EXPECT_NE(std::memcmp(&copy, &other, sizeof copy), 0);
}

} // namespace orbrush
