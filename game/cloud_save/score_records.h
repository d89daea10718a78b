#pragma once

#include "game/backend/records.h"
#include "game/cloud_save/user_data.h"

#include <vector>

namespace orbrush {

/// A level as it travels to the makers' service and back.
struct ZibasScore {
    int64_t LevelId = 0;
    std::optional<std::string> UserId; // only comes back
    int GoldPinRushLevel = 0;          // -1 for none
    int64_t ScoreValue = 0;
    bool operator==(const ZibasScore&) const = default;
    static void Describe(Members& members);
};

struct LoadScoreRequest {
    std::string GameId, UserId;
    std::optional<std::string> OldUserId;
    bool GetUserData = true;
    LoadScoreRequest();
    static void Describe(Members& members);
};

struct LoadScoreResponse : SharedResponse<LoadScoreResponse> {
    std::optional<std::vector<ZibasScore>> Scores;
    std::optional<ZibasUserData> userData, oldUserData;
    static void Describe(Members& members);
};

struct SaveScoreRequest {
    std::string GameId, UserId;
    std::optional<std::vector<ZibasScore>> Scores; // none when there are none
    std::optional<ZibasUserData> UserData;
    SaveScoreRequest();
    bool HasDataToSave() const { return Scores || UserData; }
    static void Describe(Members& members);
};

struct SaveScoreResponse : APIResponse<SaveScoreResponse> {
    std::optional<std::vector<ZibasScore>> Scores; // as the service has them now
    bool HasNews = false;                          // another device has reached something
    static void Describe(Members& members);
};

} // namespace orbrush
