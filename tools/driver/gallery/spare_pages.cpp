#include "tools/driver/gallery/spare_pages.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/gifts/kind_names.h"
#include "game/level/creatures/baby_birds.h"
#include "game/progress/global_data.h"
#include "game/spare/economy/buy_dialog_using_gems.h"
#include "game/spare/level/baby_bird_movement_controller.h"
#include "game/spare/level/cage_birds.h"
#include "game/spare/themes/bubble_theme_ui.h"
#include "game/spare/themes/tab_manager.h"
#include "game/spare/unlocks/unlock_ui.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<OffersPage> OFFERS_PAGE("OffersPage");
const ComponentName<BabyBirdsPage> BABY_BIRDS_PAGE("BabyBirdsPage");
const ComponentName<CreaturesPage> CREATURES_PAGE("CreaturesPage");

Ref<UnlockUI> News(Object& parent) {
    if (UnlockUI::HasInstance())
        return UnlockUI::Instance();
    return PopUpAssetLoader::GetUnlockUI().Copy(&parent)->Get<UnlockUI>();
}

} // namespace

void OffersPage::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("ShowBooster", &OffersPage::ShowBooster);
    m.Operation("ShowFriend", &OffersPage::ShowFriend);
    m.Operation("ShowCoins", &OffersPage::ShowCoins);
}

void OffersPage::ShowBooster() {
    const Ref<UnlockUI> news = News(GetObject());
    news->SetBoost(BoostType::Fireball);
    news->descriptionText->Set(Extensions::GetName(BoostType::Fireball));
    news->Show(nullptr, ZibPivot::None, true, true, true);
}

void OffersPage::ShowFriend() {
    const Ref<UnlockUI> news = News(GetObject());
    news->descriptionText->Set(TextStrings::Get(rowIds::ID_UNLOCK_TEXT_2));
    news->SetSkeletalObject(1, "bear", true);
    news->Show(nullptr, ZibPivot::None, false, true, true);
}

void OffersPage::ShowCoins() {
    const Ref<BuyDialogUsingGems> dialog =
        App().templates.Make("shop/BuyWithGems", &GetObject())->Get<BuyDialogUsingGems>();
    dialog->heading->Set(Extensions::GetName(BoostType::Bomb));
    dialog->description->Set(Extensions::GetDescription(BoostType::Bomb));
    dialog->Result = [dialog](bool isPaid) {
        if (isPaid)
            dialog->tweener->CloseDestroy();
    };
    dialog->Show(30);
}

void BabyBirdsPage::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("Free", &BabyBirdsPage::Free);
}

void BabyBirdsPage::OnCreated() {
    GlobalData::Level() = 1; // without a dragon
    birds = App().templates.Make("creatures/BabyBirds")->Get<BabyBirds>();
}

void BabyBirdsPage::OnDestroyed() {
    if (birds)
        birds->GetObject().Destroy();
}

void BabyBirdsPage::Free(RescueBirdTheme theme) {
    birds->SpawnBabyBirdAt({0, 1}, theme);
}

void CreaturesPage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("theme", &CreaturesPage::theme).Required();
    m.Operation("ShowThemes", &CreaturesPage::ShowThemes);
}

void CreaturesPage::OnStarted() {
    GlobalData::Level() = 1; // without a dragon
    int color = 0;
    for (const Ref<CageBirdStyleController>& bird : GetObject().GetAllBelow<CageBirdStyleController>())
        bird->InitializedCageBird(++color);
    for (const Ref<BabyBirdMovementController>& bird : GetObject().GetAllBelow<BabyBirdMovementController>())
        bird->Initialize();
}

void CreaturesPage::ShowThemes() {
    theme->Show();
    theme->GetObject().Get<TabManager>()->TabClicked(ThemeTab::CHARACTER);
}

} // namespace orbrush
