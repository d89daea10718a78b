#include "game/spare/unlocks/unlock_ui.h"

#include "engine/draw/image.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/motion/tween.h"
#include "game/core/audio_source.h"
#include "game/level/boosters/booster_pictures.h"
#include "game/spare/level/booster_icons.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<UnlockUI> UNLOCK_UI("UnlockUI");

void UnlockUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("tweener", &UnlockUI::tweener).Required();
    m.Add("titleText", &UnlockUI::titleText).Required();
    m.Add("descriptionText", &UnlockUI::descriptionText).Required();
    m.Add("boostItem", &UnlockUI::boostItem).Required();
    m.Add("panel", &UnlockUI::panel).Required();
    m.Add("skeletonParent", &UnlockUI::skeletonParent).Required();
    m.Add("shadow", &UnlockUI::shadow).Required();
    m.Add("skeleton", &UnlockUI::skeleton).Required();
    m.Add("audioSource", &UnlockUI::audioSource).Required();
    m.Operation("Close", &UnlockUI::Close);
}

void UnlockUI::SetBoost(BoostType boost) {
    boostItem->me = boost;
    boostItem->GetObject().Get<Image>()->sprite = LargeBoosterPicture(boost);
}

void UnlockUI::SetSkeletalObject(float scale, const std::string& figure, bool showShadow) {
    shadow->SetActive(showShadow);
    skeleton->GetObject().SetLocalScale(scale);
    skeleton->SetFigure(figure);
    skeleton->Play("Idle", true);
}

void UnlockUI::Show(std::function<void()> onShow, ZibPivot pivot, bool isBoost, bool autoHide,
                    bool playUnlockClip) {
    boostItem->GetObject().SetActive(isBoost);
    skeletonParent->SetActive(!isBoost);
    if (pivot != ZibPivot::None)
        panel->SetPivot(ZibExtensions::ToVector2(pivot));
    tweener->Show(std::move(onShow));
    if (autoHide)
        Tween(this).After(MAX_LIFE, [this] { Close(); }).SetRealTime();
    if (playUnlockClip)
        audioSource->Play();
}

void UnlockUI::Close() {
    App().tweens.Cancel(GetObject());
    tweener->Close([this] { skeletonParent->SetActive(false); });
}

void UnlockUI::OnDisabled() {
    App().tweens.Cancel(GetObject());
}

} // namespace orbrush
