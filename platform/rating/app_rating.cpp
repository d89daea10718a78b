/*
 * Keeps in the plain store whether the player has rated and when to ask again. RemindLater sets
 * the next moment, IsPromptDue compares it with the device's time, and opening the rating page
 * ends the asking.
 */
#include "platform/rating/app_rating.h"

#include "engine/app/application.h"
#include "engine/store/preference_store.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {
constexpr const char *RATED = "AppRating.Rated", *REMIND_AT = "AppRating.RemindAt",
                     *REMINDERS = "AppRating.Reminders";
constexpr int REMIND_AFTER[] = {3, 14, 60}; // days; who still says no then is left in peace
} // namespace

bool AppRating::HasRated() const {
    return App().plainStore->GetBool(RATED);
}

void AppRating::SetRated(bool rated) {
    App().plainStore->SetBool(RATED, rated);
}

void AppRating::RemindLater() {
    // Until the set moment has come, further calls change nothing, so one rest uses up one
    // reminder.
    if (App().DeviceTime().ticks < App().plainStore->GetLong(REMIND_AT))
        return; // he has said so already
    // The first call sets 3 days, the next ones 14 and 60. The fourth finds 3 reminders used and
    // stores 0, which IsPromptDue takes for never.
    const size_t reminders = size_t(App().plainStore->GetInt(REMINDERS));
    if (reminders >= std::size(REMIND_AFTER))
        return App().plainStore->SetLong(REMIND_AT, 0);
    App().plainStore->SetInt(REMINDERS, int(reminders) + 1);
    App().plainStore->SetLong(REMIND_AT,
                              (App().DeviceTime() + TimeSpan::FromDays(REMIND_AFTER[reminders])).ticks);
}

bool AppRating::IsPromptDue() const {
    const int64_t remindAt = App().plainStore->GetLong(REMIND_AT);
    return !HasRated() && remindAt != 0 && App().DeviceTime().ticks >= remindAt;
}

bool AppRating::OpenRatingPage(const std::string& address) {
    // A page that didn't open leaves the player unrated, so he can be asked again.
    if (!App().Service<Browser>().Open(address))
        return false;
    SetRated(true);
    return true;
}

} // namespace orbrush
