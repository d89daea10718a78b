#pragma once

#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

/// Opens a mail to the makers. Above is room for the player's words; below stands what helps to answer them,
/// readable only to the makers.
class ContactUsButton final : public ZibButtonInteractable {
public:
    static constexpr const char* CONTACT_US_CLEAR_CACHE_EVENT = "ContactUsClearCache";
    static constexpr float CONTACT_US_CLEAR_CACHE_TIME = 180; // seconds

    bool IsContactUs = true; // else the player wants the account to be deleted

    void OnClick() override;
    static void SendMailForTester();
    static std::string GetBodyNew(bool isTesterMail);
    static std::string GetHeader();
    static void Describe(Members& members);

private:
    static void SendMail(const std::string& subject);
};

} // namespace orbrush
