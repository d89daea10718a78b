#include "engine/draw/image_file.h"
#include "engine/net/stand_in_transport.h"
#include "game/core/net/download_image.h"
#include "game/core/net/download_text.h"
#include "game/spare/core/web_cacher.h"
#include "tests/support/game_fixture.h"

#include <filesystem>

namespace orbrush {
namespace {

/// A web of pictures whose width tells how often they were asked for; those with a "?" are 100 wider.
class Downloads : public GameTest {
protected:
    Downloads() {
        // The transport is made when an app starts, so it must be set before the restart below.
        makeTransport = [this] {
            return std::make_unique<StandInTransport>([this](const HttpRequest& request) {
                asked.push_back(request.url);
                if (isBroken)
                    return HttpReply{.status = 500};
                const int extra = request.url.find('?') != std::string::npos ? 100 : 0;
                // The request is noted before this line, so the first picture is 21 wide and the
                // second 22. A "?" in second place gives 122, and "tiny" is always 15.
                const int width =
                    request.url.find("tiny") != std::string::npos ? 15 : 20 + int(asked.size()) + extra;
                return HttpReply{.status = 200,
                                 .body = request.url.find("text") != std::string::npos
                                             ? "a text"
                                             : EncodePng(Pixels(width, 20))};
            });
        };
        app.reset();
        app = Start();
    }
    /// The widths of all pictures that come, 0 for none.
    std::vector<int> Get(const std::string& url, bool memory = false) {
        std::vector<int> widths;
        DownloadImage::Instance()->Download(
            url, [&](const Picture& picture) { widths.push_back(picture ? picture->fullWidth : 0); }, memory);
        // The callbacks write into the local list, so the wait has to come before the return.
        StepSeconds(0.5);
        return widths;
    }
    using Widths = std::vector<int>;
    std::vector<std::string> asked;
    bool isBroken = false;
};

TEST_F(Downloads, APictureIsFetchedOnceAndKept) {
    int arrived = 0;
    // Three requests are made before any reply can come; they share one fetch, yet each gets its
    // callback.
    for (int i = 0; i < 3; ++i)
        DownloadImage::Instance()->Download("https://faces/ada",
                                            [&](const Picture& picture) { arrived += picture ? 1 : 0; });
    StepSeconds(1);
    EXPECT_EQ(arrived, 3);
    EXPECT_EQ(asked.size(), 1u);
    Restart();
    // Width 21 after the restart is the first picture, read from disk. The query belongs to the
    // identity of a picture, so the next address is fetched anew.
    EXPECT_EQ(Get("https://faces/ada"), Widths{21});
    EXPECT_EQ(asked.size(), 1u);
    EXPECT_EQ(Get("https://faces/ada?id=2"), Widths{122}); // another face
    // Steps upwards in an address must not lead out of the folder: its file still lies directly in
    // img.
    EXPECT_EQ(Get("../../escape"), Widths{23});
    for (auto& file : std::filesystem::recursive_directory_iterator(saves / "img"))
        EXPECT_EQ(file.path().parent_path(), saves / "img");
}

TEST_F(Downloads, AnOldPictureServesUntilTheNewOneIsHere) {
    for (const bool memory : {false, true}) {
        // Clearing the list starts the widths at 21 again for the second round.
        asked.clear();
        const std::string url = memory ? "https://a/memory" : "https://a/disk";
        EXPECT_EQ(Get(url, memory), Widths{21});
        Restart();
        // After 119 hours the picture is still fresh. Two more make 121, and then a new one is
        // requested.
        app->ShiftDeviceTime(TimeSpan::FromHours(119));
        EXPECT_EQ(Get(url, memory), Widths{21});
        Restart();
        app->ShiftDeviceTime(TimeSpan::FromHours(2));
        isBroken = true;
        // The second request fails, so the old picture comes alone and remains stored.
        EXPECT_EQ(Get(url, memory), Widths{21});
        isBroken = false;
        // The callback runs twice: first with the old picture, then with the one from the third
        // request, 23 wide. From then on the new one is kept.
        EXPECT_EQ(Get(url, memory), (Widths{21, 23}));
        EXPECT_EQ(Get(url, memory), Widths{23});
        EXPECT_EQ(asked.size(), 3u);
    }
}

TEST_F(Downloads, APictureIsNotKeptForYearsByAClockThatWentBack) {
    app->ShiftDeviceTime(TimeSpan::FromDays(3000));
    EXPECT_EQ(Get("https://a/b"), Widths{21});
    Restart();
    app->ShiftDeviceTime(TimeSpan::FromDays(-3000));
    // The picture was stored 3000 days ahead of the present clock. Such a negative age counts as
    // too old, so it is shown once and fetched again.
    EXPECT_EQ(Get("https://a/b"), (Widths{21, 22}));
}

TEST_F(Downloads, WhatIsNoPictureComesAsNone) {
    // A picture 15 wide, a body that cannot be decoded and an empty address each bring exactly one
    // callback, with no picture.
    EXPECT_EQ(Get("https://a/tiny"), Widths{0});
    EXPECT_EQ(Get("https://a/text"), Widths{0});
    EXPECT_EQ(Get(""), Widths{0});
    isBroken = true;
    EXPECT_EQ(Get("https://a/b?token=secret"), Widths{0});
    // The log names the address without its query, so that a token never gets into it.
    EXPECT_TRUE(log.Saw("https://a/b Failed to download image: "));
    EXPECT_FALSE(log.Saw("secret"));
    isBroken = false;
    // Unlike Download, this one does not call back at all for an unusable picture.
    DownloadImage::Instance()->DownloadValid("https://a/tiny", [](const Picture&) { ADD_FAILURE(); });
    StepSeconds(1);
    EXPECT_TRUE(log.Saw("Invalid photo downloaded: https://a/tiny"));

    EXPECT_NE(Get("https://a/b"), Widths{0});
    for (auto& file : std::filesystem::directory_iterator(saves / "img"))
        std::filesystem::resize_file(file, 40); // a full disk, a broken one
    Restart();
    // With its file cut to 40 bytes there must still be one answer, whichever it is.
    EXPECT_EQ(Get("https://a/b").size(), 1u);
}

TEST_F(Downloads, AllPicturesGoAfterFifteenDays) {
    Get("https://a/b");
    const auto count = [&] {
        // With the error code a missing folder counts as empty instead of throwing.
        std::error_code none;
        return std::distance(std::filesystem::directory_iterator(saves / "img", none), {});
    };
    // The count is taken before each shift, so the file is seen to survive 14 days. At 16 days the
    // next start removes it.
    for (const int days : {14, 2}) {
        EXPECT_EQ(count(), 1);
        app->ShiftDeviceTime(TimeSpan::FromDays(days));
        Restart();
        DownloadImage::Instance();
        Step();
    }
    EXPECT_EQ(count(), 0);
    EXPECT_EQ(Get("https://a/b"), Widths{22});
}

TEST_F(Downloads, TextsComeOnlyWhenAllIsWell) {
    std::vector<std::string> texts;
    const auto note = [&](const std::string& text) { texts.push_back(text); };
    // The last argument adds the day to the address, with & because a query is already there.
    DownloadText::Instance()->Download("https://a/text?x=1", note, true);
    DownloadText::Instance()->Download("https://a/text", note, false);
    StepSeconds(1);
    EXPECT_EQ(texts, (std::vector<std::string>{"a text", "a text"}));
    EXPECT_EQ(asked, (std::vector<std::string>{"https://a/text?x=1&dtDay=20260504", "https://a/text"}));
    isBroken = true;
    DownloadText::Instance()->Download("https://a/text", note, false);
    DownloadText::Instance()->Download("", note, false);
    StepSeconds(1);
    // Neither the failed reply nor the empty address calls back, so the two earlier texts stay
    // alone.
    EXPECT_EQ(texts.size(), 2u);
    EXPECT_TRUE(log.Saw("https://a/text Failed to download text: "));
}

TEST_F(Downloads, RepliesAreKeptForTheirHours) {
    WebCacher::Instance()->AddToCache("friends", "[\"Ada\"]", 2);
    Restart();
    EXPECT_EQ(WebCacher::Instance()->GetCache("friends"), "[\"Ada\"]");
    EXPECT_FALSE(WebCacher::Instance()->HasCache("others"));
    // An entry kept for 2 hours is already gone when exactly 2 hours have passed.
    app->ShiftDeviceTime(TimeSpan::FromHours(2));
    EXPECT_FALSE(WebCacher::Instance()->GetCache("friends"));
}

} // namespace
} // namespace orbrush
