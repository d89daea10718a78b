#include "game/services/push/push_notification.h"

#include "engine/json/json.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/reports/attribution.h"

#include <strings.h>

namespace orbrush {
namespace {

std::string AsJson(const PushMessage& message) {
    std::string text;
    for (const auto& [name, value] : message.data)
        text += (text.empty() ? "" : ",") + QuoteJson(name) + ":" + QuoteJson(value);
    return "{\"Data\":{" + text + "}}";
}

} // namespace

void ZibFirePushNotification::Init() {
    if (!attribution)
        attribution = PushTokenLoaded.Add(this, SingularSdkManager::SetFCMDeviveToken);
    PushToken = App().obscuredStore->GetText(PUSH_TOKEN);
    if (PushToken.empty())
        GetTokenAsync();
    else
        PushTokenLoaded(PushToken);
    PushMessages& service = App().Service<PushMessages>();
    service.MessageReceived.Add(this, &ZibFirePushNotification::OnMessageReceived);
    service.TokenReceived.Add(this, &ZibFirePushNotification::OnTokenReceived);
    ZibEventManager::Instance()->ResetRegisterEventHours(INIT_MESSAGING_EVENT_NAME,
                                                         INIT_MESSAGING_EVENT_HOURS);
}

void ZibFirePushNotification::RefreshPause() {
    if (ZibEventManager::Instance()->IsReady(INIT_MESSAGING_EVENT_NAME, true))
        Init();
}

// --- The token

void ZibFirePushNotification::GetTokenAsync() {
    if (ZibReachability::Instance()->IsOffline() || !ZibUnbiasedTime::IsNetworkTimeUpdated())
        return ZibLog::Warn("Skipping GetTokenAsync: No internet or network time is not updated.");
    App().Service<PushMessages>().GetToken(
        [self = Ref<ZibFirePushNotification>(this)](const std::string& token, const std::string& problem) {
            if (!problem.empty())
                ZibLog::Error("No push token: " + problem);
            else if (self)
                self->OnTokenLoaded(token);
        });
}

void ZibFirePushNotification::OnTokenReceived(const std::string& token) {
    ZibLog::Warn("A registration token for push messages has arrived");
    OnTokenLoaded(token);
}

void ZibFirePushNotification::OnTokenLoaded(const std::string& token) {
    PushToken = token;
    App().obscuredStore->SetText(PUSH_TOKEN, token);
    PushTokenLoaded(token);
}

// --- Messages

void ZibFirePushNotification::OnMessageReceived(const PushMessage& message) {
    ZibLog::Warn("Push message: " + AsJson(message));
    for (const auto& [name, value] : message.data)
        if (strcasecmp(name.c_str(), ADMIN_GIFT_KEY) == 0)
            Delay(0, [value = value] { AdminGiftReceived(value); });
}

} // namespace orbrush
