#pragma once

#include "engine/base/random.h"
#include "game/board/board_event.h"
#include "game/board/board_space.h"
#include "game/board/bubble.h"
#include "game/progress/map_data.h"

#include <array>
#include <functional>
#include <optional>
#include <vector>

namespace orbrush {

/// What the board needs of the level that it belongs to.
class BoardOwner {
public:
    /// A shot popped a group, or did what boosters do (groupSize 0).
    virtual void ComboGrows(int groupSize) = 0;
    virtual void ComboEnds() = 0;
    virtual void GiveDropReward(int size) = 0;
    /// A bubble left the board: `popped`, or else fallen.
    virtual void BubbleLeft(BubbleRef bubble, bool popped, PopCause cause) = 0;
    virtual void ShotLanded() = 0;
    virtual bool HasAnyChance() const = 0;
    virtual void AnnounceVictory() = 0;
    virtual void AnnounceDefeated() = 0;

protected:
    ~BoardOwner() = default;
};

/// The hexagonal board: its cells, and the rules by which shots fly, land, pop and let fall.
/// It knows nothing of pictures: a view reads the bubbles and the events. One Update() is one frame.
///
/// Walks over the board follow `_bubbleList` (the order in which bubbles came) and over neighbours
/// the order in which they were linked. Both decide ties, so they are part of the rules.
class BubbleBoard {
public:
    static constexpr size_t LEAST_GROUP = 3; // bubbles of one colour that pop
    static constexpr int MATCHLESS_THRESHOLD = 7;
    static constexpr int MAX_CONSECUTIVE_HELPS = 2;
    static constexpr int REPEAT_TRESHOLD = 3;
    static constexpr int VISIBLE_ROWS = 8;
    static constexpr int DRAWN_ROWS = 10;
    static constexpr int SNAKE_LENGTH = 10;
    static constexpr int MAX_VERTICAL_THUNDER_UP = 8;

    /// Fills the board with a level. The owner outlives the board.
    void InitBubbleBoard(BoardOwner& owner, const MapData& mapData, int level, const BoardSpace& space,
                         uint64_t seed);
    /// After a copy of the whole level.
    void SetOwner(BoardOwner& newOwner) { owner = &newOwner; }
    /// The screen has another shape.
    void SetSpace(const BoardSpace& newSpace);

    // --- What a view reads.
    const Bubble& Get(BubbleRef bubble) const { return bubbles[bubble]; }
    const std::vector<BubbleRef>& getBubbleList() const { return _bubbleList; }
    Vec2 Position() const { return position; }
    const BoardSpace& Space() const { return space; }
    Vec2 WorldPosition(Cell cell) const { return position + LocalPosition(cell); }
    /// Where a bubble is in the world: in its cell, or on its flight.
    Vec2 PositionOf(BubbleRef bubble) const;
    Vec2 LocalPosition(Cell cell) const {
        return {float(cell.x) * COLUMN_PITCH + (IsFullRow(cell.y) ? 0 : HALF_SHIFT),
                float(cell.y) * ROW_PITCH};
    }
    bool IsFullRow(int y) const { return ((y & 1) != 0) != isStartWithLeft; }
    int ColumnsOf(int row) const { return IsFullRow(row) ? FULL_ROW : FULL_ROW - 1; }
    int LowestRow() const { return lowestBubbleY; }
    /// The height below which no bubble hangs, now and once the board has come to rest.
    float LowerEdge() const;
    /// Rows from here up are too high to be seen.
    int FirstHiddenRow() const { return lowestBubbleY + DRAWN_ROWS; }
    int GetNumberOfRemainingRows() const { return -lowestBubbleY; }
    int MinYSplash() const { return lowestBubbleY + 8; }
    /// Of the bubbles that shots can match or set off.
    int LowestRowInPlay() const;
    bool IsScrolling() const { return needUpdateMoving && !holdsStill; }
    bool holdsStill = false; // while bubbles can be seen that have left: the scroll would carry them along
    std::vector<BoardEvent> events; // the view empties it
    bool recordEvents = true;
    BoardEvent& Raise(BoardEvent::Kind kind, BubbleRef bubble = NO_BUBBLE, int value = 0);

    // --- One frame.
    void Update();
    /// Puts the board at once where the scroll would take it.
    void FinishScroll();
    bool IsResting() const { return !needUpdateBoard && !needUpdateMoving && _flyingBubbles.empty(); }

    // --- Shots (board_contact.cpp).
    BubbleRef AddShot(int id, Vec2 at); // a bubble of the cannon, not on the board yet
    void Shoot(BubbleRef shot, Vec2 velocity, Vec2 touchPoint);
    void MoveFlyingBubbles();
    const std::vector<BubbleRef>& FlyingBubbles() const { return _flyingBubbles; }

