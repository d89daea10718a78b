#pragma once

#include "engine/object/object.h"

namespace orbrush {

class ZibText;

/// What the subscription costs and how it ends. Who has it can cancel it here.
class SubscriptionHelpPopUp final : public Component {
public:
    Ref<ZibText> costTxt;
    Ref<Object> cancelButton; // while it goes on by itself

    void Show();
    void Close();
    void CancelSubscription();
    static void Describe(Members& members);

private:
    void ShowButton();
};

} // namespace orbrush
