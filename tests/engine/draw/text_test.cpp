#include "engine/draw/text.h"

#include "tests/engine/draw/draw_fixture.h"

#include <algorithm>

namespace orbrush {
namespace {

TEST_F(DrawTest, EmojiKeepTheirColoursInATextOfAnyColour) {
    const auto countYellow = [this] {
        const Pixels& shown = app->screen->Draw();
        return std::ranges::count_if(shown.data, [](uint32_t pixel) {
            return (pixel >> 16 & 255) > 200 && (pixel >> 8 & 255) > 150 && (pixel & 255) < 120;
        });
    };
    Object& object = AddCanvas().GetObject().AddChild("Text");
    object.SetLayout({.sizeDelta = {WIDTH, HEIGHT}});
    Text& text = object.Add<Text>();
    text.color = ToColor(BLUE);
    text.size = 30;
    text.text = "M";
    EXPECT_EQ(countYellow(), 0);
    for (const char* emoji : {"😀", "⭐"}) {
        text.text = emoji;
        EXPECT_GT(countYellow(), 100) << emoji;
    }
}

} // namespace
} // namespace orbrush
