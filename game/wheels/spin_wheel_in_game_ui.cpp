#include "game/wheels/spin_wheel_in_game_ui.h"

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/economy/wheel_face.h"
#include "game/level/ending/win_menu.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {

const ComponentName<SpinWheelInGameUI> SPIN_WHEEL_IN_GAME_UI("SpinWheelInGameUI");

constexpr float STARS = 2.2f; // seconds until they have landed
constexpr float AWAY = -3000, MOVE_TIME = 1;
constexpr float TAKES_A_RUN = 0.5f; // to the right, of what is usual: the way is long

int Owed() {
    return App().obscuredStore->GetInt(SpinWheelInGameUI::PP_OWED);
}
void SetOwed(int count) {
    App().obscuredStore->SetInt(SpinWheelInGameUI::PP_OWED, count);
}

} // namespace

void SpinWheelInGameUI::Describe(Members& m) {
    WheelScreen::Describe(m);
    m.Operation("Decline", &SpinWheelInGameUI::Decline);
}

void SpinWheelInGameUI::JoinLevels() {
    LevelNews::Won(WinStep::Newest).Add([](const WonLevel& won) {
        if (won.level >= FIRST_LEVEL && (won.level - FIRST_LEVEL) % EVERY == 0)
            SetOwed(Owed() + 1);
    });
    LevelNews::WinShown.Add([](const WonLevel&) {
        if (Owed() > 0)
            ShowAfterStars();
    });
}

/// Its canvas keeps the player until then, and Next comes when it has gone.
void SpinWheelInGameUI::ShowAfterStars() {
    const Ref<Object> screen = App().templates.Make("wheels/SpinWheelInGame");
    const Ref<SpinWheelInGameUI> wheel = screen->GetBelow<SpinWheelInGameUI>(true);
    if (const Ref<WinMenu> menu = App().world.Find<WinMenu>())
        menu->KeepFor(screen);
    Tween(*screen).After(STARS, [wheel] { wheel->spinUITween->Show(); });
}

void SpinWheelInGameUI::OnStarted() {
    table = WheelTable::Of(WheelKind::Daily);
    table.jackPotRewardList = {table.RewardList[size_t(GetSection(GiftType::GEMS))]};
    std::vector<GiftType> boosters;
    for (GiftType type : {GiftType::BOMB, GiftType::THUNDER, GiftType::FIREBALL, GiftType::COLORFUL})
        if (UnlockManager::Instance()->IsUnlocked(*ZibGiftExtensions::ToBoost(type)))
            boosters.push_back(type);
    if (!boosters.empty())
        table.jackPotRewardList.emplace_back(ZibRandom::pickRandom(boosters), 1, ReasonLabel::SpinWheelGift);
    face->Show(table.RewardList);
    EnableSpin();
}

void SpinWheelInGameUI::EnableSpin() {
    const int section = GetSection(GiftManager::Instance()->GetRandomGift(true, true, false).type);
    Arm(section, table.PrizeOf(section));
}

/// One of those that hold such a gift.
int SpinWheelInGameUI::GetSection(GiftType gift) const {
    std::vector<int> sections;
    for (size_t i = 0; i < table.RewardList.size(); ++i)
        if (table.RewardList[i].type == gift)
            sections.push_back(int(i));
    return ZibRandom::pickRandom(sections);
}

void SpinWheelInGameUI::Spend() {
    SetOwed(Owed() - 1);
}

void SpinWheelInGameUI::Decline() {
    SetOwed(0);
    CloseSpinWheel();
}

void SpinWheelInGameUI::MoveOut() {
    Tween(this)
        .MoveAnchored(Axis::X, AWAY, MOVE_TIME)
        .SetEase({Ease::InBack, TAKES_A_RUN})
        .OnComplete([this] { CloseSpinWheel(); });
}

void SpinWheelInGameUI::CloseSpinWheel() {
    spinUITween->Close([screen = Ref<Object>(GetObject().GetParent())] {
        if (screen)
            screen->Destroy();
    });
}

} // namespace orbrush
