#include "game/cloud_save/score_saver.h"

#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/cloud_save/cloud_scores.h"
#include "game/cloud_save/score_loader.h"
#include "game/cloud_save/score_records.h"
#include "game/cloud_save/shared_name.h"
#include "game/cloud_save/user_data_manager.h"
#include "game/core/log.h"
#include "game/core/store/setting.h"
#include "game/economy/unlock_manager.h"
#include "game/level/level_news.h"
#include "game/progress/level_player_prefs.h"
#include "game/season_pass/pass_manager.h"

namespace orbrush {
namespace {

using LevelScores = ZibasScoreManager::LevelScores;

/// None when the service has the same, or better.
std::optional<ZibasScore> NewsOf(int level, const LevelScores& known) {
    const auto found = known.find(level);
    const ZibasScoreManager::ScoreTuple best =
        found == known.end() ? ZibasScoreManager::ScoreTuple() : found->second;
    const int score = LevelPlayerPrefs::GetScore(level), pin = LevelPlayerPrefs::GetGoldPinStatus(level);
    if (score <= best.Score && pin <= best.GoldPinRushLevel)
        return std::nullopt;
    return ZibasScore{.LevelId = level, .GoldPinRushLevel = pin, .ScoreValue = score};
}

void NameArrived(const ZibasUserData& sent) {
    for (const std::optional<std::string>& name : {sent.Name, sent.MadeUpName})
        if (name)
            SharedName::Told(*name);
    if (sent.Name)
        ZibasScoreLoader::Instance()->ForgetOlderAnswer(); // it has the name before
}

} // namespace

void ZibasScoreSaver::Init() {
    Zibas::SaveRecords.Add(this, &ZibasScoreSaver::UploadNow);
    Zibas::IdentityChanged.Add(this, &Component::StopRoutines);
    LevelNews::Won(WinStep::Saved).Add(this, [this](const WonLevel&) { UploadNow(); });
    PassManager::OnRewardCollected.Add(this, &ZibasScoreSaver::UploadNow);
    ZibSetting::Instance()->OnAvtaarNameUpdate.Add(this, [this](const std::string& name) {
        if (SharedName::ChosenHere(name))
            UploadNow();
    });
}

void ZibasScoreSaver::UploadNow() {
    isWanted = true;
    if (!upload.IsRunning())
        upload = StartRoutine(UploadScore());
}

/// What is won while a call is under way goes with the next one. After a failure all of it waits.
Routine ZibasScoreSaver::UploadScore() {
    while (std::exchange(isWanted, false)) {
        if (!Zibas::IsAuthConnected())
            co_return;
        if (!ZibasScoreManager::HasScoreLoadedOnce()) {
            ZibLog::Warn("Scores were never downloaded: that comes first");
            Zibas::LoadRecords(true);
            co_return;
        }
        co_await Until(Zibas::IsConnected);
        co_await UploadAll();
    }
}

/// From the newest level down, in as many calls as it takes.
Routine ZibasScoreSaver::UploadAll() {
    const LevelScores known = ZibasScoreManager::KnownScores();
    std::optional<ZibasUserData> record = ZibasUserDataManager::GetUserDataToUpload();
    for (int level = UnlockManager::MaxLevelUnlocked(); level > 0;) {
        std::vector<ZibasScore> scores;
        for (; level > 0 && scores.size() < MAX_SCORES_TO_UPLOAD; --level) {
            if (level % LEVELS_IN_ONE_FRAME == 0)
                co_await NextFrame();
            if (const auto news = NewsOf(level, known))
                scores.push_back(*news);
        }
        SaveScoreRequest request;
        request.UserData = std::exchange(record, std::nullopt);
        if (!scores.empty())
            request.Scores = std::move(scores);
        if (!request.HasDataToSave())
            co_return;
        CallAnswer<SaveScoreResponse> answer;
        co_await CallService<SaveScoreResponse>(ZibasAPI::SAVE_SCORE_API, request,
                                                [&](const auto& came) { answer = came; });
        if (!answer)
            co_return ZibLog::Error("ScoreSaver failed to upload score.");
        if (request.UserData)
            NameArrived(*request.UserData);
        if (answer->Scores)
            ZibasScoreManager::Instance()->ScoreListLoaded(*answer->Scores);
        if (answer->HasNews)
            ZibasScoreLoader::Instance()->LoadNow(true);
    }
}

} // namespace orbrush
