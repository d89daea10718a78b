#pragma once

#include "game/core/singleton.h"

#include <memory>
#include <string>

namespace orbrush {

class Picture;
class SoundClip;

/// A screen or a part of one, to be copied as often as it is needed. False when there is none.
class ObjectTemplate {
public:
    ObjectTemplate() = default;
    explicit ObjectTemplate(std::string path) : path(std::move(path)) {}
    explicit operator bool() const { return !path.empty(); }
    /// Below a parent, or in the active scene.
    Ref<Object> Copy(Object* parent = nullptr) const {
        return path.empty() ? nullptr : App().templates.Make(path, parent);
    }

    const std::string& Path() const { return path; }

private:
    std::string path;
};
/// By its path below resources/templates.
bool ParseText(ObjectTemplate& found, std::string_view path, std::string& problem);
std::string FormatText(const ObjectTemplate& found);

/// Hands out what doesn't stand in a scene: pop-ups, shops, event screens, theme art. A bundle is a folder:
/// the template "ShopUI" of "storeui" is resources/templates/storeui/ShopUI.xml, and a picture of it is in
/// the folder "storeui" of the art.
class ZibAssetBundleManager : public ZibSingleton<ZibAssetBundleManager> {
public:
    static constexpr const char* THEME_ICON_SPRITE_NAME = "themeicon";

    using Name = const std::string&;
    ObjectTemplate GetPopUp(Name name) const { return Get("GetPopUp", name, "popups"); }
    ObjectTemplate GetPopUp2(Name name) const { return Get("GetPopUp2", name, "popups2"); }
    ObjectTemplate GetEventPopUp(Name name) const { return Get("GetEventPopUp", name, "eventpopups"); }
    ObjectTemplate GetCandyPopup(Name name) const { return Get("GetCandyPopup", name, "eventpopups"); }
    ObjectTemplate GetStorePopUp(Name name) const { return Get("GetStorePopUp", name, "storeui"); }
    ObjectTemplate GetTourneyPopup(Name name) const { return Get("GetTourneyPopup", name, "tourney"); }
    ObjectTemplate GetGameSceneAsset(Name name) const { return Get("GetGameSceneAsset", name, "game"); }
    ObjectTemplate GetLoveTalePopUp(Name name) const { return Get("GetLoveTalePopUp", name, "lovetale"); }
    ObjectTemplate GetMultiplayerRacePopUp(Name name) const {
        return Get("GetMultiplayerRacePopUp", name, "multiplayerrace");
    }
    ObjectTemplate GetRateUsPopUp(Name name) const { return Get("GetRateUsPopUp", name, "rateus"); }
    ObjectTemplate GetGoldenPassPopup(Name name) const {
        return Get("GetGoldenPassPopup", name, "goldenpass");
    }
    ObjectTemplate GetFlipItPopup(Name name) const { return Get("GetFlipItPopup", name, "flipiitevent"); }
    ObjectTemplate GetDiceRollEventPopup(Name name) const {
        return Get("GetDiceRollEventPopup", name, "dicerollevent");
    }
    ObjectTemplate GetClanPopUp(Name name) const { return Get("GetClanPopUp", name, "clan"); }
    ObjectTemplate GetThemePopUp(Name name) const { return Get("GetThemePopUp", name, "themeuipopup"); }
    ObjectTemplate GetNonRegularPopup(Name name) const {
        return Get("GetNonRegularPopup", name, "nonregularpopup");
    }
    ObjectTemplate GetTutorialPopUp(Name name) const { return Get("GetTutorialPopUp", name, "tutorial"); }
    ObjectTemplate GetProfilePopUp(Name name) const { return Get("GetProfilePopUp", name, "profile"); }
    ObjectTemplate GetSubscriptionPopUp(Name name) const {
        return Get("GetSubscriptionPopUp", name, "subscription");
    }

    /// From any bundle. When that one is missing, the bundle asked for before it is searched.
    ObjectTemplate GetPrefab(Name name, Name bundle);
    Picture GetSprite(Name name, Name bundle);

    /// A level view's music.
    std::shared_ptr<const SoundClip> GetGameMusic(Name name) const;

private:
    /// Leaves a trail for crash reports that names the getter.
    ObjectTemplate Get(const char* getter, Name name, Name bundle) const;
    bool Open(Name bundle);

    std::string openBundle;
};

} // namespace orbrush
