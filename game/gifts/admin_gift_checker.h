#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/services/config/admin_gift.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

enum class ReasonLabel;

/// Gifts from the makers: those that they address to one player in the game's configuration, and a handful of
/// gems for whoever may be about to stop playing. The map shows what is due.
class AdminGiftChecker : public ZibSingleton<AdminGiftChecker> {
public:
    static constexpr const char *PP_GIFT_ID_USED = "AdminGiftChecker.AdminGiftUsed",
                                *PP_FIREBASE_CHURN_GIVEN = "AdminGiftChecker.PP_FIREBASE_CHURN_GIVEN",
                                *EVENT_GIVE_CHURN_GIFT = "AdminGiftChecker.EVENT_GIVE_CHURN_GIFT",
                                *PP_KEY = "AdminGiftChecker.GiftSilenced";
    static constexpr float EVENT_GIVE_CHURN_GIFT_HOURS = 168;

    bool MyGiftAvailable = false;
    static constexpr Notice<> Checked;

    void Check();
    /// Shows the gift that is due. False when there is none.
    bool AwardGiftIfAny();
    /// For who has just got another gift: the one against leaving waits for a week.
    void ResetChurnGiftEvent();
    /// Anybody could send one, so it only has the configuration looked at again: what that doesn't know is
    /// never given.
    void ReceivedPushAdminGift(const std::string& giftPushJson);

    void Init() override;
    void RefreshPause() override;

private:
    static bool IsItMine(const AdminGift& gift);
    bool IsValidGift(const AdminGift& gift) const;
    std::optional<AdminGift> DueGift() const;
    static bool IsFirebaseChurnGiftAvailable();

    void AwardAdminGift(const AdminGift& gift);
    void AwardFirebaseGift();
    void TakeAdminGift(const AdminGift& gift);
    void TakeFirebaseGift(const AdminGift& gift);
    static void AddGiftRewards(const AdminGift& gift, ReasonLabel reasonLabel);

    std::vector<std::string> giftUsed; // their ids
    Ref<Object> dialog;
};

} // namespace orbrush
