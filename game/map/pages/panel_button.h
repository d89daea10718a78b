#pragma once

#include "engine/draw/picture.h"
#include "engine/motion/tween.h"
#include "engine/object/notice.h"
#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class LayoutElement;

/// The pages of the map's screen, from the left to the right.
enum class MapScreen { STORE, GIFT, MAP, TOURNEY, EVENT };
EnumNames NamesOf(MapScreen);

/// The tab of a page. The chosen one is broader, higher and tells its name.
class PanelButton : public ZibButtonBase {
public:
    MapScreen BtnType = MapScreen::MAP;
    Ref<Object> iconRectTransform;    // that of the icon unless set
    Ref<LayoutElement> layoutElement; // its own unless set
    Ref<Image> iconImg;
    Ref<Object> textObj, selectedEffect; // seen while it is chosen
    Ref<Object> attentionObject;         // in the icon's place, when there is news
    Picture normalIcon, selectedIcon;
    bool forceHighlight = false;
    bool Selected = false;
    bool IsTapAllowed = true;

    static constexpr Notice<MapScreen> onPageChange;

    void OnClick() override;
    void OpenPanelForcefully() { OnClick(); }
    void SetSelected(bool isSelected, float duration);
    void SetAlert(bool alert);
    /// There is news, until the player has been there.
    void HighLight();
    void UnHighLight();
    void ActivateAttentionEffects();
    void DeactivateAttentionEffects();
    void EnableTap(bool popupBegin) { IsTapAllowed = popupBegin; }
    void DisableBtn(bool disable);

    void OnCreated() override;
    void OnDestroyed() override { effectTween.Cancel(); }
    static void Describe(Members& members);

private:
    void TweenSelected(float duration);
    void SetSelectedEffect(float val); // from 0, a plain tab, to 1
    TweenHandle effectTween;
};

} // namespace orbrush
