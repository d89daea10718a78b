#pragma once

#include "game/map/room/cancel_auto_play_button.h"
#include "game/promo/cross_promo_popup.h"

namespace orbrush {

/// The icon of another game of the same makers, on the map and in the settings. It is there when its picture
/// is.
class AppPromoAdButton final : public CancelAutoPlayButton {
public:
    Ref<Image> img;
    Ref<ZibText> gameName;
    Ref<Object> backupButton;    // stands in its place while there is none
    bool directAppStore = false; // who has played for long isn't asked again
    ZibPivot pivot = ZibPivot::None;
    CrossPromoLocation location = CrossPromoLocation::Default;

    /// Its place on the map, and among what the map offers by itself.
    static void JoinMap();

    void OnCreated() override;
    void OnStarted() override;
    void OnClick() override;
    static void Describe(Members& members);

private:
    static constexpr int DIRECT_LEVEL = 40; // above it

    void Ask();
    void Hide();
    void ShowInSettings(bool isMainPage);
    void IconDownloaded(const Picture& icon);

    std::optional<PromoApp> myApp;
    std::string iconUrl;
    bool downloaded = false;
};

} // namespace orbrush
