#pragma once

#include "engine/draw/material.h"
#include "engine/object/component.h"
#include "game/events/race/race_record.h"
#include "game/map/show_ad_popup.h"

namespace orbrush {

class AvatarSetter;
class Image;
class PlaneTweener;
class PlayerRow;
class ZibButtonInteractable;
class ZibText;

/// The five in a list.
class MR_LeaderboardRowUI final : public Component {
public:
    Ref<PlayerRow> row;
    Ref<Object> prize; // with its number; not in small lists
    Ref<ZibText> prizeCount;
    MaterialRef<TextMaterial> goldenPlayerName; // of the player while he has the season pass

    /// A copy of it, with a place from 1 on, or 0 before the start.
    void Add(const MultiplayerRace::BasePlayer& player, int place) const;
    /// All as they stand now, in place of those that were shown before.
    void ShowStandings() const;
    static void Describe(Members& members);
};

/// Offers a race.
class MR_BeginPopUp final : public Component {
public:
    Ref<ZibText> raceEndLevel;
    Ref<MR_LeaderboardRowUI> playerRows;
    Ref<PlaneTweener> tweener;

    static ShowAdPopup::Wait Open();
    void StartRace();
    void CancelRace();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Close(bool takesPart);
    bool isAnswered = false;
};

/// How the race ended.
class MR_EndPopUp final : public Component {
public:
    Ref<Object> raceLosePanel, raceWinPanel;
    Ref<ZibText> playerPositionTxt, prizeText;
    Ref<Image> medal;
    Ref<AvatarSetter> face;
    Ref<MR_LeaderboardRowUI> players; // who was faster
    Ref<ZibButtonInteractable> claim;
    Ref<PlaneTweener> tweener;

    static ShowAdPopup::Wait Open();
    void OnCollectBtnClick();

    void OnStarted() override;
    static void Describe(Members& members);
};

/// How the race stands.
class MR_Leaderboard final : public Component {
public:
    Ref<ZibText> reachLvlTxt;
    Ref<MR_LeaderboardRowUI> playerRows;
    Ref<Object> noInternetUI;
    Ref<PlaneTweener> tweener;

    static void Open();
    void OpenPlayPopup();

    void OnEnabled() override;
    static void Describe(Members& members);
};

/// The same at a glance, for who touches a rival on the map.
class MR_PlayPopUp final : public Component {
public:
    Ref<ZibText> endLvl;
    Ref<MR_LeaderboardRowUI> players;
    Ref<PlaneTweener> tweener;

    static void Open();
    void Show();
    void Hide();
    void Play();

    static void Describe(Members& members);
};

} // namespace orbrush
