#include "platform/rating/app_rating.h"

#include "engine/app/application.h"
#include "engine/store/preference_store.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {
constexpr const char *RATED = "AppRating.Rated", *REMIND_AT = "AppRating.RemindAt";
constexpr TimeSpan REMIND_AFTER = TimeSpan::FromDays(3);
} // namespace

bool AppRating::HasRated() const {
    return App().plainStore->GetBool(RATED);
}

void AppRating::SetRated(bool rated) {
    App().plainStore->SetBool(RATED, rated);
}

void AppRating::RemindLater() {
    App().plainStore->SetLong(REMIND_AT, (App().DeviceTime() + REMIND_AFTER).ticks);
}

bool AppRating::IsPromptDue() const {
    const int64_t remindAt = App().plainStore->GetLong(REMIND_AT);
    return !HasRated() && remindAt != 0 && App().DeviceTime().ticks >= remindAt;
}

bool AppRating::OpenRatingPage(const std::string& address) {
    if (!App().Service<Browser>().Open(address))
        return false;
    SetRated(true);
    return true;
}

} // namespace orbrush
