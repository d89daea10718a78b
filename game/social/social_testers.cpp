#include "game/social/social_testers.h"

#include "game/core/testers/tester_commands.h"
#include "game/social/contact/contact_us_button.h"
#include "game/social/rating/rate_dialog.h"
#include "game/social/sharing/photo_ui.h"
#include "game/ui/text/communicator.h"
#include "platform/rating/app_rating.h"

namespace orbrush {

void JoinSocialTesters() {
    const auto add = [](const char* name, std::function<void()> run) {
        TesterCommands::Add({.group = "Ways out",
                             .name = name,
                             .run = std::move(run),
                             .page = TesterPage::Makers,
                             .closesConsole = true});
    };
    add("Rate me", [] { RateDialog::Instance()->Prompt(); });
    add("Store page", [] { App().Service<AppRating>().OpenRatingPage(Communicator::STORE_PAGE()); });
    add("Mail", ContactUsButton::SendMailForTester);
    add("Photo", [] { PhotoUI::Instance()->Show(true); });
}

} // namespace orbrush
