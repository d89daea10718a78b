#include "platform/ads/consent.h"

#include "engine/app/application.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/store/preference_store.h"
#include "platform/ads/ad_day.h"

#include <utility>

namespace orbrush {
namespace {
const ComponentName<ConsentForm> CONSENT_FORM("ConsentForm");
constexpr float UPDATE_TIME = 0.4f; // seconds
} // namespace

void AdConsent::Update(Done done) {
    const auto answer = [done = std::move(done)] {
        done(AdDay::Today().consentFails ? std::optional<std::string>("There is no answer") : std::nullopt);
    };
    Tween().After(UPDATE_TIME, answer).SetRealTime();
}

bool AdConsent::CanRequestAds() const {
    return App().plainStore->GetBool(ANSWER);
}

void AdConsent::LoadAndShowFormIfRequired(Done done) {
    App().plainStore->Get(ANSWER) ? done(std::nullopt) : ShowForm(std::move(done));
}

void AdConsent::ShowForm(Done done) {
    if (!form) {
        form = App().templates.Make("ads/ConsentForm");
        if (!form)
            return done("There is no form");
        form->KeepAcrossScenes();
    }
    onAnswer.push_back(std::move(done));
}

void ConsentForm::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("Agree", &ConsentForm::Agree);
    m.Operation("Decline", &ConsentForm::Decline);
}

void ConsentForm::Answer(bool agrees) {
    App().plainStore->SetBool(AdConsent::ANSWER, agrees);
    GetObject().Destroy();
    for (const AdConsent::Done& done : std::exchange(App().Service<AdConsent>().onAnswer, {}))
        done(std::nullopt);
}

} // namespace orbrush
