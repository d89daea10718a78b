#pragma once

#include "engine/object/component.h"
#include "platform/accounts/code_answer.h"

#include <string>

namespace orbrush {

class CodeField;
class InputField;
class PlaneTweener;
class ZibButtonInteractable;
class ZibText;

/// The pop-up in which the player signs in by an e-mail address, and then by the code that comes there.
class RegistrationHandler final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<ZibText> info;
    Ref<InputField> address;
    Ref<CodeField> code;
    Ref<ZibButtonInteractable> okButton;

    static void Open(const std::string& knownAddress = {});
    static bool IsValidEmail(const std::string& email);

    void Show();
    void OnNextButtonPressed();
    void Close();
    static void Describe(Members& members);

private:
    enum RegSecondScreen { Email, Verification };
    void SetSecondScreen(RegSecondScreen screen);
    void Register();
    void Verify();
    void HandleError(CodeAnswer problem);
    void SetReady();
    void OnStepComplete(CodeAnswer answer);

    RegSecondScreen secondScreen = Email;
    std::string email;
    bool isBusy = false; // with a step
};

} // namespace orbrush
