#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

/// The page of the map's screen for what is to be had for nothing: cards below each other, which features
/// bring. One joins with its template when its manager begins, and shows and hides its card as it likes:
///
///     GiftPage::Join("ads/GiftCard");
class GiftPage final : public Component {
public:
    static void Join(std::string card);

    Ref<Object> cards; // where they stand

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
