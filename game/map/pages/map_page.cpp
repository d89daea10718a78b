#include "game/map/pages/map_page.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/scene/templates.h"
#include "game/economy/unlock_manager.h"
#include "game/ui/text/row_text.h"

#include <map>

namespace orbrush {
namespace {
const ComponentName<MapPage> MAP_PAGE("MapPage");
struct JoinedCards {
    std::map<MapScreen, std::multimap<int, MapCard>> cards; // of a page, by their order
    std::map<MapScreen, std::function<bool()>> isOpen;
};
} // namespace

void MapPage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("page", &MapPage::page);
    m.Add("cards", &MapPage::cards).Required();
}

void MapPage::Join(MapScreen page, MapCard card) {
    const int order = card.order;
    App().Service<JoinedCards>().cards[page].emplace(order, std::move(card));
}

void MapPage::OpenWhen(MapScreen page, std::function<bool()> isOpen) {
    App().Service<JoinedCards>().isOpen[page] = std::move(isOpen);
}

bool MapPage::IsOpen(MapScreen page) {
    const auto& isOpen = App().Service<JoinedCards>().isOpen[page];
    return !isOpen || isOpen();
}

/// First what there is, then what will come, the nearest first.
void MapPage::OnStarted() {
    int place = 0;
    const auto add = [&](const std::string& card) {
        const Ref<Object> made = App().templates.Make(card, &*cards);
        if (made)
            made->SetSiblingIndex(place++);
        return made;
    };
    std::multimap<int, const MapCard*> locked; // by their levels
    for (const auto& [order, card] : App().Service<JoinedCards>().cards[page])
        if (card.opensAt && UnlockManager::MaxLevelUnlocked() < card.opensAt())
            locked.emplace(card.opensAt(), &card);
        else
            add(card.card);
    for (const auto& [level, card] : locked)
        ShowLock(*add("map/LockedCard"), *card);
}

void MapPage::ShowLock(const Object& lock, const MapCard& card) {
    lock.FindBelow("Picture")->Get<Image>()->sprite = App().pictures->Find(card.picture);
    lock.FindBelow("Name")->Get<RowText>()->rowId = card.name;
    lock.FindBelow("Level")->Get<FmtRowText>()->param = std::to_string(card.opensAt());
    for (const char* text : {"Name", "Level"})
        lock.FindBelow(text)->Get<RowText>()->Refresh();
}

} // namespace orbrush
