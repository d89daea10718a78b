#include "game/clans/chat/claimed_gifts.h"

#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush {
namespace {
constexpr TimeSpan LIFE = TimeSpan::FromDays(2);
} // namespace

void ClaimedGifts::ClaimedGiftInfo::Describe(Members& m) {
    m.Add("TimeToDelete", &ClaimedGiftInfo::TimeToDelete);
    m.Add("Count", &ClaimedGiftInfo::Count);
}

void ClaimedGifts::Load() {
    giftsClaimedByMe =
        ZibJsonConvert::DeserializeObscuredPrefs<decltype(giftsClaimedByMe)>(PP_CHAT_GIFTS_KEY);
    std::erase_if(giftsClaimedByMe,
                  [](const auto& each) { return each.second.TimeToDelete < ZibUnbiasedTime::UtcNow(); });
}

int ClaimedGifts::GetAvailableGiftCount(const std::string& messageId, int countFromServer) const {
    const auto known = giftsClaimedByMe.find(messageId);
    return countFromServer - (known == giftsClaimedByMe.end() ? 0 : known->second.Count);
}

void ClaimedGifts::OnGiftClaimed(const std::string& messageId, int count) {
    const DateTime end = ZibUnbiasedTime::UtcNow() + LIFE;
    giftsClaimedByMe.try_emplace(messageId, ClaimedGiftInfo{end, 0}).first->second.Count += count;
    ZibJsonConvert::SerializeObscuredPrefs(PP_CHAT_GIFTS_KEY, giftsClaimedByMe);
}

} // namespace orbrush
