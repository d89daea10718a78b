#include "game/season_pass/tiers/pp_tiers_popup.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/ui/layout.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"
#include "game/backend/zibas.h"
#include "game/season_pass/pass_manager.h"
#include "game/season_pass/pass_popups.h"
#include "game/season_pass/tiers/pass_tier_row.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<PP_TiersPopUp> PP_TIERS_POP_UP("PP_TiersPopUp");

constexpr float SCROLL_SPEED = 450; // units a second

const PassManager& Pass() {
    return *PassManager::Instance();
}

rowIds SeasonName() {
    return rowIds(int(rowIds::ID_SEASON_PASS_SEASON_NAME_1) + PassManager::Season().month - 1);
}

} // namespace

void PP_TiersPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PP_TiersPopUp, headerTxt, eventTimer, progressBar, starsCount, scrollRect, tierRow,
                     greenArrow, activateGO, m_ActiveGO, indicator, indicatorCount);
    m.Operation("OnScroll", &PP_TiersPopUp::OnScroll);
    m.Operation("OnInfoButtonClick", &PP_TiersPopUp::OnInfoButtonClick);
    m.Operation("ShowSeasonPassPurchasePopUp", &PP_TiersPopUp::ShowSeasonPassPurchasePopUp);
}

void PP_TiersPopUp::OnEnabled() {
    ZibUpdater::OnEnabled();
    PassManager::OnTierChange.Add(this, &PP_TiersPopUp::RefreshUIOnTierChange);
    PassManager::MarkRewardTaken.Add(this, &PP_TiersPopUp::MarkRewardTaken);
    PassManager::OnPassPurchased.Add(this, &PP_TiersPopUp::RefreshUIOnPassPurchase);
    headerTxt->Set(TextStrings::Get(SeasonName()));
    ShowAnew();
    ZibUpdate();
    SetPosition();
    // Another device of the player may have been further since this one last asked.
    Zibas::OnDataLoaded.Add(this, &PP_TiersPopUp::ShowAnew);
    if (Zibas::IsAuthConnected())
        Zibas::LoadRecords(true);
}

void PP_TiersPopUp::ShowAnew() {
    RefreshUIOnPassPurchase();
    SetStarsAndProgressBar();
    AddIndicator();
}

void PP_TiersPopUp::OnDisabled() {
    PassManager::OnTierChange.Remove(this, &PP_TiersPopUp::RefreshUIOnTierChange);
    PassManager::MarkRewardTaken.Remove(this, &PP_TiersPopUp::MarkRewardTaken);
    PassManager::OnPassPurchased.Remove(this, &PP_TiersPopUp::RefreshUIOnPassPurchase);
    Zibas::OnDataLoaded.RemoveAllOf(this);
    ZibUpdater::OnDisabled();
}

/// Whoever looks at it when the month ends has seen a season that is over: its button has left the map, too.
void PP_TiersPopUp::ZibUpdate() {
    if (!Pass().IsRunning())
        return GetObject().Get<PlaneTweener>()->Close();
    ShowTimeLeft(eventTimer, PassManager::GetTimeRemaining());
    if (const int tier = Pass().Progress().CurrentTier; size_t(tier) < tierRows.size())
        tierRows[size_t(tier)]->ShowTierReadyTimer();
}

// --- The rows

/// As many as the month has tiers.
void PP_TiersPopUp::MakeRows() {
    Object& first = tierRow->GetObject();
    while (tierRows.size() < size_t(PassManager::TotalTiers()))
        tierRows.push_back(tierRows.empty() ? tierRow : first.Copy(first.GetParent())->Get<PassTierRow>());
    for (size_t tier = 0; tier < tierRows.size(); ++tier)
        tierRows[tier]->GetObject().SetActive(tier < size_t(PassManager::TotalTiers()));
}

/// The payment may have come after the end of the month, for another season.
void PP_TiersPopUp::RefreshUIOnPassPurchase() {
    MakeRows();
    activateGO->SetActive(!Pass().IsPassPurchased());
    m_ActiveGO->SetActive(Pass().IsPassPurchased());
    for (int tier = 0; tier < PassManager::TotalTiers(); ++tier)
        tierRows[size_t(tier)]->SetData(tier);
}

