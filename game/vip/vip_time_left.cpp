#include "game/vip/vip_time_left.h"

#include "game/core/extensions.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/subscription_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<VipTimeLeft> TIME_LEFT("VipTimeLeft");

} // namespace

std::string VipTimeLeft::Words() {
    if (!SubscriptionManager::IsGoldenSubscriptionActive())
        return "";
    const TimeSpan left = SubscriptionManager::GetSubscriptionEndTime() - ZibUnbiasedTime::UtcNow();
    return TextStrings::GetFmt(SubscriptionManager::IsSubscribed() ? rowIds::ID_VIP_RENEWS_IN
                                                                   : rowIds::ID_VIP_ENDS_IN,
                               ZibExtensions::ToZibString(left));
}

void VipTimeLeft::Write() {
    const Ref<ZibText> text = GetObject().Get<ZibText>();
    if (const std::string words = Words(); text->Get() != words)
        text->Set(words);
}

} // namespace orbrush
