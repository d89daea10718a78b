#pragma once

#include "engine/object/event.h"
#include "engine/object/object.h"

#include <functional>
#include <string>

namespace orbrush {

class DisableZibEscape;
class PlaneTweener;
enum class ZibPivot;

/// What all dialogs have in common: a dialog answers once, with the label of the pressed button, closes and
/// is gone. Callers compare the label with the text that they gave the button:
///
///     dialog->SubscribeClosed([=](const std::string& label) { if (label == yes) ... });
class IZibDialog : public Component {
public:
    Event<const std::string&> Closed;
    void SubscribeClosed(std::function<void(const std::string&)> subscriber) {
        Closed.Add(std::move(subscriber));
    }

    /// Buttons call it; templates do for what has no label: click="ButtonClicked()".
    void ButtonClicked(std::string label);

    void OnCreated() override;
    static void Describe(Members& members);

protected:
    /// Chooses the corner from which the dialog grows.
    void SetPivot(ZibPivot pivot);
    std::function<void(const std::string&)> Answer();

    Ref<PlaneTweener> tweener;

private:
    bool hasAnswered = false;
};

} // namespace orbrush
