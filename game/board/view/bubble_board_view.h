#pragma once

#include "engine/object/component.h"
#include "engine/object/signal.h"
#include "game/board/board_event.h"
#include "game/board/view/bubble_motion.h"
#include "game/board/view/event_times.h"

#include <functional>
#include <optional>
#include <vector>

namespace orbrush {

class AnimPositions;
class BoardEffects;
class BubbleLayer;
struct BoardSpace;
class LevelPlay;

/// Shows a level that is played: its board, the shots, the cannon's two bubbles, and all that happens to
/// them.
///
///     view->Show(play);                            // once; the level outlives the view, or call Leave()
///     play.Frame();                                // in each step, by whoever runs the level
///     view->Seen.Add(this, &Hud::OnBoardEvent);    // each event at the moment when the player sees it
///
/// The rules are far ahead of the eye: what they have popped at once bursts here one after the other.
class BubbleBoardView final : public Component {
public:
    // --- Set in the scene
    Ref<BubbleLayer> falling, boarded, front;
    Ref<AnimPositions> animPositions;
    Ref<BoardEffects> effects;
    // From the cannon's mouth:
    Vec2 waitingOffset{0.85f, -0.35f}; // the place of the next bubble
    float ground = 0.05f;              // the height at which falling bubbles bounce

    void Show(LevelPlay& newPlay);
    void Leave();
    /// The screen has another shape: the board and the cannon move to their new places.
    void SetSpace(const BoardSpace& space);
    bool IsShowing() const { return play != nullptr; }
    LevelPlay& Play() const { return *play; }

    /// The end of the level comes last: a defeat when all is quiet, a victory with the last bubble that pops,
    /// or when a great fall is nearly over.
    Signal<const BoardEvent&> Seen;
    /// Whether bubbles that the rules have taken away are still to burst or to fall.
    bool HasMoreToGo() const;
    /// So many bubbles fall, or are about to, that nothing should come before them.
    bool IsGreatFall() const;
    /// Nothing flies, pops or falls any more; the next shot may follow unless the level has ended.
    bool IsResting() const;
    /// The loaded bubble has come to the cannon's mouth.
    bool IsCannonReady() const;
    /// Lets a bubble that is on its way there come within that many seconds, and one in a hand at once.
    void HurryCannon(float seconds);
    /// Somebody has the loaded bubble in hand, until it is thrown into the cannon.
    void GiveLoadedTo(const Ref<Object>& hand);
    void ThrowLoaded(float seconds);
    bool showsAllRows = false; // for a camera that looks up

    Vec2 WaitingPosition() const;
    /// Where a bubble is seen now.
    Vec2 PositionOf(BubbleRef bubble) const;
    const ShownBubble& Shown(BubbleRef bubble) const { return bubbles[size_t(bubble)]; }

    /// Lights up the bubbles of a colour and darkens all others; 0 ends it.
    void Set_Highlight(int id);
    /// The same, softly, for the first levels.
    void SetHighlightForTutorialLvls(int id);
    /// A shot that is left flies up. The callback bursts it there.
    void ShootUp(int color, Vec2 from, std::function<void(Vec2)> callback);
    /// The bubbles in and beside the cannon slip into its barrel.
    void PackCannon();
    /// Pushes all bubbles within reach away from a point.
    void Shake(Vec2 from, float strength, float reach);

    void OnLateStep() override;
    static void Describe(Members& members);

private:
    enum class Place : unsigned char { Gone, Cell, Flight, Cannon, Free };
    struct Entry : ShownBubble {
        Place place = Place::Gone;
        bool isLeaving = false; // the rules have taken it off the board, the player hasn't seen it yet
        double leavesAt = 0;
        double burnsSince = -1;
        BubbleMotion motion;
    };
    struct Cue {
        double due;
        BoardEvent event;
    };

    Entry& EntryOf(BubbleRef bubble);
    void Look(BubbleRef bubble);
    void TakeEvents();
    void Begin(const BoardEvent& event, double due);
    void See(const BoardEvent& event);
    void SeeEnd();
    bool IsQuiet() const;
    void Attach(const BoardEvent& event);
    void Burst(const BoardEvent& event);
    void Drop(const BoardEvent& event);
    void HideFlyingBubbles();
    void GlideTo(BubbleRef bubble, Vec2 to, float scale, float seconds, float arc = 0);
    void Move(BubbleRef bubble, Entry& entry, float step);
    void Rest(BubbleRef bubble, Entry& entry) const;
    void Fly(BubbleRef bubble, Entry& entry) const;
    static bool GoesOn(Entry& entry, float step);
    void EndMotion(BubbleRef bubble, Entry& entry);
    void Tint(float step);
    void FillLayers();

    LevelPlay* play = nullptr;
    std::vector<Entry> bubbles; // by BubbleRef
    std::vector<Entry> rockets;
    std::vector<Cue> cues; // in the order in which they come
    EventTimes times;
    std::optional<BoardEvent> end; // victory or defeat, not seen yet
    int highlight = 0;
    Color unlit{1, 1, 1, 1};
    float tintSpeed = 0;
};

} // namespace orbrush
