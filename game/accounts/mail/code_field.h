#pragma once

#include "engine/object/component.h"
#include "platform/accounts/code_answer.h"

#include <string>
#include <vector>

namespace orbrush {

class InputField;
class ZibText;

/// Where a code is typed that came by mail, a digit in each box. A code that only reaches this machine is
/// shown beside it, and as a notification; a press takes it over.
class CodeField final : public Component {
public:
    Ref<InputField> input; // unseen: the boxes show what it holds
    std::vector<Ref<ZibText>> boxes;
    Ref<Object> letter;
    Ref<ZibText> letterText;

    /// For a code that was sent to this address.
    void Begin(const std::string& address);
    /// Empty until it is whole.
    std::string Code() const;
    void TakeLetter();
    /// After a wrong one.
    void Clear();
    /// Tells the player why there is no code, or why it isn't taken.
    static void Explain(CodeAnswer answer, bool isTyped);

    void OnStep() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static constexpr double LOOKS = 0.5; // seconds between two looks
    void LookForLetter();
    void TakeBackNotification();

    std::string email, code; // that has come
    double nextLook = 0;
    int notification = 0;
};

} // namespace orbrush
