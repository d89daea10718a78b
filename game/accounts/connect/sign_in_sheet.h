#pragma once

#include "engine/motion/tween.h"
#include "game/core/singleton.h"
#include "platform/accounts/code_answer.h"

#include <string>

namespace orbrush {

class CodeField;
class InputField;
class PlaneTweener;
class Toggle;
class ZibButtonInteractable;
class ZibText;

/// Where the player signs in with an account from elsewhere: who hasn't done so on this device yet proves an
/// address first.
class SignInSheet final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<ZibText> title, info, name, email;
    Ref<Object> addressPage, codePage, accountPage;
    Ref<InputField> address;
    Ref<CodeField> code;
    Ref<Object> friends;            // asks whether the game may see them
    Ref<Toggle> showFriends, works; // without the second the provider fails, as providers do now and then
    Ref<ZibButtonInteractable> confirm;

    /// Once, when it opens.
    void Ask();
    void Confirm();
    void UseAnother();
    void Cancel();
    static void Describe(Members& members);

private:
    enum Page { Address, Code, Account };
    void Open(Page newPage);
    void StepDone(CodeAnswer answer);

    Page page = Address;
    bool isBusy = false; // with a step
    TweenHandle patience;
};

/// Opens the sheet whenever the player has to sign in, wherever in the game that is.
class SignInSheets final : public ZibSingleton<SignInSheets> {
public:
    void Init() override;

private:
    void Refresh();
    Ref<SignInSheet> sheet;
    Ref<Object> canvas; // it stands on
};

} // namespace orbrush
