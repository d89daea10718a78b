/*
 * Lets the player browse the themes of one tab at a time and choose one. TabClicked, Next and Prev
 * change the tab or the index and then call Show, which redraws everything from those two values.
 * SelectClicked hands the shown item to Choose and redraws, so the button gives way to the mark of
 * the chosen one. TabVisibilityItem separately shows or hides an object according to the selected
 * tab.
 */
#include "game/spare/themes/tab_manager.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/core/log.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/text/row_ids.h"
#include "game/themes/characters_ui.h"
#include "game/ui/loaders/spine_loader.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<TabManager> TAB_MANAGER("TabManager");
const ComponentName<TabVisibilityItem> TAB_VISIBILITY_ITEM("TabVisibilityItem");

// The order is the one in which Next and Prev go through them, with Random first when the tab
// opens.
const std::vector<ThemeItem> CHARACTERS = {CharacterTheme::Random,         CharacterTheme::PlrCharacter_1,
                                           CharacterTheme::PlrCharacter_5, CharacterTheme::PlrCharacter_3,
                                           CharacterTheme::PlrCharacter_4, CharacterTheme::PlrCharacter_2,
                                           CharacterTheme::PlrCharacter_6};

} // namespace

void TabManager::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, TabManager, tabText, nameText, lockDesc, lockedImg, lockObj, selectObj, selectedObj,
                     display);
    m.Operation("TabClicked", &TabManager::TabClicked);
    m.Operation("Next", &TabManager::Next);
    m.Operation("Prev", &TabManager::Prev);
    m.Operation("SelectClicked", &TabManager::SelectClicked);
    m.Operation("Close", &TabManager::Close);
}

std::string TabManager::GetName(TabType tab) {
    return tab == TabType::CHARACTER ? TextStrings::Get(rowIds::ID_CHARACTER) : "";
}

std::vector<ThemeItem> TabManager::Items() const {
    return selectedTab == TabType::CHARACTER ? CHARACTERS : ItemsOf(selectedTab);
}

ThemeItem TabManager::Shown() const {
    // The index isn't checked, so it has to be below the size of the present tab's list.
    return Items()[index];
}

void TabManager::TabClicked(TabType tab) {
    selectedTab = tab;
    // An index left from a longer list could lie past the end of this one.
    index = 0;
    tabText->Set(GetName(tab));
    Show();
}

void TabManager::Step(int by) {
    const size_t count = Items().size();
    // Adding count first lets a step back wrap round: with 7 items, index 0 and by -1 the sum is
    // 6, so the last item follows. The list must not be empty, as count is the divisor.
    index = (index + count + size_t(by)) % count;
    Show();
}

void TabManager::Show() {
    const ThemeItem item = Shown();
    const bool isOpen = IsOpen(item);
    const auto* character = std::get_if<CharacterTheme>(&item);
    nameText->Set(NameOf(item));
    lockObj->SetActive(!isOpen);
    lockedImg->GetObject().SetActive(!isOpen && character);
    // Items are equal only if both their kind and their value agree.
    const bool isChosen = item == ThemeItem(BubbleThemeManager::Instance()->dragTheme);
    selectedObj->SetActive(isOpen && isChosen);
    // A locked item shows lockObj, the chosen open one selectedObj, and another open one selectObj
    // if it is a character or an enemy. No two of the three are on together.
    selectObj->SetActive(isOpen && !isChosen && (character || std::holds_alternative<EnemyTheme>(item)));
    // Clears the last item first, since a locked character is shown by lockedImg and puts nothing
    // new on the display.
    display->CloseAll();
    if (!isOpen)
        lockDesc->Set(LevelTextOf(item));
    if (!isOpen && character)
        lockedImg->sprite = App().pictures->Find("themes/" + SpineLoader::Instance()->FigureOf(*character));
    else if (IsRandom(item))
        display->ShowStranger();
    else
        display->Show(item, false);
}

void TabManager::SelectClicked() {
    // If Choose refuses the item, the error is logged and the screen stays as it was.
    if (!Choose(Shown()))
        return ZibLog::Error("Unknown tab: " + TypeOf<TabType>().Format(&selectedTab) +
                             " pressing select button");
    Show();
}

void TabManager::Close() {
    display->CloseAll();
}

// --- TabVisibilityItem

void TabVisibilityItem::Describe(Members& m) {
    Component::Describe(m);
    m.Add("me", &TabVisibilityItem::me);
}

void TabVisibilityItem::TabValueChanged(ThemeTab selected) {
    // The effect is optional: without a TweenMe the object is switched on or off at once.
    const Ref<TweenMe> effect = GetObject().Get<TweenMe>();
    if (!effect)
        GetObject().SetActive(IsItMe(selected));
    else if (IsItMe(selected))
        effect->Show();
    else
        effect->CloseDisable();
}

} // namespace orbrush
