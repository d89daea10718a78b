#include "engine/base/bytes.h"
#include "engine/draw/picture.h"
#include "engine/sound/sound_mixer.h"
#include "engine/store/preference_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/audio_source.h"
#include "game/core/crypter.h"
#include "game/core/device/identifiers.h"
#include "game/core/library_setting.h"
#include "game/core/screenshot.h"
#include "game/core/store/setting.h"
#include "game/services/fire.h"
#include "game/services/low_memory_trigger.h"
#include "platform/analytics/analytics.h"
#include "platform/crash_reports/crash_reports.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class DeviceServices : public GameTest {};

TEST_F(DeviceServices, LowMemoryIsHandledOnceInFiveMinutes) {
    OpenScene();
    ZibFire::State() = {true, true};
    ZibLowMemoryTrigger& trigger = *ZibLowMemoryTrigger::Instance();
    int heard = 0;
    trigger.OnLowMemoryEvent.Add([&] { ++heard; });
    EXPECT_FALSE(trigger.IsLowMemory(300));
    for (double secondsLater : {0, 100, 199, 2, -3600}) { // the last: the clock was set back
        app->ShiftDeviceTime(TimeSpan::FromSeconds(secondsLater));
        app->world.LowMemory();
    }
    EXPECT_EQ(heard, 3);
    ASSERT_EQ(app->Service<Analytics>().Events().size(), 3u);
    EXPECT_EQ(app->Service<Analytics>().Events()[0].name, "LowMemory");
    app->ShiftDeviceTime(TimeSpan::FromSeconds(10));
    EXPECT_TRUE(trigger.IsLowMemory(300));
    EXPECT_FALSE(trigger.IsLowMemory(10));
}

TEST_F(DeviceServices, APlayerHasAnIdThatStays) {
    ZibIdentifiers& ids = *ZibIdentifiers::Instance();
    EXPECT_FALSE(ids.HasAdvId());
    ids.Initialize();
    EXPECT_TRUE(ids.HasAdvId() && !ids.HasValidAdvId());
    EXPECT_EQ(ids.UserLocale.CountryCode, "USA");
    const std::string id = ids.ZibAdvertiserId();
    EXPECT_TRUE(id.starts_with("Device:") || id.starts_with("Random:")) << id;
    ids.OrigAdvertiserId = "abc";
    EXPECT_EQ(ids.ZibAdvertiserId() + " " + ids.GetIdentifier(), "abc Advert:abc");
    Restart();
    EXPECT_EQ(ZibIdentifiers::Instance()->ZibAdvertiserId(), id);
}

TEST_F(DeviceServices, TheBuildSaysForWhichStoreItIs) {
    TemporaryFolder resources;
    resources.Write("settings/ZibLibSetting.json", R"({"androidPlatform": "AMAZON"})");
    EXPECT_FALSE(ZibLibSetting::IsAmazon());
    EXPECT_TRUE(log.lines.empty());
    app.reset();
    ApplicationOptions options;
    options.resources = resources.Path();
    options.saves = options.secrets = saves.Path();
    app = std::make_unique<Application>(options);
    EXPECT_TRUE(ZibLibSetting::IsAmazon());
}

TEST_F(DeviceServices, TheCrypterHasAKeyOfItsOwnOrTheServices) {
    EXPECT_EQ(ZibCrypter::Decrypt(ZibCrypter::Encrypt("hello", "no")), "hello") << "by the service's key";
    EXPECT_FALSE(log.Saw("ZibCrypter.Encrypt Error")) << "most players have no other";
    saves.Write("mail_key.json", "{\"key\": \"" + ToBase64(std::string(32, 'k')) + "\", \"vector\": \"" +
                                     ToBase64(std::string(16, 'v')) + "\"}");
    Restart();
    const std::string text = "Gr\u00FC\u00DFe \U0001F98A";
    const std::string secret = ZibCrypter::Encrypt(text);
    EXPECT_EQ(FromBase64(secret).size(), 16u);
    EXPECT_EQ(ZibCrypter::Decrypt(secret), text);
    EXPECT_EQ(ZibCrypter::Encrypt("", "nothing"), "nothing");
    for (const char* wrong : {"abc", "   ", "AAAA", "AAAAAAAAAAAAAAAAAAAAAA=="}) {
        log.lines.clear();
        EXPECT_EQ(ZibCrypter::Decrypt(wrong, "no"), "no") << wrong;
        EXPECT_TRUE(log.Saw("ZibCrypter.Decrypt Error : ")) << wrong;
    }
}

