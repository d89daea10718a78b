#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <string>

namespace orbrush {

/// A gift that the makers address to one player, by any of the ids.
struct AdminGift {
    std::string Id, Title, Message;
    std::string AdvertiserId, DeviceId, PlayerId, ZibasId, FireAuthId;
    int AwardCoins = 0;
    int InfiniteLifeMinutes = 0;
    int UnlockTillLevel = 0;
    DateTime ExpiryUtc; // without one it is void
    int AwardBombs = 0, AwardColorful = 0, AwardFireball = 0, AwardSnake = 0, AwardArrow = 0;

    static void Describe(Members& m) {
        m.Add("Id", &AdminGift::Id);
        m.Add("Title", &AdminGift::Title);
        m.Add("Message", &AdminGift::Message);
        m.Add("AdvertiserId", &AdminGift::AdvertiserId);
        m.Add("DeviceId", &AdminGift::DeviceId);
        m.Add("PlayerId", &AdminGift::PlayerId);
        m.Add("ZibasId", &AdminGift::ZibasId);
        m.Add("FireAuthId", &AdminGift::FireAuthId);
        m.Add("AwardCoins", &AdminGift::AwardCoins);
        m.Add("InfiniteLifeMinutes", &AdminGift::InfiniteLifeMinutes);
        m.Add("UnlockTillLevel", &AdminGift::UnlockTillLevel);
        m.Add("ExpiryUtc", &AdminGift::ExpiryUtc);
        m.Add("AwardBombs", &AdminGift::AwardBombs);
        m.Add("AwardColorful", &AdminGift::AwardColorful);
        m.Add("AwardFireball", &AdminGift::AwardFireball);
        m.Add("AwardSnake", &AdminGift::AwardSnake);
        m.Add("AwardArrow", &AdminGift::AwardArrow);
    }
};

} // namespace orbrush
