#include "game/social/rate_me_button.h"

#include "game/ui/text/communicator.h"
#include "platform/rating/app_rating.h"

namespace orbrush {
namespace {
const ComponentName<RateMeButton> RATE_ME("RateMeButton");
} // namespace

void RateMeButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_MEMBERS(m, RateMeButton, destroyIfRated, backupObjOnDestroy, showNativePopup);
}

void RateMeButton::OnCreated() {
    ZibButtonInteractable::OnCreated();
    const bool goes = destroyIfRated && App().Service<AppRating>().HasRated();
    if (backupObjOnDestroy)
        backupObjOnDestroy->SetActive(goes);
    if (!goes)
        return;
    GetObject().SetActive(false);
    GetObject().Destroy();
}

void RateMeButton::OnClick() {
    ZibButtonInteractable::OnClick();
    AppRating& rating = App().Service<AppRating>();
    if ((!showNativePopup || !rating.ShowNativePrompt()) &&
        !rating.OpenRatingPage(Communicator::STORE_PAGE()))
        Communicator::PlayStore_Browser_NotAvailable();
}

} // namespace orbrush
