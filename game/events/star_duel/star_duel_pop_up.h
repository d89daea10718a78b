#pragma once

#include "game/core/updater.h"
#include "game/events/star_duel/duel_record.h"
#include "game/map/show_ad_popup.h"
#include "game/text/localization.h"

namespace orbrush {

class AvatarSetter;
class DuelLook;
class PlaneTweener;
class ZibText;

/// Two who pull at a rope: as long as a duel runs, before it and after it.
class StarDuelProgressPopUp final : public ZibUpdater {
public:
    enum class View { Progress, Start, PaidStart, End };

    // --- Set in the template
    Ref<PlaneTweener> tweener;
    Ref<DuelLook> look;
    Ref<ZibText> titleText, bannerText, description, timerText, playerName, opponentName, prizeText;
    Ref<AvatarSetter> playerAvtaarSetter, opponentAvtaarSetter;
    Ref<Object> playerCrown, opponentCrown, player, opponent;
    Ref<Object> m_BarSeperator, playerProgressBar; // the knot, and the player's part of the rope
    Ref<Object> playBtn, FreeBtn, PaidBtn, collectBtn, lostBtn, infoBtn;
    Ref<Object> chestRef; // from where the prize flies
    Ref<Object> testersInfoObj;
    Ref<ZibText> botType, starsInfo; // in it

    static ShowAdPopup::Wait Open(View view);

    void OnPlayBtnClick();
    void FreeAndStartEvent();
    void PaidAndRestartEvent();
    void CollectRewards();
    void ShowInfoPanel();
    /// "Not now", or what there is to collect.
    void Close();

    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Show(View newView);
    void SetData();
    void SetProgressBar();
    void MoveKnot(float share);
    rowIds Of(rowIds starDuel, rowIds goldPinDuel) const;
    std::string Explanation() const;
    std::string Description() const;
    void ReportAnswer(bool takesPart) const;
    void ShowTestersInfo();
    void End(const Ref<Object>& loser);
    static void OfferAnotherRound();
    void CloseAndPlay();
    void Leave();

    View view = View::Progress;
    StarDuel::EventType kind{}; // also when the day ends while it is open
    bool isExplaining = false;
    bool isAnswered = false; // each question once
    float shownShare = 0.5f; // of the rope
};

} // namespace orbrush
