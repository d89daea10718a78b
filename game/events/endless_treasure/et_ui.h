#pragma once

#include "engine/base/vector.h"
#include "game/core/updater.h"
#include "game/events/endless_treasure/et_box.h"

#include <optional>
#include <string>

namespace orbrush {

class PlaneTweener;
class ZibButtonInteractable;
class ZibText;

/// The event's window: the next boxes along a rope. The first of them can be opened, then all move up.
class ET_UI final : public ZibUpdater {
public:
    Ref<ZibText> timerText, claimText;
    Ref<PlaneTweener> tweener;
    Ref<ZibButtonInteractable> claimButton, closeButton;
    Ref<Object> laterButton, decoration; // as large as the one that buys; else something lies there
    Ref<Object> videoIcon;
    std::vector<Ref<ET_Box>> boxes;  // the current one first
    std::vector<Ref<Object>> places; // of theirs, with their sizes
    Ref<Object> lastPlace;           // of the very last one, which has the beach to itself
    std::vector<Ref<Object>> ropes;  // from each place onwards
    Ref<Object> whale;               // swims in the sea until it is a box
    float slide = 0.25f;             // seconds

    void OnClaimBtnClick();
    void OnBoxClick();

    bool IsOffering(const TreasureBoxData& data) const;
    /// Tells from where its gifts fly.
    Vec3 OpenBox();
    void MoveToFirst();

    void OnEnabled() override;
    void OnDisabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    const TreasureBoxData* BoxAt(size_t place) const;
    const Object& PlaceOf(size_t box) const;
    void ShowAll();
    void ShowBox(size_t place);
    void ShowWay();
    void Unlock();
    void Rest();
    void RefreshClaim();
    std::string ClaimText(const TreasureBoxData& box) const;
    void SetBusy(bool isBusy);

    int tier = 1; // of the first box
    bool isOpening = false, isBusy = false;
};

} // namespace orbrush
