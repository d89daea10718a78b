#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

class InputField;
class ZibText;

/// The pop-up for the player's name.
class NameChangeView final : public Component {
public:
    static constexpr int LONGEST_NAME = 8; // in 16-bit units

    Ref<::orbrush::InputField> InputField;
    Ref<ZibText> ErrorText;
    Ref<Object> hint; // in the error's place while there is none

    /// What is wrong with a name, in the player's language; empty when it is fine.
    static std::string FaultOf(const std::string& name);

    void OnConfirmClick();
    void OnRefreshNameClick();
    /// Keeps the new name, too, when it is a good one.
    void OnClose();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    bool Keep();
    void Write(const std::string& name);
    void ShowError(const std::string& error);
    void HideError() { ShowError(""); }
};

} // namespace orbrush
