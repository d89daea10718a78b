#pragma once

#include "game/core/kinds/gift_type.h"

#include <optional>
#include <string>

namespace orbrush {

class Picture;
enum class BoostType;
enum class ReasonLabel;

/// Whatever a feature gives, it gives one of these to the GiftManager.
struct GiftReward {
    std::string Id; // no two have the same
    GiftType type = GiftType::UNKNOWN;
    int quantity = 1; // of INFINITE_LIFE, minutes
    ReasonLabel reason{};
    int CustomItemId = 0; // which avatar or frame

    GiftReward();
    explicit GiftReward(GiftType type, int quantity = 1, ReasonLabel reason = {});
    static void Describe(Members& members);

    void SetCustomItemId(int itemId) { CustomItemId = itemId; }
    /// Whatever the reasons are.
    bool IsSameValue(const GiftReward& gift) const { return type == gift.type && quantity == gift.quantity; }
    std::string ToString() const;      // "[GEMS:5:WinPopup_GiftBox]", for the log
    std::string GetRewardText() const; // what stands beside its picture: a single one needs no number
};

/// What a kind of gift is.
class ZibGiftExtensions {
public:
    /// Which booster it stands for.
    static std::optional<BoostType> ToBoost(GiftType type);
    static std::optional<GiftType> OfBoost(BoostType boost);
    static Picture GiftIcon(GiftType type);
    static bool IsInfiniteTypeGift(GiftType type) { return type == GiftType::INFINITE_LIFE; }
};

} // namespace orbrush
