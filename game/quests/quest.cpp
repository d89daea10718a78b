#include "game/quests/quest.h"

#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/quests/quest_manager.h"

#include <algorithm>
#include <limits>

namespace orbrush {
namespace {
constexpr TimeSpan WINDOW = TimeSpan::FromHours(ZibQuestManager::EXPIRE_DURATION_HOUR);
}

void ZibQuestTask::Describe(Members& m) {
    m.Add("type", &ZibQuestTask::type);
    m.Add("identifier", &ZibQuestTask::identifier);
    m.Add("counter", &ZibQuestTask::counter);
    m.Add("endCounter", &ZibQuestTask::endCounter);
    m.Add("IsAwarded", &ZibQuestTask::IsAwarded);
}

void ZibQuest::Describe(Members& m) {
    m.Add("tasks", &ZibQuest::tasks);
    m.Add("reward", &ZibQuest::reward);
    m.Add("IsAwarded", &ZibQuest::IsAwarded);
    m.Add("start", &ZibQuest::start);
    m.Add("end", &ZibQuest::end);
}

/// Who travels west is back before its start, and has it all the same.
bool ZibQuest::IsActive() const {
    const DateTime now = ZibUnbiasedTime::Now();
    return now < end && (start < now || start.Date() == now.Date());
}

bool ZibQuest::IsExpired() const {
    return !ZibQuestManager::IsOlderUser() && ZibUnbiasedTime::Now() - start > WINDOW;
}

bool ZibQuest::IsCompleted() const {
    return std::ranges::all_of(tasks, &ZibQuestTask::IsCompleted);
}

bool ZibQuest::IsAnythingToClaim() const {
    return CanBeClaimed() || std::ranges::any_of(tasks, &ZibQuestTask::CanBeClaimed);
}

bool ZibQuest::IsAllClaimed() const {
    return IsAwarded && std::ranges::all_of(tasks, &ZibQuestTask::IsAwarded);
}

TimeSpan ZibQuest::GetTimeRemaining() const {
    return end - ZibUnbiasedTime::Now();
}

TimeSpan ZibQuest::GetExpiredTimeRemaining() const {
    const DateTime last = ZibQuestManager::IsOlderUser() ? end : std::min(start + WINDOW, end);
    return last - ZibUnbiasedTime::Now();
}

void ZibQuest::UpdateTask(ZibQuestType type, const std::string& identifier, int count) {
    for (ZibQuestTask& task : tasks)
        if (task.type == type && task.identifier == identifier)
            task.counter = int(
                std::clamp<int64_t>(int64_t(task.counter) + count, 0, std::numeric_limits<int32_t>::max()));
}

} // namespace orbrush
