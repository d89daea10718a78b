#include "game/tournament/zibas_tournament_manager.h"

#include "engine/store/obscured_store.h"
#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/board/level_play.h"
#include "game/core/log.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/remote_value.h"
#include "game/tournament/tourney_reports.h"
#include "game/tournament/tourney_testers.h"

#include <algorithm>

namespace orbrush {
namespace {

const RemoteSwitch ENABLE_TOURNEY("enable_tourney", true);
constexpr double SOON = 2; // seconds between two requests while something is expected
constexpr TimeSpan FIRST_WAIT = TimeSpan::FromSeconds(120), WEEK = TimeSpan::FromDays(7);
constexpr const char* WON_AT = "Tourney.WonAt"; // minutes since 1970, in a won level

const std::string ALL_PAID = "All "; // before a tournament's id

/// As if the boards had been seen some time ago, so that the next look at them is not far.
DateTime LongAgo() {
    return ZibUnbiasedTime::UtcNow() -
           TimeSpan::FromSeconds(ZibasTournamentManager::DEFAULT_REFRESH_SECONDS) + FIRST_WAIT;
}

template <class Request>
Request MakeRequest(const std::optional<TourneyInfo>& tourney, const std::optional<TourneyScore>& score) {
    Request request;
    request.Skill = UnlockManager::MaxLevelUnlocked();
    if (tourney)
        request.TourneyId = tourney->TourneyId;
    if (score)
        request.LeagueId = score->LeagueId;
    if (!request.IsValid())
        ZibLog::Error(" Required parameters are missing in request: " + ToRequestJson(request));
    return request;
}

} // namespace

EnumNames NamesOf(ZibasTournamentManager::Board) {
    return {{"League", 0}, {"Global", 1}};
}

void ZibasTournamentManager::Init() {
    SetUpdateConfig(UPDATE_REFRESH_SEC, true);
    tourney = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<TourneyInfo>>(PP_TOURNEY_INFO);
    score = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<TourneyScore>>(PP_TOURNEY_SCORE);
    waiting.Load();
    lastRefreshLeaderboard = LongAgo();
    reminders.KeepFor(*this);
    LevelNews::Kept.Add(this, &ZibasTournamentManager::NoteTime);
    LevelNews::Won(WinStep::MoreStars).Add(this, &ZibasTournamentManager::ReportTourneyScore);
    LevelNews::Won(WinStep::Saved).Add(this, &ZibasTournamentManager::TellStars);
    Zibas::IdentityChanged.Add(this, &ZibasTournamentManager::IdentityChanged);
    JoinTourneyTesters(*this);
}

// --- Whether there is one

bool ZibasTournamentManager::IsTourneyEnable() {
    return ENABLE_TOURNEY;
}

bool ZibasTournamentManager::GetIsTourneyUnlocked() {
    return App().obscuredStore->GetBool(TOURNEY_UNLOCK_KEY);
}

void ZibasTournamentManager::SetIsTourneyUnlocked() {
    App().obscuredStore->SetBool(TOURNEY_UNLOCK_KEY, true);
}

TimeSpan ZibasTournamentManager::GetOnGoingTourneyRemainingTime() {
    return HasInstance() && Instance()->tourney ? Instance()->tourney->EndDate - ZibUnbiasedTime::UtcNow()
                                                : TimeSpan();
}

int ZibasTournamentManager::GetOngoingTourneyLeagueRank() {
    return HasInstance() && Instance()->leagueLb ? Instance()->leagueLb->Rank : 0;
}

bool ZibasTournamentManager::IsRewardPending() {
    return HasInstance() && (Instance()->LeaguePrize || Instance()->GlobalPrize);
}

bool ZibasTournamentManager::IsClientEnded() const {
    if (!tourney)
        return false;
    if (isServerEnded) {
        ZibLog::Info("Tourney is ended on server");
        if (!ZibUnbiasedTime::IsNetworkTimeUpdated())
            return false;
    }
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return tourney->StartDate > now || tourney->EndDate < now;
}

/// Each start of the game tells so, too, and while the player changes there is nobody for a moment.
void ZibasTournamentManager::IdentityChanged() {
    const std::string owner = score ? score->PlayerId : leagueLb ? leagueLb->PlayerId : "";
    if (!owner.empty() && !Zibas::UserId().empty() && owner != Zibas::UserId())
        ClearAllData();
}

// --- The boards

void ZibasTournamentManager::ZibUpdate() {
    RefreshWhenDue();
    if (mustTellAgain && !isFetchingLeaderboard) // else the reply decides
        UploadTourneyScore();
}

void ZibasTournamentManager::RefreshWhenDue() {
    const bool isAnythingExpected = !tourney || (IsClientEnded() && !isServerEnded);
    RefreshLeaderboard(isAnythingExpected ? SOON : DEFAULT_REFRESH_SECONDS);
}

void ZibasTournamentManager::RefreshLeaderboard(double gapSeconds) {
    const double passed = (ZibUnbiasedTime::UtcNow() - lastRefreshLeaderboard).TotalSeconds();
    const bool isTooSoon = passed >= 0 && passed < gapSeconds; // the clock may have been set back
    if (!IsTourneyEnable() || !UnlockManager::IsTourneyUnlocked() || isAwardPopUpOpen ||
        !Zibas::IsInitialized() || isFetchingLeaderboard || isTooSoon)
        return ZibLog::Info("The tournament's boards aren't asked for now");
    const auto request = MakeRequest<GetLeaderboardRequest>(tourney, score);
    if (!request.IsValid())
        return;
    isFetchingLeaderboard = true;
    StartRoutine(CallService<GetLeaderboardResponse>(
        ZibasAPI::TOURNAMENT_API_GET_LB, request, [this, player = request.PlayerId](const auto& answer) {
            isFetchingLeaderboard = false;
            if (answer && player == Zibas::UserId() && !isAwardPopUpOpen)
                ApplyBoards(*answer);
        }));
}

void ZibasTournamentManager::ApplyBoards(GetLeaderboardResponse reply) {
    const bool wasHeld = tourney.has_value();
    if (!wasHeld && reply.TourneyInfo && !reply.TourneyInfo->TourneyId.empty())
        tourney = reply.TourneyInfo;
    IsInvalidScore();
    globalLb = std::move(reply.GlobalLb);
    leagueLb = std::move(reply.LeagueLb);
    isServerEnded = USE_TEST_DB() ? IsClientEnded() : reply.IsEnded;
    if (tourney && isServerEnded)
        FindPrizes();
    if (tourney && GetIsTourneyUnlocked())
        reminders.Schedule(*tourney);
    EndTourney();
    lastRefreshLeaderboard = ZibUnbiasedTime::UtcNow();
    CorrectLeagueBoard();
    if (wasHeld && !tourney)
        RefreshLeaderboard(0); // the next one has begun
    else if (mustTellAgain)
        UploadTourneyScore();
}

/// The board also knows those that were won on another device.
int ZibasTournamentManager::GetStarOfPlayer() const {
    int stars = score ? score->Score : 0;
    if (leagueLb)
        for (const TourneyLeaderboardItem& row : leagueLb->Table)
            if (row.IsMe())
                stars = std::max(stars, row.Score);
    return stars;
}

/// The player's newest stars count at once, and in a tie the player stands above.
void ZibasTournamentManager::CorrectLeagueBoard() {
    if (isServerEnded)
        return;
    IsMyScoreOldOnLeaderboard = false;
    if (!IsLeagueLbValid())
        return OnLeaderboardRefresh(); // those of an ended tournament must go
    std::vector<TourneyLeaderboardItem>& table = leagueLb->Table;
    auto mine = std::ranges::find_if(table, &TourneyLeaderboardItem::IsMe);
    if (mine != table.end() && score && mine->Score < score->Score) {
        *mine = *score;
        ZibLog::Warn("Using my local score");
        IsMyScoreOldOnLeaderboard = true;
    }
    for (; mine != table.end() && mine != table.begin() && mine->Score >= std::prev(mine)->Score; --mine)
        std::swap(*mine, *std::prev(mine));
    leagueLb->Rank = mine == table.end() ? 0 : int(mine - table.begin()) + 1;
    OnLeaderboardRefresh();
}

bool ZibasTournamentManager::IsInvalidScore() const {
    const bool isOfAnother = tourney && score && !tourney->TourneyId.empty() && !score->TourneyId.empty() &&
                             tourney->TourneyId != score->TourneyId;
    if (isOfAnother)
        ZibLog::Error("The score of " + score->TourneyId + " doesn't belong to " + tourney->TourneyId);
    return isOfAnother;
}

// --- The player's stars

/// A level belongs to the tournament that ran when its last bubble was gone, also when it is saved after a
/// kill.
void ZibasTournamentManager::NoteTime(const LevelPlay&, WonLevel& won) {
    won.brought[WON_AT] = int(ZibUnbiasedTime::UtcNow().ToUnix() / 60);
}

void ZibasTournamentManager::ReportTourneyScore(const WonLevel& won) {
    const int minute = won.Brought(WON_AT), stars = LevelPlayerPrefs::GetStar(won.level) + won.newStars;
    const std::string level = std::to_string(won.level);
    if (score && !IsClientEnded() && score->CustomScore.GetValue(level, 0) >= stars)
        return ZibLog::Info("ReportTourneyScore: Rejecting Score to upload for [" + level +
                            "] as ClientScore: " + std::to_string(stars) +
                            " <= ServerScore: " + std::to_string(score->CustomScore.GetValue(level, 0)));
    constexpr int FOR_TESTERS = 5;
    waiting.Add(level, USE_TEST_DB() ? FOR_TESTERS * stars : stars,
                minute > 0 ? DateTime::FromUnix(60.0 * minute) : ZibUnbiasedTime::UtcNow());
}

bool ZibasTournamentManager::CanUpload() {
    if (!IsTourneyEnable() || !UnlockManager::IsTourneyUnlocked())
        return ZibLog::Info(" UploadTourneyScore rejected as tourney is locked"), false;
    if (IsClientEnded() || IsInvalidScore()) {
        ZibLog::Info("Rejecting UploadTourneyScore: As that tournament is over");
        return RefreshWhenDue(), false;
    }
    if (isUploadingScore)
        ZibLog::Info("Rejecting UploadTourneyScore: Score uploading is already in progress");
    return !isUploadingScore && Zibas::IsInitialized();
}

void ZibasTournamentManager::UploadTourneyScore() {
    if (waiting.IsEmpty())
        return;
    mustTellAgain = true;
    const CustomScore stars = CanUpload() ? waiting.Of(tourney) : CustomScore();
    if (!stars.HasScore())
        return;
    auto request = MakeRequest<SaveTourneyScoreRequest>(tourney, score);
    if (!request.IsValid())
        return;
    request.CustomScore = stars;
    request.PlayerData = PlayerData::GetMyPlayerData();
    if (tourney) // so that its prize is asked for, also when the reply is lost
        ZibJsonConvert::SerializeObscuredPrefs(PP_TOURNEY_INFO, *tourney);
    isUploadingScore = true;
    mustTellAgain = false;
    StartRoutine(CallService<SaveTourneyScoreResponse>(ZibasAPI::TOURNAMENT_API_SAVE_SCORE, request,
                                                       [this, player = request.PlayerId](const auto& answer) {
                                                           isUploadingScore = false;
                                                           if (!answer.reply || player != Zibas::UserId())
                                                               mustTellAgain = true;
                                                           else
                                                               ApplyScore(*answer);
                                                       }));
}

void ZibasTournamentManager::ApplyScore(const SaveTourneyScoreResponse& reply) {
    if (!reply.IsSuccess() || !reply.Score) {
        mustTellAgain = true;
        const std::string problem =
            "Error in saveScoreResponse [" + std::to_string(reply.Status) + " ]: " + reply.ErrorMessage;
        if (reply.Status != SaveTourneyScoreResponse::TOURNEY_IS_OVER)
            return ZibLog::Error(problem);
        ZibLog::Warn(problem);
        return RefreshLeaderboard(SOON);
    }
    if (!tourney)
        tourney = reply.TourneyInfo;
    score = reply.Score;
    App().obscuredStore->Together([this] {
        if (tourney)
            ZibJsonConvert::SerializeObscuredPrefs(PP_TOURNEY_INFO, *tourney);
        ZibJsonConvert::SerializeObscuredPrefs(PP_TOURNEY_SCORE, *score);
        waiting.Drop(score->CustomScore);
        if (tourney)
            waiting.DropBefore(tourney->StartDate);
    });
    CorrectLeagueBoard();
    if (mustTellAgain) // more was won in the meantime
        UploadTourneyScore();
}

void ZibasTournamentManager::WinTestLevels(int count) {
    constexpr int FIRST = 10'001;
    if (!waiting.IsEmpty())
        return;
    for (int end = testLevels + count; testLevels < end; ++testLevels)
        waiting.Add(std::to_string(FIRST + testLevels), STARS_OF_LEVEL, ZibUnbiasedTime::UtcNow());
    UploadTourneyScore();
}

// --- The end

/// One of them may have been paid before the game ended, and both before a clock was put back.
void ZibasTournamentManager::FindPrizes() {
    const std::string paid = App().obscuredStore->GetText(PP_PAID_PRIZE);
    const auto isPaid = [&](Board board) {
        return paid == NameOf(board) + " " + tourney->TourneyId || paid == ALL_PAID + tourney->TourneyId;
    };
    LeaguePrize = leagueLb && !isPaid(Board::League)
                      ? TournamentRewards::Instance().GetLeaguePrize(leagueLb->Rank)
                      : std::nullopt;
    GlobalPrize = globalLb && !isPaid(Board::Global)
                      ? TournamentRewards::Instance().GetGlobalPrize(globalLb->Rank)
                      : std::nullopt;
    if (IsRewardPending())
        OnPrizeAvailable();
}

void ZibasTournamentManager::Pay(const std::vector<Board>& boards, std::vector<GiftReward>& gifts) {
    App().obscuredStore->Together([&] {
        PendingGifts::Keep(gifts);
        for (const Board board : boards) {
            (board == Board::League ? LeaguePrize : GlobalPrize).reset();
            App().obscuredStore->SetText(PP_PAID_PRIZE, NameOf(board) + " " + tourney->TourneyId);
        }
        if (!IsRewardPending()) {
            App().obscuredStore->SetText(PP_PAID_PRIZE, ALL_PAID + tourney->TourneyId);
            OnPrizeAwarded();
        }
    });
}

void ZibasTournamentManager::OnPrizeAwarded() {
    if (tourney && leagueLb && globalLb)
        SendTourneyResult(tourney->TourneyId, GetStarOfPlayer(), leagueLb->LeagueId, leagueLb->Rank,
                          globalLb->Rank);
    EndTourney();
}

void ZibasTournamentManager::OnAwardPopUpClosed() {
    isAwardPopUpOpen = false;
    RefreshLeaderboard(SOON);
}

void ZibasTournamentManager::EndTourney() {
    if (tourney && (!isServerEnded || IsRewardPending()))
        return;
    ZibLog::Info(">>>Clearing the existing tournament on client and now will fetch new");
    // Stars that were won since then count for the next one, as long as it runs.
    waiting.DropBefore(std::max(tourney ? tourney->EndDate : DateTime(), ZibUnbiasedTime::UtcNow() - WEEK));
    ForgetTourney();
}

void ZibasTournamentManager::ForgetTourney() {
    App().obscuredStore->Together([] {
        for (const char* key : {PP_TOURNEY_INFO, PP_TOURNEY_SCORE})
            App().obscuredStore->DeleteKey(key);
    });
    tourney.reset();
    score.reset();
    globalLb.reset();
    leagueLb.reset();
    LeaguePrize.reset();
    GlobalPrize.reset();
    isServerEnded = IsMyScoreOldOnLeaderboard = false;
    lastRefreshLeaderboard = LongAgo();
}

void ZibasTournamentManager::ClearAllData() {
    waiting.DropBefore(DateTime{DateTime::MAX_TICKS});
    App().obscuredStore->DeleteKey(PP_PAID_PRIZE);
    ForgetTourney();
}

} // namespace orbrush
