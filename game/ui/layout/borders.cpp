#include "game/ui/layout/borders.h"

#include "engine/object/component_type.h"
#include "game/ui/layout/offsets.h"
#include "game/ui/layout/ui_lib.h"

namespace orbrush {
namespace {

const ComponentName<iPhoneXContainer>
    CONTAINER("IPhoneXContainer"); // templates know components by their capital

} // namespace

void iPhoneXContainer::Describe(Members& members) {
    Component::Describe(members);
    members.Add("reverse", &iPhoneXContainer::reverse);
}

void iPhoneXContainer::OnCreated() {
    const float sign = reverse ? -1.0f : 1.0f;
    SetOffsets(GetObject(), ZibUILib::MinUIOffset() * sign, ZibUILib::MaxUIOffset() * sign);
}

} // namespace orbrush
