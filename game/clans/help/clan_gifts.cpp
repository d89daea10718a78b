#include "game/clans/help/clan_gifts.h"

#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "game/clans/clan_constants.h"
#include "game/clans/help/clan_help_button.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/level/extra_shots.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr GiftType HELP = GiftType::CLANCHAT_PLUS_FIVE_BUBBLES;
} // namespace

void ClanGifts::GiftData::Describe(Members& m) {
    m.Add("GiftType", &GiftData::GiftType);
    m.Add("GiftCount", &GiftData::GiftCount);
}

void ClanGifts::Init() {
    receivedGifts = ZibJsonConvert::DeserializePlayerPrefs<std::vector<GiftData>>(PP_KEY);
    receivedGifts.resize(size_t(std::clamp(App().obscuredStore->GetInt(PP_COUNT, Count()), 0,
                                           ClanConstants::GIFT_INVENTORY_MAX_HELPS)));
    ZibLog::Dbg(receivedGifts.empty()
                    ? "No received gifts data found, initializing with default values."
                    : "Received gifts data loaded, total gifts: " + std::to_string(receivedGifts.size()));
    GiftKind::Add(HELP, {.take =
                             [](const GiftReward& gift) {
                                 Instance()->AddGiftToChatInventory(gift.type, gift.quantity);
                                 return true;
                             },
                         .icon = [] { return App().pictures->Find("boosters_large/plus_balls"); },
                         .way = [](const GiftUI&) { // to their number, where that is seen
                             const Ref<ClanGift> counter = App().world.Find<ClanGift>();
                             return GiftWay{{}, counter ? &counter->GetObject() : nullptr};
                         }});
    TesterCommands::Add({.group = "Clans",
                         .name = "A help",
                         .run = [] { Instance()->GiftClaimedFromChat(HELP, 1); },
                         .page = TesterPage::People});
}

/// A kill may come between the two stores: then the one counts in which lies what the gifts were used for.
void ClanGifts::SaveGiftData() const {
    App().obscuredStore->SetInt(PP_COUNT, Count());
    ZibJsonConvert::SerializePlayerPrefs(PP_KEY, receivedGifts);
    ZibLog::Dbg("Clan TotalHelpsLeft and received gifts data saved.");
}

int ClanGifts::Room() const {
    int room = ClanConstants::GIFT_INVENTORY_MAX_HELPS - Count();
    for (const GiftReward& gift : PendingGifts::All())
        if (gift.type == HELP)
            room -= gift.quantity;
    return room;
}

void ClanGifts::GiftClaimedFromChat(GiftType giftReceived, int giftCount) {
    GiftManager::Instance()->GiveGift(GiftReward(giftReceived, giftCount, ReasonLabel::ClanGift), {},
                                      [] { OnClaimGift(); });
}

void ClanGifts::AddGiftToChatInventory(GiftType giftReceived, int totalHelpsRecieved) {
    for (int i = 0; i < totalHelpsRecieved && Count() < ClanConstants::GIFT_INVENTORY_MAX_HELPS; ++i)
        receivedGifts.push_back({giftReceived, SHOTS});
    SaveGiftData();
}

void ClanGifts::GiftConsumed() {
    if (receivedGifts.empty())
        return;
    App().obscuredStore->Together([this] {
        const int shots = receivedGifts.front().GiftCount;
        receivedGifts.erase(receivedGifts.begin());
        SaveGiftData();
        ExtraShots::AddWon(shots);
    });
}

} // namespace orbrush
