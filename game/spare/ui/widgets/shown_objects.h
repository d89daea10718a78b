#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <functional>
#include <vector>

/// Small parts of templates that show and hide other objects.
namespace orbrush {

/// Shows others some time after it was shown itself.
class DelayedEnable final : public Component {
public:
    float delay = 0;
    std::vector<Ref<Object>> toEnable;
    bool useUnscaledTime = false;
    bool useTweenLibrary = true; // without it, the delay is always game time

    void Set(bool val);
    Routine DelayCall(float seconds, std::function<void()> onComplete);
    void HideWhiteLines();

    void OnCreated() override { Set(false); }
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    int myTween = 0;
};

/// Shows others for some seconds of real time.
class DelayedDisable final : public Component {
public:
    float delay = 0;
    std::vector<Ref<Object>> toDisable;

    void Schedule(Object& obj);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);
};

/// Others come and go with it; pop-ups among those that go leave with their own effect.
class ToggleObjects final : public Component {
public:
    std::vector<Ref<Object>> toEnable, toDisable;

    void Set(bool value);

    void OnEnabled() override { Set(true); }
    void OnDisabled() override { Set(false); }
    static void Describe(Members& members);
};

/// The same without effects.
class ManageObjectState final : public Component {
public:
    std::vector<Ref<Object>> enableObjects, disableObjects;

    void OnEnabled() override { Set(true); }
    void OnDisabled() override { Set(false); }
    static void Describe(Members& members);

private:
    void Set(bool on);
};

class Toggle;

/// Shows an object while the toggle beside it is on.
class ToggleSwitch final : public Component {
public:
    Ref<Object> OnBtn;

    void OnSwitch(bool on) { OnBtn->SetActive(on); }

    void OnCreated() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    Ref<Toggle> toggle;
};

/// Shows one of several, another one each time; by default one of the objects below it.
class ShowRandomHost final : public Component {
public:
    std::vector<Ref<Object>> hosts;
    std::vector<Vec3> randomPositions; // it may stand at any of these

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { HideAll(); }
    static void Describe(Members& members);

private:
    void HideAll();
};

} // namespace orbrush
