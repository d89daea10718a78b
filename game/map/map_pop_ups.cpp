#include "game/map/map_pop_ups.h"

#include "game/map/show_ad_popup.h"
#include "game/ui/popup/pop_ups.h"

namespace orbrush {

Ref<Object> MapPopUps::Show(const ObjectTemplate& popUp) {
    return PopUps::Show(popUp, *ShowAdPopup::Instance()->UIParent);
}

} // namespace orbrush
