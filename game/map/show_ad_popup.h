#pragma once

#include "game/core/singleton.h"
#include "game/map/map_offers.h"
#include "game/map/map_step.h"

#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <vector>

namespace orbrush {

/// To join: the map, with a greeting.
/// Greets the player on the map: whoever has something to show does so, one after the other, before the
/// player's icon walks on and the next level's pop-up opens. A feature joins in once, when the game starts,
/// at its own place among all (map_step.h):
///
///     ShowAdPopup::Ask(MapStep::RaceResult, [] {
///         return race.HasEnded() ? ShowAdPopup::UntilClosed(ShowResult()) : ShowAdPopup::NOTHING;
///     });
class ShowAdPopup : public ZibSingletonScene<ShowAdPopup> {
public:
    /// Tells when what was shown is over; empty when there was nothing to show.
    using Wait = std::function<bool()>;
    using Question = std::function<Wait()>;
    static inline const Wait NOTHING;

    static void Ask(MapStep step, Question question);
    /// Something has come up: asks for it again as soon as the map is free. The next visit to it will anyway.
    static void AskAgain(MapStep step);
    /// For tests and scripts, which are about one feature: all others keep quiet, also those that come later.
    /// The map itself still gives what is owed. Without steps everybody is asked again.
    static void OnlyAsk(std::optional<std::set<MapStep>> steps);
    /// Until the pop-up has cleared IsPopUpOpen, or is gone without having done so.
    static Wait UntilClosed(Ref<Object> popUp);
    /// Whether the player should find a box of the map about to open: then the map waits for it to say so.
    static void ExpectBox(std::function<bool()> isDue);
    static bool& IsPopUpOpen();
    static MapOffers& Offers() { return App().Service<MapOffers>(); }

    Ref<Object> UIParent;       // of the pop-ups
    Ref<Object> rayCastBlocker; // keeps touches from the map

    /// A box of the map that opens in this visit, after those that came before. It calls what it gets back
    /// when it is done.
    std::function<void()> SetUnlockingFunction(std::function<void()> unlockFunc);
    /// Whether the player's icon may walk.
    bool CanMoveLevelIndicator() const { return popupShowed && !isUnlockGateOrAchievement; }
    /// Whether a box of the map opens, or will in this visit.
    bool IsBoxDue() const { return isUnlockGateOrAchievement || (!popupShowed && !unlockings.empty()); }
    /// The side map, which has a visit to itself, has had its say.
    void MarkPopupShowed();
    Ref<Object> GetUIParent() const { return UIParent; }

    void OnStarted() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static constexpr float LONGEST_UNLOCKING = 25; // seconds; a box that never ends must not keep the player

    Routine Greet();
    Routine AskAll(std::vector<MapStep> steps, bool* isAnythingShown);
    Routine OpenBoxes();
    Routine OpenBoxesInSight();
    Routine AskWhenFree(MapStep step);
    bool IsMapFree() const; // nothing is shown, and nothing will be by itself
    static bool IsAnythingShown();
    static bool IsPlayerElsewhere(); // in a window, or on another page

    struct Unlocking {
        std::function<void()> open;
        std::shared_ptr<bool> isDone = std::make_shared<bool>(false);
    };
    std::vector<Unlocking> unlockings;
    bool hasBought = false; // on this visit
    bool popupShowed = false, isUnlockGateOrAchievement = false;
};

} // namespace orbrush