void PP_TiersPopUp::RefreshUIOnTierChange(int tier) {
    constexpr float SECONDS = 0.35f;
    MakeRows();
    tierRows[size_t(tier - 1)]->SetData(tier - 1);
    tierRows[size_t(tier)]->SetData(tier);
    tierRows[size_t(tier)]->MoveArrow();
    SetStarsAndProgressBar();
    Tween(indicator).Scale(0, SECONDS).SetRealTime().OnComplete([this] {
        AddIndicator();
        Tween(indicator).Scale(1, SECONDS).SetRealTime();
    });
    SetPositionSmooth();
}

void PP_TiersPopUp::MarkRewardTaken(int tier) {
    tierRows[size_t(tier)]->SetData(tier);
    if (!Pass().CanShowEventEndPopUp())
        return;
    GetObject().Get<PlaneTweener>()->Close();
    PassPopUpsManager::ShowPassFinishPopup();
}

// --- Pins

void PP_TiersPopUp::SetStarsAndProgressBar() {
    constexpr float SECONDS = 0.4f;
    const PlayerPassProgress& progress = Pass().Progress();
    const int target = progress.CurrentTierGoldPinTarget;
    const int pins = std::min(progress.TotalGoldPinsCollected, target);
    starsCount->Set(std::to_string(pins) + "/" + std::to_string(target));
    indicatorCount->Set(starsCount->Get());
    progressBar->maximum = float(target);
    progressBar->SetValue(float(std::max(pins, 0)), SECONDS);
}

/// None above the last tier: then there is nothing to wait for.
void PP_TiersPopUp::AddIndicator() {
    const size_t next = size_t(Pass().Progress().CurrentTier) + 1;
    const bool isThere = next < size_t(PassManager::TotalTiers());
    indicator->SetActive(isThere);
    if (!isThere)
        return;
    indicator->SetParent(&tierRows[next]->GetObject(), false);
    indicator->SetAnchoredPosition({0, PassTierRow::HEIGHT / 2});
}

// --- Scrolling

/// How far the list is scrolled to have the tier before the current one at its top.
float PP_TiersPopUp::PositionOfCurrentTier() const {
    App().layout.Rebuild(*scrollRect->content);
    const float hidden =
        scrollRect->content->LocalRect().Size().y - scrollRect->viewport->LocalRect().Size().y;
    const float above = PassTierRow::HEIGHT * (float(Pass().Progress().CurrentTier) - 1);
    return std::clamp(above, 0.0f, std::max(hidden, 0.0f));
}

/// While the pop-up grows, its list can't tell where it is.
void PP_TiersPopUp::SetPosition() {
    constexpr float SHOW_TIME = 0.4f;
    scrolling.Cancel();
    scrollRect->SetEnabled(false);
    Tween(this)
        .After(0,
               [this] {
                   scrollRect->content->SetAnchoredPosition({0, PositionOfCurrentTier()});
               })
        .SetRealTime();
    Tween(this).After(SHOW_TIME, [this] { scrollRect->SetEnabled(true); }).SetRealTime();
}

/// Gives way to a finger.
void PP_TiersPopUp::SetPositionSmooth() {
    scrolling.Cancel();
    const float to = PositionOfCurrentTier();
    const float way = std::abs(to - scrollRect->content->AnchoredPosition().y);
    scrolling = Tween(scrollRect->content)
                    .MoveAnchored(Axis::Y, to, way / SCROLL_SPEED)
                    .SetEase(Ease::InOutQuad)
                    .SetRealTime()
                    .OnUpdate([this](float) {
                        if (scrollRect->IsDragged())
                            scrolling.Cancel();
                    });
}

void PP_TiersPopUp::OnScroll(Vec2 position) {
    constexpr float NEAR_THE_END = 0.1f;
    greenArrow->SetActive(position.y > NEAR_THE_END);
}

// --- The other screens, which come up over this one

void PP_TiersPopUp::OnInfoButtonClick() {
    PassPopUpsManager::ShowPassInfoPopup();
}

void PP_TiersPopUp::ShowSeasonPassPurchasePopUp() {
    PassPopUpsManager::ShowPassPurchasePopup();
}

} // namespace orbrush
