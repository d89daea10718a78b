#pragma once

#include "engine/draw/picture.h"
#include "game/core/extensions.h"
#include "game/core/singleton.h"
#include "game/services/config/promo_app.h"

#include <optional>
#include <string>

namespace orbrush {

class Image;
class TweenMe;
class ZibText;

/// From where the player was led to another game.
enum class CrossPromoLocation { Default, GameWin, MapBottom };
EnumNames NamesOf(CrossPromoLocation);

/// The name of a picture in reports: what stands behind the last "/" of its address.
std::string FileNameOf(const std::string& url);

/// Praises another game: a large picture, and the way to its page in the store.
class CrossPromoUI final : public Component {
public:
    Ref<ZibText> titleTxt, descriptionTxt, myPromoTxt;
    Ref<Image> img;
    Ref<TweenMe> footer; // comes when the rest is there

    void Show(const PromoApp& app, ZibPivot pivot, CrossPromoLocation location);
    void Close();
    void Click();
    static void Describe(Members& members);

private:
    void ShowTexts();
    void ShowPicture(const Picture& picture);

    std::optional<PromoApp> myApp;
    CrossPromoLocation myLocation = CrossPromoLocation::Default;
    std::string interstitialUrl;
};

/// Opens that pop-up, which is made when it is first wanted.
class CrossPromoPopUp : public ZibSingletonSafe<CrossPromoPopUp> {
public:
    void Show(const PromoApp& app, ZibPivot pivot = ZibPivot::None,
              CrossPromoLocation location = CrossPromoLocation::Default);

    /// Its page in the store, in the desktop's browser.
    static void OpenApp(const PromoApp& app);
    /// Tells the store who has sent the player.
    static std::string GetGoogleStoreUrl(const std::string& path, const std::string& toApp,
                                         const std::string& fromApp);
};

} // namespace orbrush