TEST_F(DeviceServices, ASourceObeysThePlayersSwitch) {
    Object& object = OpenScene().Add("speaker");
    std::string problem;
    ZibAudioSource::SettingBinding binding{};
    EXPECT_TRUE(TypeOf<ZibAudioSource::SettingBinding>().Parse(&binding, "MUSIC", problem)) << problem;
    ZibAudioSource& source = object.Add<ZibAudioSource>();
    auto clip = std::make_shared<const SoundClip>("long", 1, std::vector<int16_t>(SOUND_RATE, 1000));
    source.Play(clip, 0.5f, true);
    EXPECT_FALSE(source.IsPlaying()); // bound to nothing

    source.binding = binding;
    ZibSetting::Instance()->userSetting.musicOn = false;
    source.Play();
    source.PlayOneShot(clip);
    EXPECT_EQ(app->sound->Render(1000), std::vector<float>(2000));
    ZibSetting::Instance()->userSetting.musicOn = true;
    StepSeconds(0.1);
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_EQ(source.Volume(), 0.5f);

    Ref<ZibAudioSource> copy = object.Copy()->Get<ZibAudioSource>();
    EXPECT_EQ(copy->Clip(), clip);
    EXPECT_TRUE(copy->Loop());
    ZibSetting::Instance()->userSetting.musicOn = false;
    source.Stop();
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(DeviceServices, AScreenshotHasItsBorder) {
    OpenScene();
    Pixels taken;
    int width = 0;
    ZibScreenshot::Instance()->ScreenCaptured.Add([&](const Picture& picture) {
        taken = PixelsOf(picture);
        width = picture->fullWidth;
    });
    ZibScreenshot::Instance()->CaptureScreen(10);
    Step(2);
    EXPECT_EQ(width, 740);
    ASSERT_EQ(taken.height, 1300);
    EXPECT_EQ(taken.At(9, 650) >> 24, 0u);
    EXPECT_EQ(taken.At(10, 650) >> 24, 255u);
    EXPECT_EQ(taken.At(729, 1289) >> 24, 255u);
    EXPECT_EQ(taken.At(729, 1290) >> 24, 0u);
}

class Bundles : public GameTest {
protected:
    TemporaryFolder resources;
    void SetUp() override {
        resources.Write("templates/popups/Hello.xml", "<template><object name=\"Hello\"/></template>");
        resources.Write("templates/catchthebox/CatchBox.xml", "<template><object name=\"Box\"/></template>");
        app.reset();
        ApplicationOptions options;
        options.resources = resources.Path();
        options.saves = options.secrets = saves.Path();
        app = std::make_unique<Application>(options);
        OpenScene();
    }
};

TEST_F(Bundles, HandOutTemplatesAndLeaveATrail) {
    ZibAssetBundleManager& bundles = *ZibAssetBundleManager::Instance();
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(bundles.GetPopUp("Hello").Copy()->name, "Hello");
    const CrashReports& reports = app->Service<CrashReports>();
    EXPECT_EQ(reports.Lines().size(), 2u);
    EXPECT_NE(reports.Lines()[1].find("ZibAssetBundleManager. GetPopUp: Hello"), std::string::npos);
    EXPECT_EQ(reports.Keys().at("LastUIPopup"), "Hello");

    EXPECT_FALSE(bundles.GetPopUp("Missing"));
    EXPECT_FALSE(log.Saw("Failed to load"));
    EXPECT_FALSE(bundles.GetClanPopUp("Hello"));
    EXPECT_TRUE(log.Saw("Failed to load AssetBundle:clan"));
    EXPECT_FALSE(bundles.GetPrefab("CatchBox", "nosuchbundle"));
    EXPECT_TRUE(log.Saw("Failed to load AssetBundle:nosuchbundle"));
    EXPECT_TRUE(bundles.GetPrefab("CatchBox", "catchthebox"));
    EXPECT_FALSE(bundles.GetSprite("none", "popups"));
}

} // namespace
} // namespace orbrush
