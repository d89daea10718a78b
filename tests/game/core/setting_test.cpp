#include "engine/store/preference_store.h"
#include "game/core/device/identifiers.h"
#include "game/core/store/setting.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class Settings : public GameTest {
protected:
    static ZibSetting::UserSetting& Mine() { return ZibSetting::Instance()->userSetting; }
    std::string Stored() const { return app->plainStore->GetText("ZibSetting"); }
};

TEST_F(Settings, AChangeIsSavedWithinASecond) {
    EXPECT_GE(Mine().AvtaarId, 0);
    EXPECT_LE(Mine().AvtaarId, 11);
    Mine().musicOn = false;
    StepSeconds(1);
    Kill();
    EXPECT_FALSE(Mine().musicOn);
    EXPECT_TRUE(Mine().soundOn);
}

TEST_F(Settings, ANewPlayerKeepsTheFaceThatWasDrawnForHim) {
    const int avatar = Mine().AvtaarId;
    StepSeconds(1);
    for (int kill = 0; kill < 3; ++kill) {
        Kill();
        app->random.Seed(uint64_t(kill)); // another one could be drawn
        EXPECT_EQ(Mine().AvtaarId, avatar);
    }
}

TEST_F(Settings, AreSavedWhenTheWindowIsLeft) {
    const int avatar = Mine().AvtaarId;
    app->SetInBackground(true);
    EXPECT_EQ(Stored().find("{\"animationOn\":true,\"musicOn\":true,"), 0u) << Stored();
    app->plainStore->SetText("ZibSetting", R"({"soundOn":false,"AvtaarId":)" + std::to_string(avatar) + "}");
    Kill();
    EXPECT_EQ(Mine().AvtaarId, avatar);
    EXPECT_FALSE(Mine().soundOn);
    EXPECT_TRUE(Mine().tapToShoot);
}

TEST_F(Settings, StartAfreshWhenTheirTextIsBroken) {
    app->plainStore->SetText("ZibSetting", "null");
    EXPECT_TRUE(Mine().musicOn);
    EXPECT_TRUE(log.Saw("User Setting is null"));
    app.reset();
    app = Start();
    app->plainStore->SetText("ZibSetting", "{\"musicOn\":");
    EXPECT_TRUE(Mine().musicOn);
}

TEST_F(Settings, KnowThePlayersNameAndCountry) {
    std::vector<std::string> heard;
    auto listen = [&](const std::string& text) { heard.push_back(text); };
    ZibSetting::Instance()->OnAvtaarNameUpdate.Add(listen);
    ZibSetting::Instance()->OnFlagUpdate.Add(listen);
    const std::string name = Mine().GetAvtaarName();
    EXPECT_FALSE(name.empty());
    EXPECT_EQ(Mine().GetAvtaarName(), name);
    Mine().SetAvtaarName("");
    Mine().SetAvtaarName("Ada");
    Mine().SetAvtaarCountry("");

    EXPECT_EQ(Mine().GetAvtaarCountry(), "Country");
    EXPECT_EQ(Mine().AvtaarCountry, "");
    ZibIdentifiers::Instance()->SetCountry("de");
    ZibIdentifiers::Instance()->Initialize();
    EXPECT_EQ(Mine().GetAvtaarCountry(), "DEU");
    Mine().SetAvtaarCountry("fr");
    EXPECT_EQ(heard, (std::vector<std::string>{name, "Ada", "fr"}));
}

} // namespace
} // namespace orbrush
