#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class ScrollView;
class ZibText;

/// What a row of a list shows.
struct ScrollableItem {
    Picture sprite;
    std::string text;
    bool isHeader = false;
    bool showShadow = false;
    Picture sign = {}; // at the corner of a picture that is dimmed for it: a padlock
};

/// A row of a list.
class ScrollableItemUI final : public Component {
public:
    Ref<Image> img, sign;
    Ref<ZibText> txt;
    Ref<Object> Shadow;

    void Set(const ScrollableItem& item);
    void Set(const Picture& sprite, const std::string& text, bool showShadow);
    static void Describe(Members& members);
};

/// Fills a list with copies of the row that stands in it.
class ScrollableItemsManager final : public Component {
public:
    Ref<ScrollableItemUI> itemTemplate, headerTemplate;
    Ref<ScrollView> myScrollBar;

    /// Fills the list with rows. Those of an earlier, longer list stay as they were.
    void Show(const std::vector<ScrollableItem>& items);
    /// Fills a list that is still empty with rows and headers.
    void _Show(const std::vector<ScrollableItem>& items);
    void Spawn(int num);
    const std::vector<Ref<ScrollableItemUI>>& SpawnedItems() const { return spawnedItems; }

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void Add(const ScrollableItemUI& row);
    void Fill(const std::vector<ScrollableItem>& items);

    std::vector<Ref<ScrollableItemUI>> spawnedItems;
};

} // namespace orbrush
