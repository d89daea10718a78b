#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/core/updater.h"
#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

class ClipPlayer;
class Image;
class PreLevelPopUp;
class ProgressBar;
class ZibText;
enum class LiveEvent;

/// One of the boosters that crowns bring.
class CrownRushPowerupUI final : public Component {
public:
    Ref<Image> Background;
    Picture ActiveBG, PassiveBG;
    Ref<Object> Check;

    void Show(bool isWon);
    static void Describe(Members& members);
};

/// How far the player is in the event that a tester has started: over the card of the next level, and on the
/// page of the events. Unseen without one.
class LiveOpsView final : public Component {
public:
    // --- Set in the template
    Ref<Object> look;
    Ref<Object> MainPopup; // of key rush: the keys, and the chest that they open
    Ref<ProgressBar> keys;
    Ref<ZibText> keyCount;
    Ref<ZibButtonInteractable> chest;
    Ref<ClipPlayer> chestCalls;
    Ref<Object> crownRush; // in its place: the boosters that there are
    std::vector<Ref<CrownRushPowerupUI>> powerups;
    ObjectTemplate keyRushAnimation;
    bool isAboutLevel = false; // shows crowns only where they count: for the newest level

    void Refresh();
    void ShowHelp();
    void ShowChest();
    /// Pays, once the chest is open.
    void OpenKeyEventChest(Vec3 place);

    void OnEnabled() override { Refresh(); }
    static void Describe(Members& members);

private:
    LiveEvent ShownEvent() const;
    Ref<Object> openChest;
};

/// Counts the event's time down.
class LiveOpsTimer final : public ZibUpdater {
public:
    Ref<ZibText> KeyRushTimerText;
    Ref<::orbrush::LiveOpsView> LiveOpsView;
    Ref<::orbrush::PreLevelPopUp> PreLevelPopUp; // may be missing; closes with the event

    void ZibUpdate() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void ClosePopup();
    bool wasLive = false;
};

} // namespace orbrush
