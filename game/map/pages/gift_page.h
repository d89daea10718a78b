#pragma once

#include "engine/object/object.h"
#include "game/text/localization.h"

#include <string>

namespace orbrush {

struct GiftPageCard {
    std::string card; // the template
    // --- Until the player gets there, a lock stands in its place and tells what it will be
    int (*opensAt)() = nullptr; // a level
    rowIds name{};
    std::string picture = {};
};

/// The page of the map's screen for what is to be had for nothing: cards below each other, which features
/// bring. One joins with its template when its manager begins, and shows and hides its card as it likes:
///
///     GiftPage::Join({"ads/VideoRewardCard"});
class GiftPage final : public Component {
public:
    static void Join(GiftPageCard card);

    Ref<Object> cards; // where they stand

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void AddLock(const GiftPageCard& card);
};

} // namespace orbrush
