#pragma once

#include "engine/object/notice.h"
#include "game/core/kinds/gift_type.h"
#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

/// Helps of the clan that the player has claimed: each is worth a few shots in a later level.
class ClanGifts : public ZibSingleton<ClanGifts> {
public:
    static constexpr const char* PP_KEY = "ReceivedGifts";     // in the plain store
    static constexpr const char* PP_COUNT = "ClanGifts.Count"; // of those, in the obscured one
    static constexpr int SHOTS = 5;

    struct GiftData {
        ::orbrush::GiftType GiftType = ::orbrush::GiftType::CLANCHAT_PLUS_FIVE_BUBBLES;
        int GiftCount = SHOTS;
        static void Describe(Members& members);
    };

    /// What was claimed in the chat has come.
    static constexpr Notice<> OnClaimGift;

    int Count() const { return int(receivedGifts.size()); }
    /// How many more the player can keep; those that are flying in have their places.
    int Room() const;
    void GiftClaimedFromChat(GiftType giftReceived, int giftCount);
    void AddGiftToChatInventory(GiftType giftReceived, int totalHelpsRecieved);
    /// Uses the oldest one for the level that is played.
    void GiftConsumed();

    void Init() override;

private:
    void SaveGiftData() const;
    std::vector<GiftData> receivedGifts; // the oldest first
};

} // namespace orbrush
