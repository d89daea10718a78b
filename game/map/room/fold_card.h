#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class CanvasGroup;
enum class MapScreen;

/// "+n" on the right rail, and the card that unfolds from it with the n buttons. They live on the card all
/// the time, and go on ticking while it is folded.
class FoldCard final : public Component {
public:
    static constexpr Vec2 CELL{138, 140};
    static constexpr size_t COLUMNS = 4;

    Ref<Object> foldButton;   // "+n"; below its picture, one for each of the first that are inside
    Ref<Object> paper, cells; // the card; the middle of what stands on it
    Ref<CanvasGroup> group;
    Ref<Object> back; // stands in the place of "+n" while it is open

    /// From now on these are inside, and "+n" stands there on its rail; without any it is gone.
    void Hold(const std::vector<Ref<Object>>& newButtons, Vec2 place, bool slide);
    const std::vector<Ref<Object>>& Buttons() const { return buttons; }
    bool HasSomethingToTake() const;

    void Unfold() { Open(true); }
    void Fold() { Open(false); }
    bool IsOpen() const { return isOpen; }

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Open(bool on);
    void OnScreenChange(MapScreen) { Fold(); }
    void ShowCount();
    void PlacePaper();

    std::vector<Ref<Object>> buttons;
    TweenHandle fading;
    bool isOpen = false;
};

} // namespace orbrush
