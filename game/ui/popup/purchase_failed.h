#pragma once

#include "engine/object/object.h"

#include <functional>

namespace orbrush {

class PlaneTweener;

/// Tells that nothing was bought, and nothing paid.
class PurchaseFailedUI final : public Component {
public:
    Ref<PlaneTweener> myTweener;

    void Show(std::function<void()> closeCallback);
    void Close();
    static void Describe(Members& members);

private:
    std::function<void()> onClose;
};

} // namespace orbrush
