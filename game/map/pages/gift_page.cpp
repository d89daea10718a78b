#include "game/map/pages/gift_page.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "engine/scene/templates.h"

#include <algorithm>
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
    m.Add("host", &GiftPage::host).Required();
    m.Add("list", &GiftPage::list).Required();
    m.Add("gap", &GiftPage::gap).Required();
}

void GiftPage::Join(std::string card) {
    App().Service<Joined>().cards.push_back(std::move(card));
}

void GiftPage::OnStarted() {
    for (const std::string& card : App().Service<Joined>().cards)
        App().templates.Make(card, &*cards);
}

void GiftPage::OnStep() {
    constexpr float LEAST = 52; // the first card's title stands out above it
    const Rect seen = list->LocalRect(), person = host->LocalRect();
    const float headOfHost = list->ToLocal(host->ToWorld({0, person.y + person.height})).y;
    const float room = seen.y + seen.height - headOfHost - cards->LocalRect().height;
    host->SetActive(room > LEAST);
    gap->SetSize({0, std::max(LEAST, room / 2)});
}

} // namespace orbrush