    struct Landing {
        bool lands = false; // false: the shot pops or is lost
        Cell cell;
        Vec2 position; // in the world
        int bounces = 0;
        int frames = 0;
    };
    /// Flies a shot ahead by the very code of the real one; on a resting board it tells where it will land.
    Landing PredictLanding(int id, Vec2 from, Vec2 velocity) const;

    /// A shot's way up through an empty field. Who tries many shots flies each only once.
    struct FreeFlight {
        struct Frame {
            Vec2 position;
            int bounces;
        };
        Vec2 velocity;
        std::vector<Frame> frames;
    };
    FreeFlight FlyFreely(Vec2 from, Vec2 velocity) const;
    Landing PredictLanding(int id, const FreeFlight& way) const;

    bool CollideWithBubble(Vec2 at) const { return FindContact(at) != NO_BUBBLE; }
    bool MeetAnyBubble(Vec2 at, bool aimHelper) const;
    Vec2 GetBubbleMeetPosition(Vec2 at, Vec2 velocity) const;
    /// Whether a shot at this point hits the bonus bird that flies across the level.
    std::function<bool(Vec2)> IsHitByBubble;

    // --- Colours for the cannon (board_colors.cpp).
    int GetNextCannonBubble(bool isReshuffle);
    int GetRandomColor();
    int NearestComboColor(int invalidColor);
    bool HasBubbleOfId(int id) const { return id >= 0 && id < int(idCounts.size()) && idCounts[id] > 0; }
    bool CAN_HELP_PLAYER = false; // a remote switch
    int missThrowCount = 0;

    // --- Boosters and event items (board_boosters.cpp). They give the bubble, or NO_BUBBLE without a place.
    BubbleRef GetRandomBubble(int from, int to, bool leaveSpecialBubbleRow, bool leaveThunderBubbleRow,
                              int itration, int maxItration, bool onlyOrdinary);
    /// Where a booster (7) or an event item (11) may go: from the lowest row this many rows up.
    BubbleRef FindPlace(int rowsUp);
    /// Does nothing when the bubble has popped since it was chosen.
    void PlaceBooster(BubbleRef bubble, int boosterId);
    BubbleRef AddEventItemToBoard(int eventBubbleId);

    void DropBubbles(std::vector<BubbleRef> those); // that are on the board
    void DropEveryThing() { DropBubbles(_bubbleList); }
    void SetBubbleColor(BubbleRef bubble, int id);
    BubbleRef GetBubbleAtGrid(int x, int y) const {
        if (x < 0 || x >= FULL_ROW || y > 0 || -y >= int(rowCounts.size()))
            return NO_BUBBLE;
        return cells[size_t(-y) * FULL_ROW + size_t(x)];
    }
    /// Left, upper left, upper right, right, lower left, lower right: this order decides ties.
    template <typename Use> void ForEachBubbleAround(Cell cell, Use use) const {
        int left = IsFullRow(cell.y) ? cell.x - 1 : cell.x;
        const Cell around[] = {{cell.x - 1, cell.y}, {left, cell.y + 1}, {left + 1, cell.y + 1},
                               {cell.x + 1, cell.y}, {left, cell.y - 1}, {left + 1, cell.y - 1}};
        for (Cell c : around)
            if (BubbleRef bubble = GetBubbleAtGrid(c.x, c.y); bubble != NO_BUBBLE)
                use(bubble);
    }

    int ChainCount = 0; // bubbles popped since the last shot
    bool normalPowerUps = false, goldPinRushPowerUps = false;
    bool needUpdateBullet = false; // the colours of the cannon may be gone from the board
    std::vector<int> CannonBubbleOrderSaverList;
    bool Coin() { return random.Range(0, 2) == 1; }

private:
    // Geometry, loading and links (bubble_board.cpp).
    BubbleRef CreateBubbleAt(Cell cell, int id);
    void Join(BubbleRef bubble, Cell cell);
    void Leave(BubbleRef bubble);
    void SetBubbleLinks(BubbleRef bubble);
    void DisconnectBubble(BubbleRef bubble, bool isKilled);
    void UnFreeze(BubbleRef bubble);
    Cell CellAt(Vec2 world) const {
        Vec2 local = world - position;
        int row = RoundToCell(local.y / ROW_PITCH);
        return {ColumnAt(local.x, row), row};
    }
    int ColumnAt(float localX, int row) const {
        return RoundToCell((localX - (IsFullRow(row) ? 0 : HALF_SHIFT)) / COLUMN_PITCH);
    }
    void UpdateLowest();
    float TargetHeight() const;
    void UpdateMoving();
    void UpdateWinLose();

