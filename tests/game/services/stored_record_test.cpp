#include "game/spare/services/request_signature.h"
#include "game/spare/services/stored_record.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

struct StoredHat : BaseModelSingleton<StoredHat> {
    std::string colour = "red";
    int feathers = 0;
    static void Describe(Members& m) {
        m.Add("colour", &StoredHat::colour);
        m.Add("feathers", &StoredHat::feathers);
    }
};

using StoredRecords = ScreenTest;

TEST_F(StoredRecords, AreKeptUnderTheirClass) {
    StoredHat hat;
    EXPECT_FALSE(hat.LoadLocal());
    hat.colour = "blue";
    hat.SaveLocal();
    EXPECT_TRUE(app->obscuredStore->HasKey("StoredHat"));
    StoredHat found;
    EXPECT_TRUE(found.LoadLocal());
    EXPECT_EQ(found.colour, "blue");
    app->obscuredStore->SetText("StoredHat", "noise");
    EXPECT_FALSE(found.LoadLocal());
    StoredHat::DeleteLocal();
    EXPECT_FALSE(StoredHat::HasLocal());
}

TEST(RequestSignatures, HoldForADayAPlaceAndAService) {
    const std::string key = ZibasHasher::GetSignatureKey("secret", "20260504", "us-east-1", "s3");
    EXPECT_EQ(ToHex(key), "0fe123a687f4f2b6e6001afa053deabe60fa492fedad95126df7729d0f882a49");
    EXPECT_EQ(ZibasHasher::HmacAmazon("what do ya want for nothing?", "Jefe"),
              "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
    EXPECT_EQ(ZibasHasher::HashAmazon("abc"),
              "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

} // namespace
} // namespace orbrush
