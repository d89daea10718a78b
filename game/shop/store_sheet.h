#pragma once

#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class Image;
class PlaneTweener;
class Toggle;
class TweenMe;
class ZibText;

/// The stand-in store's own sheet: what is bought, for how much, and whether the payment goes well. It says
/// that no money moves.
class StoreSheet final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<TweenMe> shade; // keeps touches from everything below
    Ref<Image> picture;
    Ref<ZibText> title, price;
    Ref<Object> weekly;                // tells that a subscription is paid again and again
    std::vector<Ref<Toggle>> payments; // in the order of StorePayment

    /// Shows what the store asks, or goes when it asks nothing any more.
    void Refresh();
    void Confirm();
    void Cancel();

    static void Describe(Members& members);
};

} // namespace orbrush
