#pragma once

#include "game/text/localization.h"
#include "game/ui/input/button.h"

namespace orbrush {

class PlaneTweener;
class ZibText;

/// Signs in by one provider, or out of it.
class LoginButton final : public Component {
public:
    Ref<ZibText> buttonTxt;
    rowIds login{}, logout{}; // what it says

    void Show(bool isShown, bool isSignedIn);
    static void Describe(Members& members);
};

/// Where the player connects the game to an account elsewhere, or leaves it. While the player is signed in,
/// only that provider is shown.
class FBConnectUI final : public Component {
public:
    Ref<LoginButton> fbButton, googleButton, mailButton;
    Ref<Object> orGameObj; // between the e-mail and the others
    Ref<Object> reward;
    Ref<ZibText> coinText;
    Ref<PlaneTweener> themePlane;

    void FbLogin();
    void GoogleLogin();
    void LoginByMail();
    void Close();

    /// Now and then the map offers it to who has connected nothing.
    static void JoinMap();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void UpdateUI();
    static bool IsOnline();
};

/// Leads there.
class ConnectButton final : public ZibButtonInteractable {
public:
    Ref<Object> done; // a check for who is signed in

    void OnEnabled() override;
    void OnClick() override;
    static void Describe(Members& members);

private:
    void Check();
};

} // namespace orbrush
