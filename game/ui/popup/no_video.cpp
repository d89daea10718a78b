#include "game/ui/popup/no_video.h"

#include "game/services/adv_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

std::string NoVideo::Reason() {
    switch (AdvManager::WhyNoVideo()) {
    case VideoObstacle::SwitchedOff:
        return TextStrings::Get(rowIds::ID_VIDEOS_ARE_OFF);
    case VideoObstacle::NotOffered:
        return TextStrings::Get(rowIds::ID_NO_VIDEOS);
    case VideoObstacle::Offline:
        return TextStrings::Get(rowIds::ID_NO_INTERNET);
    case VideoObstacle::Blocker:
        return TextStrings::Get(rowIds::ID_AD_BLOCKER);
    case VideoObstacle::Declined:
        return TextStrings::Get(rowIds::ID_ADS_DECLINED);
    case VideoObstacle::Loading:
        break;
    }
    return TextStrings::Get(rowIds::ID_AD_IS_LOADING);
}

void NoVideo::Tell() {
    if (AdvManager::WhyNoVideo() == VideoObstacle::Declined)
        AdvManager::AskForConsent();
    else
        ZibToast::Instance()->Show(Reason());
}

} // namespace orbrush
