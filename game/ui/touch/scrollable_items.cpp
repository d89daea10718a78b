/*
 * Builds the rows of a list by copying a template and writes one item into each. Show() reuses the
 * rows there are and adds those that are lacking, while _Show() adds one for each item; both end
 * in Fill(), which pairs rows and items by index. The manager only ever adds rows.
 */
#include "game/ui/touch/scrollable_items.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/ui/scroll_view.h"
#include "game/core/log.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<ScrollableItemUI> SCROLLABLE_ITEM_UI("ScrollableItemUI");
const ComponentName<ScrollableItemsManager> SCROLLABLE_ITEMS_MANAGER("ScrollableItemsManager");
} // namespace

void ScrollableItemUI::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ScrollableItemUI, img, sign);
    // Required because Set() writes to it without a test, while the pictures and the shadow may be
    // absent.
    members.Add("txt", &ScrollableItemUI::txt).Required();
    members.Add("Shadow", &ScrollableItemUI::Shadow);
}

void ScrollableItemUI::Set(const ScrollableItem& item) {
    constexpr float DIMMED = 0.45f;
    Set(item.sprite, item.text, item.showShadow);
    if (!img || !sign)
        return;
    // Set back to 1 when there is no sign, since a reused row may still be dimmed from its last
    // item.
    img->color.a = item.sign ? DIMMED : 1;
    sign->sprite = item.sign;
    sign->GetObject().SetActive(bool(item.sign));
}

void ScrollableItemUI::Set(const Picture& sprite, const std::string& text, bool showShadow) {
    if (img)
        img->sprite = sprite;
    if (Shadow)
        Shadow->SetActive(showShadow);
    txt->Set(text);
}

void ScrollableItemsManager::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ScrollableItemsManager, itemTemplate, headerTemplate, myScrollBar);
}

void ScrollableItemsManager::OnCreated() {
    if (!itemTemplate)
        itemTemplate = GetObject().GetBelow<ScrollableItemUI>(true);
    if (!myScrollBar)
        myScrollBar = GetObject().GetBelow<ScrollView>(true);
    if (!itemTemplate)
        return ZibLog::Error(GetObject().name + ": set the template of its rows (itemTemplate)", this);
    // The template only serves to be copied; Fill() switches the copies on.
    itemTemplate->GetObject().SetActive(false);
}

void ScrollableItemsManager::Add(const ScrollableItemUI& row) {
    // Headers are put under the parent of itemTemplate too, so that both kinds share one list.
    Object* list = itemTemplate->GetObject().GetParent();
    spawnedItems.push_back(row.GetObject().Copy(list)->Get<ScrollableItemUI>());
}

void ScrollableItemsManager::Spawn(int num) {
    for (; num > 0; --num)
        Add(*itemTemplate);
}

void ScrollableItemsManager::Show(const std::vector<ScrollableItem>& items) {
    // Cast to int because the difference can be negative: 5 items for 3 rows add 2, while 2 items
    // for 3 rows give -1, and Spawn() does nothing.
    Spawn(int(items.size()) - int(spawnedItems.size()));
    Fill(items);
}

void ScrollableItemsManager::_Show(const std::vector<ScrollableItem>& items) {
    // Each item gets a new row of its own kind at the end. Fill() counts from the first row, so
    // rows left from before would take the items meant for these.
    for (const ScrollableItem& item : items)
        Add(item.isHeader ? *headerTemplate : *itemTemplate);
    Fill(items);
}

void ScrollableItemsManager::Fill(const std::vector<ScrollableItem>& items) {
    // Needs at least as many rows as items; both callers see to that first.
    for (size_t i = 0; i < items.size(); ++i) {
        spawnedItems[i]->Set(items[i]);
        spawnedItems[i]->GetObject().SetActive(true);
    }
    myScrollBar->SetNormalizedPosition({0, 1});
}

} // namespace orbrush
