#pragma once

#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

class PlaneTweener;
class ZibButtonInteractable;

/// The panel of UpdateUI, as its template fills it.
class UpdateUIContent : public Component {
public:
    Ref<ZibButtonInteractable> btnClose;
    Ref<PlaneTweener> planeTweener;
    std::function<void()> onClose;

    void Show(bool showCloseButton);
    void Close();
    void ShowStorePage();
    static void Describe(Members& members);
};

/// Tells that there is a newer version: every other day, or, when this one is too old to go on, each time and
/// without a way round.
class UpdateUI : public ZibSingletonSafe<UpdateUI> {
public:
    static constexpr const char* UPDATE_UI_EVENT = "UpdateUI";
    static constexpr float UPDATE_UI_HOURS = 48;
    static constexpr const char* RESOURCE_NAME = "UpdateUIContent";

    /// Tells of a newer version. Calls back when the player has seen it, or at once when there is none.
    void Show(std::function<void()> callback = nullptr);
    void Check(); // makes the content

private:
    static bool IsDue();
    Ref<UpdateUIContent> content;
};

} // namespace orbrush
