#include "game/level/boosters/booster_icons.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/economy/unlock_manager.h"
#include "game/level/boosters/boost_dialog_ui.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<Booster> BOOSTER("Booster");
} // namespace

void Booster::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, Booster, iconImage, greyMaterial, boostType, checkMark, unlockText);
}

void Booster::OnEnabled() {
    const auto& levels = UnlockManager::Instance()->goldPinRushPowersUnlock;
    const auto level = levels.find(boostType);
    const bool isOpen = UnlockManager::Instance()->IsGoldRushPowerUnlocked(boostType);
    iconImage->material = isOpen ? MaterialRef<Material>() : greyMaterial;
    unlockText->GetObject().SetActive(!isOpen && level != levels.end());
    if (level != levels.end())
        unlockText->Set(TextStrings::Get(rowIds::ID_LEVEL) + " " + std::to_string(level->second));
}

void Booster::OnDisabled() {
    if (checkMark)
        checkMark->SetActive(false);
}

void Booster::ActivateCheck() {
    checkMark->SetActive(UnlockManager::Instance()->IsGoldRushPowerUnlocked(boostType));
}

} // namespace orbrush
