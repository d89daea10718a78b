#include "game/themes/theme_ui.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/core/log.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/level_player_prefs.h"
#include "game/themes/characters_ui.h"
#include "game/themes/filling_figure.h"
#include "game/themes/random_character_display.h"
#include "game/themes/theme_report.h"
#include "game/themes/total_star_button.h"
#include "game/ui/loaders/spine_loader.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ThemeUI> THEME_UI("ThemeUI");
const ComponentName<TabButton> TAB_BUTTON("TabButton");

/// Birds and animals can't be chosen.
bool CanBeChosen(const ThemeItem& item) {
    return std::holds_alternative<CharacterTheme>(item) || std::holds_alternative<EnemyTheme>(item);
}

bool IsChosen(const ThemeItem& item) {
    const BubbleThemeManager& choices = *BubbleThemeManager::Instance();
    return item == ThemeItem(choices.charTheme) || item == ThemeItem(choices.dragTheme);
}

} // namespace

void ThemeUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ThemeUI, themePlane, nameText, lockDesc, lockedImg);
    m.Add("unlockFillCurve", &ThemeUI::unlockFillCurve);
    ORBRUSH_REQUIRED(m, ThemeUI, lockObj, selectObj, selectedObj, podium, randomChar, totalStarButton,
                     tabButtons);
    m.Operation("Next", &ThemeUI::Next);
    m.Operation("Prev", &ThemeUI::Prev);
    m.Operation("SelectClicked", &ThemeUI::SelectClicked);
    m.Operation("UnlockPremiumCharacter", &ThemeUI::UnlockPremiumCharacter);
    m.Operation("Close", &ThemeUI::Close);
}

void ThemeUI::OnStarted() {
    LevelPlayerPrefs::TotalStarsUpdate.Add(&*totalStarButton, &TotalStarButton::Show);
}

// --- Opening, tabs

void ThemeUI::ShowTheme(TabType tab) {
    TabClicked(tab);
    themePlane->Show([self = Ref<ThemeUI>(this)] {
        if (self)
            self->totalStarButton->Show();
    });
}

void ThemeUI::Close() {
    totalStarButton->Close();
    themePlane->Close();
}

void ThemeUI::TabClicked(TabType tab) {
    selectedTab = tab;
    index = 0;
    ShowItem();
    for (const Ref<TabButton>& button : tabButtons)
        button->Show(tab);
}

// --- One after the other

void ThemeUI::Step(int by) {
    const size_t count = ItemsOf(selectedTab).size();
    index = (index + count + size_t(by)) % count;
    ShowItem();
}

void ThemeUI::UnlockPremiumCharacter() {
    const std::vector<ThemeItem> items = ItemsOf(selectedTab = TabType::CHARACTER);
    index = size_t(std::ranges::find(items, ThemeItem(CharacterTheme::PlrCharacter_8)) - items.begin());
    ShowItem();
}

void ThemeUI::ClearItem() {
    randomChar->Stop();
    podium->CloseAll();
    for (Object* part : {&*lockObj, &*selectedObj, &*selectObj, &lockedImg->GetObject()})
        part->SetActive(false);
}

void ThemeUI::ShowItem() {
    BaseManager& sounds = *BaseManager::Instance();
    sounds.CreatePlayAudioObject(sounds.sfxUI.button, 0.3f);
    ClearItem();
    const ThemeItem item = Shown();
    nameText->Set(NameOf(item));
    if (!IsOpen(item)) {
        lockObj->SetActive(true);
        lockDesc->Set(LevelTextOf(item));
    } else if (CanBeChosen(item)) {
        (IsChosen(item) ? selectedObj : selectObj)->SetActive(true);
    }
    ShowFigure(item);
}

void ThemeUI::ShowFigure(const ThemeItem& item) {
    const auto* character = std::get_if<CharacterTheme>(&item);
    if (IsRandom(item))
        return randomChar->Refresh(OpenItemsOf(selectedTab));
    if (!character || IsOpen(item) || UnlockManager::IsSpecialCharacter(*character))
        return podium->Show(item, true);
    lockedImg->GetObject().SetActive(true);
    lockedImg->sprite = App().pictures->Find("themes/" + SpineLoader::Instance()->FigureOf(*character));
    lockedImg->fill = unlockFillCurve.At(UnlockProgress(*character));
}

float ThemeUI::UnlockProgress(CharacterTheme theme) {
    const auto& levels = UnlockManager::Instance()->characterThemeUnlockMap;
    const int here = levels.at(theme);
    int before = 0;
    for (const auto& [other, level] : levels)
        if (level < here)
            before = std::max(before, level);
    return float(UnlockManager::MaxLevelUnlocked() - before) / float(here - before);
}

void ThemeUI::SelectClicked() {
    const ThemeItem item = Shown();
    if (!Choose(item))
        return ZibLog::Error("Unknown tab: " + TypeOf<TabType>().Format(&selectedTab) +
                             " pressing select button");
    ThemeCharacterSelected(ValueOf(item));
    ShowItem();
    podium->Cheer();
}

// --- TabButton

void TabButton::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, TabButton, me, selected, unselected);
    m.Add("title", &TabButton::title).Required();
}

void TabButton::OnClick() {
    ZibButtonBase::OnClick();
    ThemeUI::Instance()->TabClicked(me);
}

void TabButton::Show(ThemeTab selectedTab) {
    const bool isSelected = me == selectedTab;
    GetObject().Get<Image>()->sprite = isSelected ? selected : unselected;
    title->SetActive(isSelected);
    GetObject().SetSize(isSelected ? Vec2{200, 150} : Vec2{175, 130});
    if (isSelected)
        GetObject().SetAsLastSibling();
}

} // namespace orbrush
