#include "game/spare/map/level_button_parent.h"

#include "engine/object/component_type.h"
#include "game/spare/map/branch_pair_setup.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
static const ComponentName<LevelButtonParent> LEVEL_BUTTON_PARENT("LevelButtonParent");

void LevelButtonParent::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, LevelButtonParent, ID, flipMe);
}

void LevelButtonParent::OnCreated() {
    GetObject().SetLocalScale(ZibUILib::LerpResolution(0.85f, 1));
}

void LevelButtonParent::SetLevel(int id, bool activate) {
    ID = id;
    if (!activate || child)
        return;
    child = BranchPairSetup::Instance()->SpawnLevelButton(id);
    child->GetObject().SetParent(&GetObject(), false);
    child->SetLevel(ID);
    if (flipMe) {
        GetObject().SetLocalAngles({0, 180, 0});
        child->MapName->GetObject().SetLocalAngles({0, 180, 0}); // turned twice, it can be read
    }
}

} // namespace orbrush
