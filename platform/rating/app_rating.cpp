#include "platform/rating/app_rating.h"

#include "engine/app/application.h"
#include "engine/store/preference_store.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {
constexpr const char* RATED = "AppRating.Rated";
} // namespace

bool AppRating::IsPromptDue() const {
    return !App().plainStore->GetBool(RATED);
}

bool AppRating::OpenRatingPage(const std::string& address) {
    if (!App().Service<Browser>().Open(address))
        return false;
    App().plainStore->SetBool(RATED, true);
    return true;
}

} // namespace orbrush
