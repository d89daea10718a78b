#include "engine/base/bytes.h"
#include "engine/base/crypto.h"

#include <gtest/gtest.h>

namespace orbrush {

TEST(Bytes, Base64IsReadAndWrittenWithPadding) {
    const std::pair<std::string, std::string> CASES[] = {
        {"", ""},        {"f", "Zg=="},          {"fo", "Zm8="},
        {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {"\xff\xfe\xfd", "//79"}};
    for (auto& [bytes, text] : CASES) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    EXPECT_EQ(FromBase64(" Zm9v\r\nYmFy "), "foobar");
    for (const char* wrong : {"abc", "Zg=", "Z===", "Zg==Zg==", "Zm9v=", "Zm9v====", "Zm9%"})
        EXPECT_THROW(FromBase64(wrong), std::invalid_argument) << wrong;
}

TEST(Crypto, DigestsMatchPublishedOnes) {
    EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(ToHex(HmacSha256("Jefe", "what do ya want for nothing?")),
              "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
    EXPECT_EQ(ToHex(HmacSha256({}, {})), "b613679a0814d9ec772f95d778c35fc5ff1697c493715653c6c712144292c5ad");
}

TEST(Crypto, AesCbcPadsAndNoticesDamage) {
    std::string key(32, 'k'), vector(16, 'v');
    // Made with: printf 'Orbrush' | openssl enc -aes-256-cbc -K 6b6b... -iv 7676... -base64
    EXPECT_EQ(ToBase64(EncryptAesCbc("Orbrush", key, vector)), "yn/ICn0j1QuoV+yQFkc4Pg==");
    EXPECT_EQ(EncryptAesCbc(std::string(16, 'x'), key, vector).size(), 32u);
    std::string text = "Grüße 🫧";
    EXPECT_EQ(DecryptAesCbc(EncryptAesCbc(text, key, vector), key, vector), text);
    EXPECT_THROW(DecryptAesCbc("no whole block", key, vector), std::runtime_error);
    EXPECT_THROW(EncryptAesCbc(text, "short", vector), std::invalid_argument);
    EXPECT_THROW(EncryptAesCbc(text, key, "short"), std::invalid_argument);
}

} // namespace orbrush
