#include "platform/sharing/sharing.h"

#include "engine/base/text.h"
#include "engine/draw/image_file.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

using SharingTest = GameTest;

TEST_F(SharingTest, CopiesWordsAndKeepsEachPicture) {
    Sharing& sharing = app->Service<Sharing>();
    Pixels picture(4, 3);
    picture.data[0] = 0xFFFF0000;
    EXPECT_EQ(sharing.Share("only words"), "");
    EXPECT_EQ(app->input.Clipboard(), "only words");

    const std::string first = sharing.Share("one", &picture), second = sharing.Share("two", &picture);
    EXPECT_NE(first, second) << "in the same second";
    EXPECT_EQ(app->input.Clipboard(), "two");
    for (const std::string& file : {first, second}) {
        const auto saved = DecodeImage(ReadFile(file).value_or(""));
        ASSERT_TRUE(saved) << file;
        EXPECT_EQ(saved->width, 4);
        EXPECT_EQ(saved->data[0], 0xFFFF0000);
    }
}

TEST_F(SharingTest, CopiesTheWordsWhereNoPictureCanBeWritten) {
    saves.Write("pictures", "a file in the folder's place");
    const Pixels picture(2, 2);
    EXPECT_EQ(app->Service<Sharing>().Share("still here", &picture), "");
    EXPECT_EQ(app->input.Clipboard(), "still here");
}

TEST_F(SharingTest, WritesMailsThatKeepEveryLetter) {
    EXPECT_EQ(Sharing::AddressOf({"support@orbrush.example", "50% & more?", "Hi +1=2\nä #"}),
              "mailto:support@orbrush.example?subject=50%25%20%26%20more%3F"
              "&body=Hi%20%2B1%3D2%0D%0A%C3%A4%20%23");
}

} // namespace
} // namespace orbrush
