#include "game/achievements/level_rush.h"

#include "engine/app/clock.h"
#include "engine/draw/camera.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/motion/tween.h"
#include "engine/object/object.h"
#include "engine/store/obscured_store.h"
#include "game/achievements/map_achievement_manager.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

constexpr float GIFT_PAUSE = 2.9f, LONGEST_GIFTS = 12; // seconds, as all here
constexpr float STORM_PAUSE = 1, STORM_TIME = 1.25f, STRIKE_TIME = 0.1f, LEVEL_PAUSE = 0.5f;
constexpr float SHADE_TIME = 0.3f;

void MakeAt(const char* effect, Ref<SelectLevel> button) {
    if (button)
        App().templates.Make(effect)->SetPosition(button->GetObject().Position());
}

/// So far the storm has brought the player.
void Tell(Ref<Object> shade, int level) {
    if (!shade)
        return;
    const Ref<Object> banner = shade->FindBelow("Reached");
    banner->SetActive(true);
    banner->Get<ClipPlayer>()->Play();
    banner->GetBelow<ZibText>()->Set(TextStrings::Get(rowIds::ID_LEVEL) + " " + std::to_string(level));
}

} // namespace

/// Only ever adds: the player may have come farther on another device.
void LevelRush::SetLevelStar() {
    for (int level = BOX_LEVEL + 1; level < TO_LEVEL; ++level)
        LevelPlayerPrefs::SetScore(level, LevelPlayerPrefs::GetScoreForStar(level, 3));
    if (LevelPlayerPrefs::GetMaxUnlockedLevel() < TO_LEVEL)
        LevelPlayerPrefs::SetUnlock(TO_LEVEL);
}

void LevelRush::Repair() {
    if (App().plainStore->GetText(PP_STATUS) != "N")
        return;
    SetLevelStar();
    App().plainStore->SetText(PP_STATUS, "Y");
    if (LevelSelectController::HasInstance() && LevelSelectController::QueuedLevel() < TO_LEVEL)
        LevelSelectController::QueuedLevel() = TO_LEVEL;
}

/// The player's icon rides on the storm, and the camera goes along.
Routine LevelRush::Follow(Ref<SelectLevel> button) {
    const Ref<LevelSelectController> map = LevelSelectController::Instance();
    const int frames = int(LEVEL_PAUSE / Clock::STEP);
    for (int left = frames; left > 0; --left) {
        if (const Ref<Object> icon = map->MapIcon(); icon && button)
            icon->SetPosition(icon->Position() +
                              (button->GetObject().Position() - icon->Position()) * (1.0f / float(left)));
        const float now = map->GetMapCamera()->GetObject().Position().y;
        const float to =
            button ? button->GetObject().Position().y + LevelSelectController::CAM_Y_OFFSET : now;
        const float next = now + (to - now) / float(left);
        map->MoveCam(next, true);
        map->UpdateCamPosition(next);
        co_await NextFrame();
    }
}

Routine LevelRush::Run(Vec3 box, std::function<void()> onComplete) {
    const Ref<Object> shade = App().templates.Make("achievements/RushShade");
    Tween(shade).Alpha(1, SHADE_TIME);
    auto isGiven = std::make_shared<bool>(false);
    App().obscuredStore->Together([&] {
        App().plainStore->SetText(PP_STATUS, "N");
        ZibMapAchievementManager::BoxOpened();
        SetLevelStar();
        LevelSelectController::FartherLevelOpened(TO_LEVEL);
        GiftManager::Instance()->GiveGiftInSequence(GiftKind::OnlyKnown(AppConfig::LevelRushGifts.Get()), box,
                                                    GIFT_PAUSE, [isGiven] { *isGiven = true; });
    });
    const double end = App().clock.gameTime + LONGEST_GIFTS;
    co_await Until([isGiven, end] { return *isGiven || App().clock.gameTime > end; });

    const Ref<MapWorldManager> worlds = MapWorldManager::Instance();
    co_await Seconds(STORM_PAUSE);
    MakeAt("achievements/Storm", worlds->GetLevelButton(BOX_LEVEL));
    co_await Seconds(STORM_TIME);
    for (int level = BOX_LEVEL + 1; level <= TO_LEVEL; ++level) {
        const Ref<SelectLevel> button = worlds->GetLevelButton(level);
        Tell(shade, level);
        if (level < TO_LEVEL) {
            MakeAt("achievements/Strike", button);
            co_await Seconds(STRIKE_TIME);
        }
        if (button)
            button->SetLevel();
        co_await Follow(button);
    }
    LevelPlayerPrefs::GetTotalStars(); // has them counted anew
    LevelSelectController::QueuedLevel() = TO_LEVEL;
    App().plainStore->SetText(PP_STATUS, "Y");
    if (shade)
        Tween(shade).Alpha(0, SHADE_TIME).OnComplete([shade] { shade->Destroy(); });
    onComplete();
}

} // namespace orbrush
