#include "game/map/map_pop_ups.h"

#include "game/map/show_ad_popup.h"
#include "game/ui/popup/plane_tweener.h"

#include <map>

namespace orbrush {
namespace {
struct Copies {
    std::map<std::string, Ref<Object>> popUps; // by the paths of their templates
};
} // namespace

Ref<Object> MapPopUps::Show(const ObjectTemplate& popUp) {
    Ref<Object>& copy = App().Service<Copies>().popUps[popUp.Path()];
    if (!copy)
        copy = popUp.Copy(&*ShowAdPopup::Instance()->UIParent);
    copy->SetAsLastSibling();
    copy->Get<PlaneTweener>()->Show();
    return copy;
}

} // namespace orbrush
