#pragma once

#include "game/map/room/map_event_button.h"
#include "game/services/seasonal_pack_manager.h"

#include <string>

namespace orbrush {

class Image;
class ThemePackAdHandler;
class ZibText;

/// What the season's offer holds, and its price in money or, for who has long played without paying, in
/// videos.
class ThemePackContents : public Component {
public:
    Ref<ZibText> priceText;
    Ref<ZibText> bomb, rainbow, fireball, thunder, coins; // each on a slip of its own
    Ref<Object> purchaseObject;                           // for money
    Ref<ThemePackAdHandler> adHandler;                    // for videos

    void Purchase();
    static void Describe(Members& members);

protected:
    void ShowProduct(const std::string& inAppId);
    virtual void OnAdWatchedSuccessfully() = 0;
    std::string IAP_Id;
};

/// The season's offer as a pop-up of the map. Each variant is a template of its own.
class ThemePackUI final : public ThemePackContents {
public:
    Ref<Object> boosterInfoUI; // what the boosters do

    void Show(const std::string& inAppId);
    void Close();
    void OpenBoosterInfo() { boosterInfoUI->SetActive(true); }
    void HideBoosterInfo() { boosterInfoUI->SetActive(false); }
    static void Describe(Members& members);

    /// The season's pop-up of that variant; none when it has no such.
    static Ref<ThemePackUI> ShowThemePopup(int variant);

private:
    void PurchaseSuccess(const std::string&) { Close(); }
    void OnAdWatchedSuccessfully() override { Close(); }
};

/// The season's offer in the shop.
class ThemePackStore final : public ThemePackContents {
public:
    Ref<ZibText> timeText;
    Ref<Image> picture;

    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void PurchaseSuccess(const std::string& productId);
    void OnAdWatchedSuccessfully() override;
};

/// The way to it from the map, with the time that is left.
class ThemePackBtn final : public MapEventButton {
public:
    static void JoinMap();
    void ZibUpdate() override;
    void OnClick() override;
    void OnStarted() override;

private:
    void Set();
};

} // namespace orbrush
