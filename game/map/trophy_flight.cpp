#include "game/map/trophy_flight.h"

#include "engine/motion/path.h"
#include "engine/motion/tween.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/reward_chest.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_gift_animation.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {

void TrophyFlight::Launch(Object& trophy, Vec3 size, Ref<Object> destination,
                          std::function<void()> onComplete) const {
    trophy.SetActive(true);
    Tween(trophy).Scale(size * growth, growTime);
    const Vec3 end = destination->Position();
    const Path way = Path::Bezier(trophy.Position(), end + manipulate, end, end);
    Tween(trophy)
        .Move(way, travelTime)
        .SetDelay(delay)
        .OnComplete([=, closeTime = closeTime, effect = effect, trophy = Ref<Object>(&trophy)] {
            const bool isSeen = destination && !FrostOverlay::HasPopUp(); // else it would glitter on top
            if (Ref<Object> flash = isSeen ? effect.Copy(destination->GetParent()) : nullptr) {
                flash->SetPosition(destination->Position());
                flash->Destroy(EFFECT_TIME);
                if (LevelSelectController::HasInstance()) // the next level's pop-up would come under it
                    LevelSelectController::Instance()->LetPass(flash);
            }
            trophy->Destroy(closeTime);
            if (onComplete)
                onComplete();
        });
}

void StarTrophies::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, StarTrophies, Destination, ToSpawn, isAwaited);
}

void StarTrophies::OnStarted() {
    if (HasNewStars())
        StartRoutine(ShowTrophies());
}

Routine StarTrophies::ShowTrophies() {
    co_await Seconds(1.5);
    co_await MakeStars(SetTrophy(TakeNewStars()));
}

std::vector<Ref<Object>> StarTrophies::SetTrophy(int count) const {
    std::vector<Ref<Object>> trophies;
    const Ref<SelectLevel> level =
        MapWorldManager::Instance()->GetLevelButton(UnlockManager::MaxLevelUnlocked() - 1);
    for (int i = 0; level && i < count; ++i)
        if (Ref<Object> trophy = ToSpawn.Copy(&level->GetObject())) {
            trophy->SetActive(false);
            trophies.push_back(trophy);
            if (isAwaited)
                LevelSelectController::Instance()->LetPass(trophy);
        }
    return trophies;
}

/// Who greets the player would cover them, and so would a box or a chest and its gifts.
bool StarTrophies::AreToBeSeen() {
    const bool isBoxDue = ShowAdPopup::HasInstance() && ShowAdPopup::Instance()->IsBoxDue();
    return !FrostOverlay::HasPopUp() && !isBoxDue && !MapGiftAnimation::IsShown() &&
           !App().world.Find<RewardChest>() && GiftUI::HasLanded();
}

Routine StarTrophies::MakeStars(std::vector<Ref<Object>> trophies) {
    co_await Seconds(1);
    for (const Ref<Object>& trophy : trophies) {
        co_await Seconds(0.5);
        co_await Until(AreToBeSeen);
        if (!trophy)
            continue; // the map has let its world go
        Launch(*trophy);
        if (BaseManager::HasInstance())
            BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxUI.open, 0.5f);
    }
}

} // namespace orbrush
