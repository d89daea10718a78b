#include "game/screens/help_screen.h"

#include "engine/ui/scroll_view.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_type.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/level/help/new_ball_helper.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

const ComponentName<HelpScreenUI> HELP_SCREEN_UI("HelpScreenUI");
const ComponentName<HelpScreenUIContent> HELP_SCREEN_UI_CONTENT("HelpScreenUIContent");
const ComponentName<HelpScreenUIButton> HELP_SCREEN_UI_BUTTON("HelpScreenUIButton");
const ComponentName<HowToPlayHelp> HOW_TO_PLAY_HELP("HowToPlayHelp");
const ComponentName<HowToPlayHelpButton> HOW_TO_PLAY_HELP_BUTTON("HowToPlayHelpButton");

constexpr BoostType BOOSTERS[] = {BoostType::Magic, BoostType::ThunderBubble, BoostType::SuperBomb,
                                  BoostType::Bomb, BoostType::Fireball};
constexpr BubbleType BUBBLES[] = {
    BubbleType::BLACK_STONE,  BubbleType::THUNDERBALL,     BubbleType::STAR_BUBBLE,  BubbleType::FROST_BUBBLE,
    BubbleType::STONE_BUBBLE, BubbleType::SKELETON_BUBBLE, BubbleType::CHAIN_BUBBLE, BubbleType::DUAL_BUBBLE,
    BubbleType::MUSHROOM,     BubbleType::SMILEY_BUBBLE,   BubbleType::BLACK_HOLE};

ScrollableItem Header(rowIds title) {
    return {.text = TextStrings::Get(title), .isHeader = true};
}

ScrollableItem ItemOf(BoostType boost) {
    const UnlockManager& unlocked = *UnlockManager::Instance();
    if (!unlocked.IsUnlocked(boost))
        return {.sprite = SpriteLoader::Instance()->GetBoostIconSprite(boost),
                .text =
                    TextStrings::GetFmt(rowIds::ID_NAME_AND_TEXT, TextStrings::Get(rowIds::ID_UNLOCK_TEXT),
                                        unlocked.boostUnlockMap.at(boost)),
                .sign = SpriteLoader::Instance()->boostButton.locked};
    return {.sprite = SpriteLoader::Instance()->GetBoostIconSprite(boost),
            .text = TextStrings::GetFmt(rowIds::ID_NAME_AND_TEXT, Extensions::GetName(boost),
                                        Extensions::GetDescription(boost)),
            .showShadow = true};
}

ScrollableItem ItemOf(BubbleType bubble) {
    const SpriteLoader& sprites = *SpriteLoader::Instance();
    return {.sprite = bubble == BubbleType::THUNDERBALL    ? sprites.specialbubbleSprites.thunderBall
                      : bubble == BubbleType::FROST_BUBBLE ? sprites.boostIcon.freezeBordered
                                                           : sprites.GetBubbleSprite(bubble),
            .text = TextStrings::GetFmt(rowIds::ID_NAME_AND_TEXT, NewBallHelper::GetBubbleName(bubble),
                                        NewBallHelper::GetBubbleHelp(bubble))};
}

} // namespace

// --- The list

void HelpScreenUI::Show() {
    if (!content) {
        content = ZibAssetBundleManager::Instance()->GetPopUp(resourceName).Copy(&GetObject());
        if (!content)
            return;
        content->name = resourceName;
        content->SetActive(true); // from now on its list can be measured
    }
    content->Get<HelpScreenUIContent>()->Show();
}

void HelpScreenUIContent::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, HelpScreenUIContent, manager, scrollRect);
    m.Operation("Close", &HelpScreenUIContent::Close);
}

void HelpScreenUIContent::OnCreated() {
    TextStrings::LanguageChanged.Add(this, &HelpScreenUIContent::LanguageChanged);
}

std::vector<ScrollableItem> HelpScreenUIContent::Items() {
    std::vector<ScrollableItem> items{Header(rowIds::ID_POWERUPS)};
    for (BoostType boost : BOOSTERS)
        items.push_back(ItemOf(boost));
    items.push_back(Header(rowIds::ID_BUBBLES));
    for (BubbleType bubble : BUBBLES)
        items.push_back(ItemOf(bubble));
    return items;
}

void HelpScreenUIContent::Show() {
    if (manager->SpawnedItems().empty())
        manager->_Show(Items());
    scrollRect->SetEnabled(false);
    GetObject().Get<PlaneTweener>()->Show([this] {
        scrollRect->SetEnabled(true);
        scrollRect->StopMovement();
    });
}

void HelpScreenUIContent::Close() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

void HelpScreenUIButton::OnClick() {
    ZibButtonInteractable::OnClick();
    HelpScreenUI::Instance()->Show();
}

// --- How to play

void HowToPlayHelp::Describe(Members& m) {
    Component::Describe(m);
    m.Add("myTweener", &HowToPlayHelp::myTweener).Required();
    m.Operation("Close", &HowToPlayHelp::Close);
}

void HowToPlayHelp::Init() {
    myTweener->GetObject().SetActive(false);
}

void HowToPlayHelp::Show(std::function<void()> whenClosed) {
    onClose = std::move(whenClosed);
    myTweener->Show();
}

void HowToPlayHelp::Close() {
    myTweener->Close([self = Ref<HowToPlayHelp>(this)] {
        if (self && self->onClose)
            self->onClose();
    });
}

void HowToPlayHelpButton::OnClick() {
    ZibButtonInteractable::OnClick();
    HowToPlayHelp::Instance()->Show();
}

} // namespace orbrush
