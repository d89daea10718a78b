// Quests in the whole game: what they ask for, what counts, and that they pay once.

#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/item_manager.h"
#include "game/quests/new_quest.h"
#include "game/quests/quest_manager.h"
#include "tests/game/level/ending_fixture.h"
#include "tests/game/shop/purchase_fixture.h"

#include <set>

namespace orbrush {
namespace {

ZibQuestManager& Quests() {
    return *ZibQuestManager::Instance();
}
const ZibQuest& Quest() {
    return *Quests().ActiveQuest();
}
/// As if all of it had been done in levels.
void Reach(ZibQuest quest) {
    for (ZibQuestTask& task : quest.tasks)
        task.counter = task.endCounter;
    ZibJsonConvert::SerializeObscuredPrefs(ZibQuestManager::PP_KEY_ACTIVE_QUEST_NEW, quest);
}

class QuestTest : public PurchaseTest {
protected:
    QuestTest() { LetGreet({MapStep::NewQuest}); }
    void BeginReachedQuest() {
        PurchaseTest::Reach(15);
        Quests().IntitializeNewQuest();
        orbrush::Reach(Quest());
        KillAndReturn();
    }
};

TEST_F(QuestTest, AskForMoreTheFartherThePlayerAndTheLongerTheStreak) {
    struct {
        int level, streak;
        size_t tasks;
        int taskGems;
    } const CASES[] = {{15, 0, 2, 5}, {15, 4, 6, 4}, {100, 0, 3, 5}, {151, 4, 8, 3}, {50000, 4, 7, 3}};
    for (const auto& each : CASES) {
        SCOPED_TRACE(std::to_string(each.level) + " with " + std::to_string(each.streak));
        PurchaseTest::Reach(each.level);
        const ZibQuest quest = NewQuest::Make(each.streak);
        EXPECT_EQ(quest.tasks.size(), each.tasks);
        EXPECT_EQ(NewQuest::GetTaskGems(int(quest.tasks.size())), each.taskGems);
        std::set<std::string> different;
        for (const ZibQuestTask& task : quest.tasks)
            different.insert(task.identifier);
        EXPECT_EQ(different.size(), each.tasks);
        EXPECT_EQ(quest.end.TimeOfDay(), TimeSpan::FromDays(1) - TimeSpan::FromSeconds(1));
    }
}

TEST_F(QuestTest, GreetsOnceADayAndPaysByTaps) {
    PurchaseTest::Reach(14);
    GoToMap();
    EXPECT_FALSE(IsSeen("QuestButton"));
    PurchaseTest::Reach(15);
    GoToMap();
    Tap("QuestPopUp/CloseButton");
    StepSeconds(1);
    const DateTime start = Quest().start;
    GoToMap();
    EXPECT_FALSE(IsSeen("QuestPopUp"));
    EXPECT_EQ(Quest().start, start);

    orbrush::Reach(Quest());
    KillAndReturn();
    const int gems = ItemManager::Gems();
    Tap("QuestButton");
    StepSeconds(3);
    Tap("Task1/Reward");
    Tap("Task2/Reward");
    Tap("Board/Reward");
    StepSeconds(6);
    EXPECT_EQ(ItemManager::Gems(), gems + 5 + 5 + 15);
    EXPECT_TRUE(Quest().IsAllClaimed());
    EXPECT_EQ(ZibQuestManager::QuestWinStreak(), 1);
}

TEST_F(QuestTest, PaysOnceWhateverEndsTheGame) {
    BeginReachedQuest();
    const int gems = ItemManager::Gems();
    const std::function<bool()> claims[] = {[] { return Quests().ClaimTask(0); },
                                            [] { return Quests().ClaimReward(); }};
    int paid = 0;
    for (const auto& [claim, worth] : {std::pair(claims[0], 5), {claims[1], 15}})
        for (int start = 0; start < 2; ++start) {
            EXPECT_EQ(claim(), start == 0);
            EXPECT_FALSE(claim()) << "pressed twice";
            paid += start == 0 ? worth : 0;
            KillAndReturn();
            EXPECT_EQ(ItemManager::Gems(), gems + paid);
            EXPECT_EQ(ZibQuestManager::QuestWinStreak(), paid > 5 ? 1 : 0);
        }
}

TEST_F(QuestTest, WhatWasReachedIsPaidWhenTheNextOneTakesItsPlace) {
    BeginReachedQuest();
    const int gems = ItemManager::Gems();
    ASSERT_TRUE(Quests().ClaimTask(0));
    app->PassTime(TimeSpan::FromDays(1));
    for (int start = 0; start < 2; ++start) {
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems(), gems + 5 + 5 + 15);
        EXPECT_FALSE(Quest().IsCompleted());
    }
}

TEST_F(QuestTest, HasTwoHoursAndItsDay) {
    PurchaseTest::Reach(15);
    ZibQuestManager::SetQuestWinStreak(2);
    Quests().IntitializeNewQuest();
    app->PassTime(TimeSpan::FromHours(1.9));
    EXPECT_FALSE(Quest().IsExpired());
    app->PassTime(TimeSpan::FromHours(0.2));
    EXPECT_TRUE(Quest().IsExpired());
    EXPECT_FALSE(Quests().IsAvailable());
    app->PassTime(TimeSpan::FromDays(1));
    EXPECT_TRUE(Quests().IsAvailable());
    Quests().IntitializeNewQuest();
    EXPECT_EQ(ZibQuestManager::QuestWinStreak(), 0) << "the last one was not reached";
}

TEST_F(QuestTest, IsNotLostOnAJourneyNorAtMidnight) {
    PurchaseTest::Reach(15);
    Quests().IntitializeNewQuest();
    app->PassTime(TimeSpan::FromHours(-3));
    EXPECT_FALSE(Quests().IsAvailable()) << "the clock went back";
    const DateTime now = ZibUnbiasedTime::Now();
    app->PassTime(now.Date() + TimeSpan::FromDays(1) - TimeSpan::FromSeconds(0.5) - now);
    EXPECT_TRUE(Quests().IsAvailable());
    Quests().IntitializeNewQuest();
    EXPECT_FALSE(Quests().IsAvailable()) << "half a second before midnight";
    EXPECT_GT(Quest().GetTimeRemaining().TotalHours(), 23);
}

TEST_F(QuestTest, ItsPopUpGoesOnToTheNextOneAtMidnight) {
    PurchaseTest::Reach(15);
    GoToMap();
    ASSERT_TRUE(IsSeen("QuestPopUp"));
    const DateTime start = Quest().start;
    app->PassTime(Quest().GetTimeRemaining());
    StepSeconds(2);
    EXPECT_GT(Quest().start, start);
    EXPECT_EQ(ShownText(*FindSeen("QuestPopUp/Time/Text")).find("..."), std::string::npos);
    Tap("QuestPopUp/CloseButton");
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("QuestPopUp"));
}

