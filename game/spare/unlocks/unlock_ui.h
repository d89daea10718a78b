#pragma once

#include "game/core/extensions.h"
#include "game/core/singleton.h"

#include <functional>
#include <string>

namespace orbrush {

class BoostItem;
class PlaneTweener;
class Skeleton;
class ZibAudioSource;
class ZibText;
enum class BoostType;

/// Announces something new: a booster, or somebody who moves. `nonregularpopup/UnlockUI`; whoever shows it
/// says first what it is:
///
///     news->titleText->Set("Bear");
///     news->SetSkeletalObject(1, "bear", true);
///     news->Show(nullptr, ZibPivot::None, false, true, true);
class UnlockUI final : public ZibSingletonSafe<UnlockUI> {
public:
    static constexpr float MAX_LIFE = 5; // seconds until it hides itself

    Ref<PlaneTweener> tweener;
    Ref<ZibText> titleText, descriptionText;
    Ref<BoostItem> boostItem;
    Ref<Object> panel, skeletonParent, shadow;
    Ref<Skeleton> skeleton;
    Ref<ZibAudioSource> audioSource;

    void SetBoost(BoostType boost);
    void SetSkeletalObject(float scale, const std::string& figure, bool showShadow);
    void Show(std::function<void()> onShow, ZibPivot pivot, bool isBoost, bool autoHide, bool playUnlockClip);
    void Close();

    void OnDisabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
