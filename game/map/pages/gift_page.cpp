#include "game/map/pages/gift_page.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/scene/templates.h"
#include "game/economy/unlock_manager.h"
#include "game/ui/text/row_text.h"

#include <algorithm>
#include <vector>

namespace orbrush {
namespace {
const ComponentName<GiftPage> GIFT_PAGE("GiftPage");
struct Joined {
    std::vector<GiftPageCard> cards;
};
} // namespace

void GiftPage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("cards", &GiftPage::cards).Required();
}

void GiftPage::Join(GiftPageCard card) {
    App().Service<Joined>().cards.push_back(std::move(card));
}

/// First what there is, then what will come, the nearest first.
void GiftPage::OnStarted() {
    std::vector<GiftPageCard> locked;
    for (const GiftPageCard& card : App().Service<Joined>().cards)
        if (card.opensAt && UnlockManager::MaxLevelUnlocked() < card.opensAt())
            locked.push_back(card);
        else
            App().templates.Make(card.card, &*cards);
    std::ranges::stable_sort(locked, {}, [](const GiftPageCard& card) { return card.opensAt(); });
    for (const GiftPageCard& card : locked)
        AddLock(card);
}

void GiftPage::AddLock(const GiftPageCard& card) {
    const Ref<Object> lock = App().templates.Make("map/LockedCard", &*cards);
    lock->FindBelow("Picture")->Get<Image>()->sprite = App().pictures->Find(card.picture);
    lock->FindBelow("Name")->Get<RowText>()->rowId = card.name;
    lock->FindBelow("Level")->Get<FmtRowText>()->param = std::to_string(card.opensAt());
    for (const char* text : {"Name", "Level"})
        lock->FindBelow(text)->Get<RowText>()->Refresh();
}

} // namespace orbrush