    // Contact. A Flight is all that these need, so that shot and aim share them.
    enum class Contact { None, Lands, Lost, BouncedTop, BouncedBumper, BumpedOut };
    struct Meeting {
        Contact contact = Contact::None;
        Cell cell;
        BubbleRef bumper = NO_BUBBLE;
    };
    bool StepFlight(Flight& flight, bool ignoresWalls) const;
    Meeting MeetBoard(Flight& flight, int id) const;
    Landing FlyOn(Flight flight, Landing landing, int id) const;
    Meeting Settle(Flight& flight) const;
    Meeting BounceFromTop(Flight& flight, int id) const;
    void BounceFromBumper(Flight& flight, Cell cell, BubbleRef bumper) const;
    Cell Snap(Vec2& at, Vec2 velocity) const;
    Cell NearestFreeCell(Vec2 at) const;
    BubbleRef FindContact(Vec2 at) const;
    void UpdateFlyingBubble();
    void UpdateFireball(BubbleRef shot);
    void AddFlyingBubble(BubbleRef shot, const Meeting& meeting);
    void EndFlight(BubbleRef shot);
    void TouchSpecials(BubbleRef shot);
    BubbleRef GetClosestBubble(BubbleRef shot) const;

    // The turn (board_turn.cpp).
    void UpdateProcessList();
    bool CanAct(const Bubble& shot) const;
    bool ProcessShot(BubbleRef shot, float& dropDelay);
    void ProcessColorShot(BubbleRef shot);
    std::optional<PopCause> ProcessBooster(BubbleRef shot, float& dropDelay);
    float LongestDieDelay() const;
    void ProcessMagicShot(BubbleRef shot);
    void ProcessSnake(BubbleRef shot);
    void PopQueued();
    void DropHanging(float dropDelay);
    void DropIdleStones();
    void Drop(BubbleRef bubble, float delay);
    void Queue(BubbleRef bubble, PopCause cause);
    void QueueGroup(PopCause cause);
    void StartGroup(BubbleRef shot);
    void GetConnectedBubble(BubbleRef bubble);
    void SetDieDelay(BubbleRef bubble, BubbleRef from);
    void UpdateChainBubble();
    void LoosenChain(BubbleRef bubble);
    void HitCounter(bool hit);

    // Special bubbles (board_specials.cpp).
    void ActivateSpecialBubbleBurstEffect(BubbleRef shot, BubbleRef attached);
    void ActiveThunderEffect(BubbleRef root, BubbleRef thunderRef);
    void ActiveVerticalThunderEffect(BubbleRef root);
    void ActivePlasmaEffect(int color);
    void ActiveBombEffect(BubbleRef bomb, float radius);
    std::vector<BubbleRef> GetRadiusBubble(Cell center, float radius) const;
    void CheckIfBoost(BubbleRef bubble);
    std::vector<BubbleRef> SnakePath(BubbleRef first, bool goLeft);
    std::vector<BubbleRef> GetSnakeNextNeighbour(BubbleRef root,
                                                 const std::vector<BubbleRef>& toIgnore) const;
    BubbleRef PickClosest(BubbleRef root, const std::vector<BubbleRef>& next, bool left) const;
    void UpdateChangingBubbles();

    // Colours.
    int GetNextCannonBubbleInternal(bool isReshuffle);
    bool CanHelpPlayer(bool isReshuffle);
    int GetMissHelperBubble(int bubblesConsidered);
    int GetBubbleFromVisibleRows();
    bool CheckValidBallExists(int excludeColor) const;

    BoardOwner* owner = nullptr;
    BoardSpace space;
    Random random;
    int level = 0;
    bool isStartWithLeft = false;

    std::vector<Bubble> bubbles;        // every bubble of the level, gone ones too
    std::vector<BubbleRef> _bubbleList; // those on the board, oldest first
    std::vector<BubbleRef> cells;       // by row from the top, FULL_ROW a row
    std::vector<int> rowCounts;
    std::array<int16_t, 64> idCounts{};
    int nextListOrder = 0;

    Vec2 position;
    float lowestBubblePos = 0;
    int lowestBubbleY = 0;
    bool needUpdateBoard = false, needUpdateMoving = false;
    bool showAlmostThereText = true;
    int AlmostThereRowCount = 4;
    bool hasAnnouncedEnd = false;

    std::vector<BubbleRef> _flyingBubbles;
    std::vector<BubbleRef> TouchedBubbles; // burnt by the fireball in flight
    BubbleRef _lastFlyingBubble = NO_BUBBLE;
    bool hitSpecial = false;

    struct Queued {
        BubbleRef bubble;
        PopCause cause;
    };
    std::vector<Queued> _nextProcessList, _processingList;
    std::vector<BubbleRef> _connectedList, chainBubbles;
    std::vector<uint8_t> marks; // by bubble: a member of the group or chain list, or hanging
    bool setsDieDelay = true;

    int minBubbleCount = 0x7fffffff;
    int HelpedTurns = 0;
};

} // namespace orbrush
