#include "engine/draw/text_pictures.h"

#include "engine/app/application.h"
#include "engine/draw/page.h"
#include "engine/draw/raster.h"
#include "engine/text/fonts.h"

namespace orbrush {
namespace {

/// Everything that makes a text look as it does, in a row.
std::string KeyOf(const std::string& text, const TextStyle& s, float scale) {
    std::string key = text;
    auto add = [&](const auto&... values) {
        (key.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
    };
    key += '\0';
    key += s.font;
    key += '\0';
    key += s.language;
    key += '\0';
    add(scale, s.size, s.fittedSize, s.fill, s.outline, s.outlineColor, s.shadowColor, s.shadowX, s.shadowY,
        s.shadowSoftness, s.characterSpacing, s.lineSpacing, s.align, s.verticalAlign, s.rightToLeft,
        s.markup, s.width, s.height, s.wrap, s.overflow);
    return key;
}

} // namespace

TextPictures::TextPictures() {
    LoadFonts(App().options.resources + "/fonts.txt");
}

bool TextPictures::HasFont(const std::string& name) const {
    return Fonts::Instance().Has(name);
}

std::shared_ptr<const DrawnText> TextPictures::Get(const std::string& text, const TextStyle& style,
                                                   float scale, long picture) {
    std::string key = KeyOf(text, style, scale);
    auto known = byKey.find(key);
    if (known != byKey.end()) {
        entries.splice(entries.begin(), entries, known->second);
        return entries.front().text;
    }
    TextPicture drawn = DrawText(text, style, scale);
    auto kept = std::make_shared<DrawnText>();
    kept->corner = {drawn.x, drawn.y};
    kept->scale = scale;
    const size_t size = drawn.pixels.size() * 4 + key.size() + 200;
    if (drawn.width > 0 && drawn.height > 0) {
        Pixels pixels;
        pixels.width = drawn.width;
        pixels.height = drawn.height;
        pixels.data = std::move(drawn.pixels);
        Premultiply(pixels.data.data(), pixels.data.size());
        kept->picture = MakePicture(pixels, scale, "text");
        kept->picture->page->lastUsed = picture;
    }
    entries.push_front({key, kept, size});
    byKey[std::move(key)] = entries.begin();
    bytes += size;
    MakeRoom(picture);
    return kept;
}

/// A text that stays the same isn't asked for again, but its page tells when it was painted.
void TextPictures::MakeRoom(long picture) {
    for (size_t i = entries.size(); i > 1 && bytes > ROOM; --i) {
        DrawnText& oldest = *entries.back().text;
        if (oldest.picture && oldest.picture->page->lastUsed >= picture - 1) {
            entries.splice(entries.begin(), entries, std::prev(entries.end()));
            continue;
        }
        if (oldest.picture)
            oldest.picture->page->Discard();
        oldest.picture = {};
        oldest.isDropped = true;
        bytes -= entries.back().bytes;
        byKey.erase(entries.back().key);
        entries.pop_back();
    }
}

} // namespace orbrush
