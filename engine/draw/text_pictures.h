#pragma once

#include "engine/draw/picture.h"
#include "engine/text/text.h"

#include <list>
#include <memory>
#include <string>
#include <unordered_map>

namespace orbrush {

struct DrawnText {
    Picture picture; // none when there is nothing to see
    Vec2 corner;     // its upper left corner from that of the text's box, in units, y down
    float scale = 1; // pixels to a unit
    bool isDropped = false;
};

/// Keeps the pictures of texts, so that each is drawn once. Those that were not seen for the longest time are
/// dropped first, whoever holds them; what can be seen stays, however much that is.
class TextPictures {
public:
    TextPictures();

    /// For the painter's picture of that number.
    std::shared_ptr<const DrawnText> Get(const std::string& text, const TextStyle& style, float scale,
                                         long picture);

    bool HasFont(const std::string& name) const;

    std::string language; // the game's, such as "ZH-TW"
    size_t Count() const { return entries.size(); }
    size_t Bytes() const { return bytes; }
    static constexpr size_t ROOM = 24u << 20;

private:
    struct Entry {
        std::string key;
        std::shared_ptr<DrawnText> text;
        size_t bytes;
    };
    void MakeRoom(long picture);

    std::list<Entry> entries; // the last used one first, as far as that was looked at
    std::unordered_map<std::string, std::list<Entry>::iterator> byKey;
    size_t bytes = 0;
};

} // namespace orbrush
