#pragma once

#include "engine/object/component.h"

#include <string>
#include <vector>

namespace orbrush {

class PlaneTweener;
class ZibText;

/// The player has an account already: by which logins it can be reached, with a button for each.
class LoginIssueInfoPopup final : public Component {
public:
    Ref<ZibText> loginTxt;
    Ref<Object> emailBtn, googleBtn, fbBtn;
    Ref<PlaneTweener> tweener;

    /// Wherever in the game the player is then.
    static void JoinAccounts();
    /// With the names of MyLoginProvider.
    static void Open(const std::vector<std::string>& providers);
    void Init(bool email, bool google, bool facebook);
    void SigninWithEmail();
    void SigninWithGoogle();
    void SigninWithFacebook();
    void Close();

    static void Describe(Members& members);
};

} // namespace orbrush
