#include "game/economy/gifts/veteran_gift_record.h"

#include "engine/app/application.h"
#include "engine/reflect/describe.h"
#include "engine/store/obscured_store.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char *PP_KEY_BRONZE_COLLECTED = "VeteranUIHandler.PP_KEY_BRONZE_COLLECTED",
                     *PP_KEY_SILVER_COLLECTED = "VeteranUIHandler.PP_KEY_SILVER_COLLECTED",
                     *PP_KEY_GOLD_COLLECTED = "VeteranUIHandler.PP_KEY_GOLD_COLLECTED";

} // namespace

void VeteranGiftRecord::Describe(Members& m) {
    m.Add("isSilverRewardTaken", &VeteranGiftRecord::isSilverRewardTaken);
    m.Add("isBronzeRewardTaken", &VeteranGiftRecord::isBronzeRewardTaken);
    m.Add("isGoldRewardTaken", &VeteranGiftRecord::isGoldRewardTaken);
}

VeteranGiftRecord VeteranGiftRecord::OfThisDevice() {
    const ObscuredStore& store = *App().obscuredStore;
    return {store.GetBool(PP_KEY_SILVER_COLLECTED), store.GetBool(PP_KEY_BRONZE_COLLECTED),
            store.GetInt(PP_KEY_GOLD_COLLECTED)};
}

void VeteranGiftRecord::AddToThisDevice() const {
    constexpr int MOST_YEARS = 100; // of any player; a broken record must not take away all gifts to come
    const VeteranGiftRecord known = OfThisDevice();
    const int years = isGoldRewardTaken <= MOST_YEARS ? isGoldRewardTaken : 0;
    ObscuredStore& store = *App().obscuredStore;
    store.Together([&] {
        store.SetBool(PP_KEY_SILVER_COLLECTED, known.isSilverRewardTaken || isSilverRewardTaken);
        store.SetBool(PP_KEY_BRONZE_COLLECTED, known.isBronzeRewardTaken || isBronzeRewardTaken);
        store.SetInt(PP_KEY_GOLD_COLLECTED, std::max(known.isGoldRewardTaken, years));
    });
}

} // namespace orbrush