TEST_F(QuestTest, OneOfAnEarlierVersionNeverExpires) {
    PurchaseTest::Reach(15);
    ZibQuest old = NewQuest::Make(0);
    old.start = old.start - TimeSpan::FromHours(5);
    ZibJsonConvert::SerializeObscuredPrefs(ZibQuestManager::PP_KEY_ACTIVE_QUEST, old);
    KillAndReturn();
    EXPECT_EQ(Quest().start, old.start);
    EXPECT_FALSE(Quest().IsExpired());
    Quests().IntitializeNewQuest();
    EXPECT_FALSE(ZibQuestManager::IsOlderUser());
}

class QuestInLevel : public Ending {
protected:
    /// One task for stars, and one for each colour.
    void BeginQuest() {
        LevelPlayerPrefs::SetUnlock(PLAIN_LEVEL);
        ZibQuest quest = NewQuest::Make(0);
        quest.tasks = {{.type = ZibQuestType::STARS, .identifier = ZibQuestTask::STARS, .endCounter = 15}};
        for (const char* color : {"1", "2", "3"})
            quest.tasks.push_back({.identifier = color, .endCounter = 150});
        ZibJsonConvert::SerializeObscuredPrefs(ZibQuestManager::PP_KEY_ACTIVE_QUEST_NEW, quest);
        KillAndRestart();
    }
    int Stars() { return Quest().tasks.at(0).counter; }
    int Bubbles() {
        int all = 0;
        for (const ZibQuestTask& task : Quest().tasks)
            all += task.type == ZibQuestType::BUBBLE ? task.counter : 0;
        return all;
    }
    int Popped() { return Play().Popped(1) + Play().Popped(2) + Play().Popped(3); }
    void PopSome() {
        for (int shot = 0; shot < 8 && Popped() == 0; ++shot) {
            Rest();
            Down(Towards(40 + float(shot) * 14));
            Up(Towards(40 + float(shot) * 14));
            Rest();
        }
        ASSERT_GT(Popped(), 0);
    }
};

TEST_F(QuestInLevel, CountsWhatBurstInAWonLevelOnceWhateverEndsTheGame) {
    BeginQuest();
    Start(PLAIN_LEVEL);
    PopSome();
    KillAndRestart();
    EXPECT_EQ(Bubbles(), 0) << "not won";

    Start(PLAIN_LEVEL);
    PopSome();
    const int popped = Popped();
    WinLevel();
    Step();
    for (int start = 0; start < 2; ++start) {
        KillAndRestart();
        EXPECT_EQ(Bubbles(), popped) << "those that fell don't count";
        EXPECT_EQ(Stars(), LevelPlayerPrefs::GetStar(PLAIN_LEVEL));
    }
}

} // namespace
} // namespace orbrush
