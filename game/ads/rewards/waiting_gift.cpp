#include "game/ads/rewards/waiting_gift.h"

#include "game/ads/video_rules.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/no_video.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<WaitingGift> WAITING_GIFT("WaitingGift");

bool IsForOthers() {
    return LocalAnalytics::GetDollarsInAppPurchase() > VideoRules::FOR_EXTRAS;
}

} // namespace

void WaitingGift::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WaitingGift, words, present, consent);
    m.Operation("AskForConsent", &WaitingGift::AskForConsent);
}

void WaitingGift::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void WaitingGift::ZibUpdate() {
    const bool isConsentMissing = !IsForOthers() && AdvManager::WhyNoVideo() == VideoObstacle::Declined;
    consent->SetActive(isConsentMissing);
    present->SetActive(!isConsentMissing);
    if (const std::string reason = Reason(); words->Get() != reason)
        words->Set(reason);
}

std::string WaitingGift::Reason() {
    return IsForOthers() ? TextStrings::Get(rowIds::ID_NO_ADS_FOR_SUPPORTERS) : NoVideo::Reason();
}

void WaitingGift::AskForConsent() {
    AdvManager::AskForConsent();
}

} // namespace orbrush
