#include "game/map/pages/gift_page.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "engine/scene/templates.h"

#include <vector>

namespace orbrush {
namespace {
const ComponentName<GiftPage> GIFT_PAGE("GiftPage");
struct Joined {
    std::vector<std::string> cards;
};
} // namespace

void GiftPage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("cards", &GiftPage::cards).Required();
}

void GiftPage::Join(std::string card) {
    App().Service<Joined>().cards.push_back(std::move(card));
}

void GiftPage::OnStarted() {
    for (const std::string& card : App().Service<Joined>().cards)
        App().templates.Make(card, &*cards);
}

} // namespace orbrush
