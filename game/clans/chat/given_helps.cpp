#include "game/clans/chat/given_helps.h"

#include "engine/store/obscured_store.h"
#include "game/backend/zibas.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/services/reports/analytics.h"

#include <algorithm>

namespace orbrush {

void GivenHelps::Load() {
    const auto stored = ZibJsonConvert::DeserializeObscuredPrefs<std::vector<std::string>>(PP_KEY);
    noted = {stored.begin(), stored.end()};
}
void GivenHelps::Save() const {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, std::vector(noted.begin(), noted.end()));
}

void GivenHelps::Begin(const std::string& messageId) {
    underWay.insert(messageId);
    noted.insert(messageId);
    Save();
}

/// The coins and that they were given reach the store in one step.
void GivenHelps::Taken(const std::string& messageId) {
    underWay.erase(messageId);
    if (noted.erase(messageId) == 0)
        return;
    App().obscuredStore->Together([&] {
        Save();
        GiftManager::Instance()->GiveGift(GiftReward(GiftType::GEMS, REWARD, ReasonLabel::ClanDonation));
    });
    ZibFirebaseAnalytics::SendGiveHelpInChatEvent();
}

std::set<std::string> GivenHelps::Open() const {
    std::set<std::string> open = noted;
    std::erase_if(open, [&](const std::string& each) { return IsUnderWay(each); });
    return open;
}

void GivenHelps::Settle(const std::set<std::string>& helps, const std::vector<ClanChat>& chat) {
    if (helps.empty())
        return;
    for (const ClanChat& message : chat)
        if (helps.contains(message.MessageId) && message.IsHelpedBy(Zibas::FireAuthId()))
            Taken(message.MessageId);
    for (const std::string& help : helps) // what hasn't arrived, can be tried again
        noted.erase(help);
    Save();
}

} // namespace orbrush
