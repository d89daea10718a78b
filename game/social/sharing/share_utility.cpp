#include "game/social/sharing/share_utility.h"

#include "engine/app/application.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "platform/sharing/sharing.h"

namespace orbrush {

void ZibSocialShareUtility::ShareMedia(const std::string& message, const Picture& picture) {
    const Pixels pixels = picture ? PixelsOf(picture) : Pixels();
    const std::string file = App().Service<Sharing>().Share(message, picture ? &pixels : nullptr);
    ZibToast::Instance()->ShowAtOnce(
        TextStrings::Get(file.empty() ? rowIds::ID_TEXT_COPIED : rowIds::ID_PICTURE_SAVED));
}

/// Nothing tells whether a mail program really opens, so the address comes by another way, too.
void ZibSocialShareUtility::SendMail(const std::string& subject, const std::string& body,
                                     const std::string& recipient) {
    if (!App().Service<Sharing>().Write({recipient, subject, body}))
        Communicator::EmailClient_Browser_NotAvailable();
    App().input.SetClipboard(recipient);
    ZibToast::Instance()->Show(TextStrings::GetFmt(rowIds::ID_WRITE_TO_US, recipient));
}

} // namespace orbrush
