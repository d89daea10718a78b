#pragma once

#include "engine/object/event.h"
#include "engine/object/object.h"

#include <functional>
#include <string>

namespace orbrush {

class DisableZibEscape;
class PlaneTweener;
class ZibDialogButton;
enum class ZibPivot;

/// What a button of a dialog says, and what happens when it is pressed.
struct DialogAnswer {
    DialogAnswer() = default;
    DialogAnswer(const char* text) : text(text) {}
    DialogAnswer(std::string text, std::function<void()> then = nullptr)
        : text(std::move(text)), then(std::move(then)) {}

    std::string text;
    std::function<void()> then;
};

/// What all dialogs have in common: a dialog is answered once, closes and is gone.
class IZibDialog : public Component {
public:
    /// Tells others than who asks that it closes, and what was pressed.
    Event<const std::string&> Closed;
    void SubscribeClosed(std::function<void(const std::string&)> subscriber) {
        Closed.Add(std::move(subscriber));
    }

    /// Templates call it for what is no answer: click="ButtonClicked()".
    void ButtonClicked(std::string label) { Finish(label, otherwise); }

    void OnCreated() override;
    static void Describe(Members& members);

protected:
    /// Chooses the corner from which the dialog grows.
    void SetPivot(ZibPivot pivot);
    void Offer(ZibDialogButton& button, const DialogAnswer& answer);

    Ref<PlaneTweener> tweener;
    std::function<void()> otherwise; // after whatever has nothing of its own to do

private:
    void Finish(const std::string& label, const std::function<void()>& then);

    bool hasAnswered = false;
};

} // namespace orbrush
