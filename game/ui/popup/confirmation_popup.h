#pragma once

#include "game/core/singleton.h"
#include "game/text/localization.h"

#include <functional>

namespace orbrush {

class ConfirmationPopup;
class PlaneTweener;
class ZibText;

/// The panel of ConfirmationPopup, as its template fills it.
class ConfirmationPopupElement : public Component {
public:
    Ref<ZibText> descriptionText, headingText;
    Ref<PlaneTweener> tweener;

    void Init(Ref<ConfirmationPopup> popup) { confirmationPopup = popup; }
    void OnAcceptButtonPress();
    void OnDeclineButtonPress();
    static void Describe(Members& members);

private:
    Ref<ConfirmationPopup> confirmationPopup;
};

/// Asks the player to accept or to decline, on one panel that is used again and again.
class ConfirmationPopup : public ZibSingleton<ConfirmationPopup> {
public:
    using Action = std::function<void()>;

    /// Everything from the last time is forgotten, also the actions.
    using ZibSingleton<ConfirmationPopup>::Init;
    void Init(rowIds headingID, rowIds descriptionID, Action acceptAction = nullptr,
              Action cancelAction = nullptr);
    void Show();
    void Close();
    void OnAcceptButtonPress() { Answer(acceptAction); }
    void OnDeclineButtonPress() { Answer(cancelAction); }

private:
    void MakeElement();
    void Answer(const Action& action);

    Action acceptAction, cancelAction;
    Ref<ConfirmationPopupElement> element;
    bool isOpen = false;
};

} // namespace orbrush
