/*
 * Three components that follow whether a booster is unlocked: a button for its pop-up, a picture,
 * and a switch between two sets of objects. Each asks the UnlockManager about its own BoostType.
 * The button asks at every click, the other two only when they are enabled, so an unlock in
 * between shows at their next enabling.
 */
#include "game/spare/level/booster_icons.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/economy/sprite_loader.h"
#include "game/economy/unlock_manager.h"
#include "game/level/boosters/boost_dialog_ui.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<BoosterInfoUI> BOOSTER_INFO_UI("BoosterInfoUI");
static const ComponentName<BoostItem> BOOST_ITEM("BoostItem");
static const ComponentName<TutorialBoostButton> TUTORIAL_BOOST_BUTTON("TutorialBoostButton");

void TutorialBoostButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("myBoost", &TutorialBoostButton::myBoost);
}

void TutorialBoostButton::OnClick() {
    // The usual handling of a click runs for a locked booster too; only the pop-up is held back.
    ZibButtonInteractable::OnClick();
    if (UnlockManager::Instance()->IsUnlocked(myBoost) && BoostDialogUI::HasInstance())
        BoostDialogUI::Instance()->BoostButtonPressed(myBoost, true);
}

void BoostItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BoostItem, me, unlockedOnly, setMyIcon);
}

void BoostItem::OnEnabled() {
    // With setMyIcon the object must have an Image, which is used without a check.
    if (setMyIcon)
        GetObject().Get<Image>()->sprite = SpriteLoader::Instance()->GetBoostIconSprite(me);
    // Nothing here makes the object active again, so after the unlock someone else has to.
    if (unlockedOnly && !UnlockManager::Instance()->IsUnlocked(me))
        GetObject().SetActive(false);
}

void BoosterInfoUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BoosterInfoUI, myBoost, enableWithBoost, disableWithBoost);
}

void BoosterInfoUI::OnEnabled() {
    const bool isOpen = UnlockManager::Instance()->IsUnlocked(myBoost);
    for (const Ref<Object>& object : enableWithBoost)
        object->SetActive(isOpen);
    // An object in both lists follows this one, as it comes second: it is off once the booster is
    // open.
    for (const Ref<Object>& object : disableWithBoost)
        object->SetActive(!isOpen);
}

} // namespace orbrush
