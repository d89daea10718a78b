#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class ZibText;

/// Signs the player in to the social network, and out again after a question.
class FbSettingButton final : public ZibButtonInteractable {
public:
    Ref<ZibText> connectText;
    Ref<Object> frame; // a check beside who is signed in

    void OnEnabled() override;
    void OnDisabled() override;
    void OnClick() override;
    static void Describe(Members& members);

private:
    void Check();
    void ShowDisconnectDialog();
};

} // namespace orbrush
