#include "game/board/bubble_item.h"

#include "engine/app/application.h"
#include "game/core/kinds/bubble_ids.h"

#include <stdexcept>
#include <vector>

namespace orbrush {
namespace {
struct OwnItems {
    std::vector<std::string> pictures; // from FIRST_OWN_ITEM on
};
} // namespace

int BubbleItem::Add(const std::string& picture) {
    std::vector<std::string>& pictures = App().Service<OwnItems>().pictures;
    const int item = BubbleSpecialIds::FIRST_OWN_ITEM + int(pictures.size());
    if (item > BubbleSpecialIds::LAST_OWN_ITEM)
        throw std::length_error("too many kinds of things for bubbles");
    pictures.push_back(picture);
    return item;
}

std::string BubbleItem::PictureOf(int item) {
    const std::vector<std::string>& pictures = App().Service<OwnItems>().pictures;
    const size_t index = size_t(item - BubbleSpecialIds::FIRST_OWN_ITEM);
    return index < pictures.size() ? pictures[index] : "";
}

} // namespace orbrush
