#include "game/spare/social/friend_rows.h"

#include "engine/draw/pictures.h"
#include "game/ui/text/zib_text.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

using FriendRows = ScreenTest;

TEST_F(FriendRows, AStarHasALevelOrAPicture) {
    Object& star = AddImage(canvas, "Star", 0, 0, 80, 80);
    Object &sign = AddImage(star, "Sign", 0, 0, 40, 40), &level = AddBox(star, "Level", 0, 0, 40, 40);
    const Picture usual = app->pictures->Find("icons/star"), heart = app->pictures->Find("icons/heart");
    star.Get<Image>()->sprite = usual;
    level.Add<Text>();
    LBStar& row = star.Add<LBStar>();
    row.img = star.Get<Image>();
    row.messageImg = sign.Get<Image>();
    row.myLevelText = &level.Add<ZibText>();
    Step();

    row.Set(heart, "12", false);
    EXPECT_EQ(row.img->sprite, heart);
    EXPECT_TRUE(level.IsActive() && !sign.IsActive());
    row.Reset();
    EXPECT_EQ(row.img->sprite, usual);
    row.Set(heart, "", true);
    EXPECT_EQ(row.img->sprite, usual);
    EXPECT_EQ(row.messageImg->sprite, heart);
    EXPECT_TRUE(sign.IsActive() && !level.IsActive());
}

} // namespace
} // namespace orbrush
