#pragma once

#include "engine/base/vector.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_kind.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace orbrush {

class MoveMe;
class TopBar;
class TweenMe;

/// Shows rewards flying to where the player keeps them. Each scene that shows rewards has one (the template
/// "rewards/GiftUI"); give them through the GiftManager.
class GiftUI : public ZibSingletonScene<GiftUI> {
public:
    using Action = std::function<void()>;
    using StartPosition = std::optional<Vec3>;
    static constexpr float TRAVEL_TIME = 0.734f;                   // seconds
    static constexpr float GIFT_X_DELTA = 1.25f, GIFT_Y_DELTA = 1; // between the gifts of a fan, in the world
    static constexpr float GIFT_GRID_DELTA = 250;                  // of a burst, in highLightDest's own units
    static constexpr const char* FIRST_GIFT_GIVEN_KEY = "GiftUI.FIRST_GIFT_GIVEN_KEY";

    // What flies, and where to. Copies are made of the movers.
    Ref<MoveMe> gemMover, bombMover, colorfulMover, fireballMover, thunderMover, diceRollTicketMover,
        plusFiveBubblesMover;
    Ref<Object> gemDestination, bombDestination, colorfulDestination, fireballDestination, thunderDestination,
        eventDestination, diceRollTicketDestination, plusFiveBubblesDestination;
    // For all others: the gift's own icon, to the player.
    Ref<MoveMe> usualMover;
    Ref<Object> usualDestination;
    Ref<Object> highLightDest;               // where sequences and bursts pass by
    Ref<TweenMe> giftBoostUI, giftPiggyBank; // each comes up while something flies there
    Ref<TopBar> giftTopBar;                  // likewise; slides in by a TweenMe beside it
    Ref<TweenMe> layover;                    // while any do

    void GiveGift(const GiftReward& mygift, StartPosition initialPos, Action onAwarded,
                  bool unscaledTime = false, bool giftSound = true);
    void GiveGifts(const std::vector<GiftReward>& myGiftsList, Action callback);
    void GiveGiftsInSequence(const std::vector<GiftReward>& myGiftsList, StartPosition initialPos,
                             std::optional<float> delayInSeq, Action onAwarded);
    void GiveGiftInBurst(const std::vector<GiftReward>& myGiftsList,
                         const std::vector<StartPosition>& initialPos, Vec3 secPos, Action onAwarded);
    /// Those that an earlier scene left on their way. False when there are none.
    bool AwardPendingGifts();
    bool IsNotAwardingGift() const { return awards == 0; }
    /// Nothing flies any more, and the bar that opens for boosters covers nothing.
    static bool HasLanded();
    /// Whether gems were never seen to come for that reason.
    static bool IsFirstGift(ReasonLabel reasonLabel);
    /// The middles of a burst's places, in rows.
    static std::vector<Vec2> BurstCells(int count);

    void OnCreated() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    /// Gifts that were given together.
    struct Award {
        size_t open = 0; // that have not landed
        Action onAwarded;
    };
    struct Flight {
        GiftReward gift;
        Ref<MoveMe> item;
        std::shared_ptr<Award> award;
        bool unscaledTime = false;
        float barDelay = 1.5f; // seconds for which the bars stay when it has landed
        bool raisedTop = false;
        Ref<TweenMe> raisedBar; // one of the others
    };
    using FlightRef = std::shared_ptr<Flight>;

    /// Gives at once what belongs to nobody, and takes it from the list; all others are to be launched.
    std::shared_ptr<Award> Begin(std::vector<GiftReward>& gifts, Action onAwarded);
    void EndWhenDone(const std::shared_ptr<Award>& award);
    /// The gift's picture, ready to fly.
    FlightRef Prepare(const GiftReward& gift, const std::shared_ptr<Award>& award, StartPosition start,
                      bool giftSound);
    void Launch(const FlightRef& flight);
    void Land(const FlightRef& flight);
    void LaunchFan(const std::vector<GiftReward>& gifts, const std::shared_ptr<Award>& award);
    Routine LaunchInSequence(std::vector<GiftReward> gifts, StartPosition start, std::optional<float> delay,
                             std::shared_ptr<Award> award);
    Routine LaunchBurst(std::vector<GiftReward> gifts, std::vector<StartPosition> starts, Vec3 offset,
                        std::shared_ptr<Award> award);
    GiftWay WayOf(GiftType type) const;
    void RaiseBars(Flight& flight);
    void LowerBars(const Flight& flight);

    std::vector<FlightRef> flights;
    std::vector<std::string> inHand;      // ids of all gifts that fly here or will
    int awards = 0;                       // that go on
    int topUsers = 0;                     // gifts that need the top bar
    std::vector<Ref<TweenMe>> raisedBars; // the others, once for each gift that needs them
};

} // namespace orbrush
