#include "engine/draw/text.h"
#include "engine/ui/input_field.h"
#include "game/clans/help/clan_gifts.h"
#include "game/economy/item_manager.h"
#include "tests/game/clans/clan_fixture.h"

#include <algorithm>

namespace orbrush {
namespace {

class ClanChatTest : public ClanTest {
protected:
    const std::string clan = mate.Create("Foxfire");
    ClanChatTest() { Join(clan); }

    int CountLines(const std::string& text) { return int(std::ranges::count(mate.Lines(), text)); }
    std::string RequestOfMate() { return mate.AskForHelp().json.at("Chat").at("MessageId"); }

    void Type(const std::string& text) { FindSeen("Foot/Message")->Get<InputField>()->SetText(text); }
    std::string Typed() { return FindSeen("Foot/Message")->Get<InputField>()->Text(); }
};

TEST_F(ClanChatTest, ShowsWhatWasWrittenAsItWasWritten) {
    const std::string text = "<b>Hi</b> <color=red>you";
    mate.Write(text);
    OpenChat();
    Look();
    const Ref<Object> line = FindSeen("\"" + text + "\"");
    ASSERT_TRUE(line) << DescribeScreen(false);
    EXPECT_FALSE(line->Get<Text>()->markup);
    EXPECT_TRUE(IsSeen("\"Ada\""));
    EXPECT_FALSE(Chat().HasNews());
}

TEST_F(ClanChatTest, GoesOnAfterMessagesThatCannotBe) {
    ClanChat text{.PlayerId = mate.userId, .TextData = ChatTextData{"Hello!"}};
    ClanChat request{.PlayerId = mate.userId, .Type = CHAT_TYPE::GiftRequest};
    request.GiftRequestData = ChatGiftRequestData{.MaxCount = 3};
    ClanChat both = request;
    both.TextData = text.TextData;
    const auto load = [&](std::vector<ClanChat> messages) {
        for (size_t i = 0; i < messages.size(); ++i)
            messages[i].MessageId = std::to_string(i);
        Chat().FirstTimeMessagesLoaded(messages);
        StepSeconds(1);
    };
    OpenChat();
    load({text, both});
    EXPECT_TRUE(IsSeen("\"Hello!\""));
    EXPECT_FALSE(IsSeen("\"0/3\""));
    load({request, text});
    EXPECT_TRUE(IsSeen("\"Hello!\"") && IsSeen("\"0/3\""));
    EXPECT_FALSE(log.Saw("was used that is destroyed"));
}

TEST_F(ClanChatTest, KeepsWhatWasTypedAndSendsItOnce) {
    OpenChat();
    Type("Hello!");
    Trouble("createClanChat", "drop", true); // it arrives, and only the answer is lost
    Tap("Send");
    StepSeconds(1);
    EXPECT_EQ(Typed(), "Hello!");
    Tap("Send");
    StepSeconds(1);
    EXPECT_EQ(Typed(), "");
    EXPECT_EQ(CountLines("Hello!"), 1);

    Type("Hello!"); // said again on purpose
    Trouble("createClanChat", "drop");
    Tap("Send");
    StepSeconds(1);
    Tap("Send");
    StepSeconds(1);
    EXPECT_EQ(Typed(), "");
    EXPECT_EQ(CountLines("Hello!"), 2);
}

TEST_F(ClanChatTest, PaysForAHelpOnce) {
    const int before = ItemManager::Gems();
    const std::string request = RequestOfMate();
    OpenChat();
    Look();
    Tap("Request/Card/Help");
    Chat().SendGiftDonationMessage(request, [](bool) {});
    StepSeconds(4);
    EXPECT_EQ(ItemManager::Gems(), before + ChatManager::HELP_REWARD);
    Look();
    EXPECT_FALSE(IsSeen("Request/Card/Help") && CanPress(*FindSeen("Request/Card/Help")));
    ClanUIController::HideChatUI();
    StepSeconds(1);
    OpenChat();
    ASSERT_TRUE(IsSeen("Request/Card/Help"));
    EXPECT_FALSE(CanPress(*FindSeen("Request/Card/Help"))) << "also when the chat is opened again";
    StepSeconds(4);
    EXPECT_EQ(ItemManager::Gems(), before + ChatManager::HELP_REWARD);
}

TEST_F(ClanChatTest, PaysForAHelpWhoseAnswerCameAfterTheEndOfTheGame) {
    const int before = ItemManager::Gems();
    const std::string request = RequestOfMate();
    Trouble("createClanChat", "drop", true);
    Chat().SendGiftDonationMessage(request, [](bool) {});
    StepSeconds(1);
    EXPECT_EQ(ItemManager::Gems(), before);
    for (int start = 0; start < 2; ++start) {
        KillGame();
        Look();
        StepSeconds(4);
        EXPECT_EQ(ItemManager::Gems(), before + ChatManager::HELP_REWARD) << start;
    }
}

TEST_F(ClanChatTest, LeavesHelpsToClaimForWhichThereIsNoRoom) {
    ClanGifts& gifts = *ClanGifts::Instance();
    gifts.AddGiftToChatInventory(GiftType::CLANCHAT_PLUS_FIVE_BUBBLES, 5);
    Chat().SendGiftRequestMessage([](bool isDone) { EXPECT_TRUE(isDone); });
    StepSeconds(1);
    const auto request = [] {
        for (const ClanChat& each : Chat().Messages())
            if (each.GiftRequestData && each.PlayerId == Zibas::FireAuthId())
                return each;
        return ClanChat();
    };
    ClanMate bob(service, "Bob"), eve(service, "Eve");
    bob.Join(clan);
    eve.Join(clan);
    for (ClanMate* each : {&mate, &bob, &eve})
        each->Help(request().MessageId);
    bob.Write("Good luck!");
    OpenChat();
    Look();
    EXPECT_GT(FindSeen("OwnRequest")->SiblingIndex(), FindSeen("OtherLine")->SiblingIndex())
        << "what can be claimed stands below what was said later";
    Tap("OwnRequest/Card/Claim");
    StepSeconds(4);
    EXPECT_EQ(gifts.Count(), ClanConstants::GIFT_INVENTORY_MAX_HELPS);
    EXPECT_EQ(Chat().GetAvailableGiftCount(request()), 2);
    EXPECT_EQ(Chat().ClaimGifts(request()), 0) << "there is no room";

    app->obscuredStore->SetInt(ClanGifts::PP_COUNT, 0); // all were used
    KillGame();
    Look();
    EXPECT_EQ(Chat().ClaimGifts(request()), 2);
    OpenChat();
    StepSeconds(4);
    EXPECT_EQ(ClanGifts::Instance()->Count(), 2);
    EXPECT_FALSE(IsSeen("OwnRequest")) << "nothing is left of it";
}

TEST_F(ClanChatTest, EndsForWhoWasRemoved) {
    OpenChat();
    mate.Call("/ClansAPI/kickClanPlayer", {{"PlayerIdToKick", Zibas::FireAuthId()}});
    Chat().FetchNow();
    EXPECT_FALSE(WaitFor([&] { return IsSeen("ClanChat/TryAgain"); }, 2)) << "also while it closes";
    EXPECT_FALSE(Clans().AmIPartOfClan());
    EXPECT_FALSE(IsSeen("ClanChat"));
    EXPECT_TRUE(Chat().Messages().empty());
}

} // namespace
} // namespace orbrush
