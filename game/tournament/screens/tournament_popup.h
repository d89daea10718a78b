#pragma once

#include "engine/draw/picture.h"
#include "engine/motion/tween.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/tournament/tourney_records.h"

#include <vector>

namespace orbrush {

class Image;
class ScrollView;
class TourneyItemView;
class ZibText;

/// The tournament's page of the map: how the player stands, and two boards that share one list.
class TournamentPopup final : public Component {
public:
    enum class TourneyType { League, Global };
    static constexpr int MOST_ROWS = 50;

    Ref<Object> TourneyPopupContent; // all of it
    // One of them explains an empty list.
    Ref<Object> ResponseErrorInfoPopup, RegisterForTourneyPopup, LoadingPopup;
    Ref<Object> VIPObj;
    Ref<ZibText> TotalStars, tourneyRankTxt;
    Ref<Image> cup; // grows with the rank
    std::vector<Picture> cups;
    Ref<ScrollView> lbScrollRect;
    Ref<TourneyItemView> leaderboardRowRef; // copied for each
    Ref<Object> leagueChosen, globalChosen; // on the tabs

    void Show();
    void Hide(); // what lies over it first; see HideUI
    /// The player leaves for another page. What was won is given.
    void HideUI();

    void OnLeagueButtonClick() { Choose(TourneyType::League); }
    void OnGlobalButtonClick() { Choose(TourneyType::Global); }
    void OnPlayBtnClicked();
    void OnInfoClick();
    void OnVipButtonClicked();

    void OnStarted() override;
    void OnStep() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    void Choose(TourneyType board);
    void SetLeaderBoard();
    void OnPrizeAvailable();
    void ShowStanding();
    void ExplainEmptyList();
    const TourneyLeaderboard* Board() const;
    Routine FillRows();
    void PlaceRow(int row, float place);
    void Climb();

    TourneyType selectedTab = TourneyType::League;
    std::vector<Ref<TourneyItemView>> leaderboardView;
    RoutineHandle filling;
    TweenHandle climbing;
};

} // namespace orbrush
