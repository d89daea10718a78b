#include "game/achievements/map_achievement_manager.h"

#include "engine/base/text.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/map/room/level_marks.h"
#include "game/map/show_ad_popup.h"
#include "game/progress/global_data.h"

#include <algorithm>
#include <charconv>

namespace orbrush {
namespace {

constexpr const char* PP_BOX_DUE = "ZibMapAchievementManager.BoxDue";
constexpr int VALUES = 7; // in a line

/// Empty pieces are dropped.
std::vector<std::string> Pieces(const std::string& text, const char* at) {
    std::vector<std::string> pieces;
    for (size_t begin = 0; (begin = text.find_first_not_of(at, begin)) != std::string::npos;) {
        const size_t end = std::min(text.find_first_of(at, begin), text.size());
        pieces.push_back(text.substr(begin, end - begin));
        begin = end;
    }
    return pieces;
}

bool Read(const std::string& text, int& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

} // namespace

void ZibMapAchievementManager::Init() {
    ReadAchievementsFromFile();
    LevelNews::Won(WinStep::Newest).Add(this, &ZibMapAchievementManager::LevelWon);
    ShowAdPopup::ExpectBox([] { return BoxDue() != 0; });
    LevelMarks::Join({.place = MarkPlace::Right,
                      .isOn = [](int level) { return Instance()->IsAchievementLevel(level); },
                      .mark = "achievements/Box"});
}

void ZibMapAchievementManager::ReadAchievementsFromFile() {
    const std::string path = App().options.resources + "/" + FILE_NAME + ".csv";
    const std::optional<std::string> text = ReadFile(path);
    if (!text)
        return ZibLog::Error("Can't read " + path);
    ReadAchievements(*text);
}

void ZibMapAchievementManager::ReadAchievements(const std::string& text) {
    const std::vector<std::string> lines = Pieces(text, "\r\n");
    ZibLog::Info("Game has " + std::to_string(lines.size()) + " map achievements ");
    achievements.clear();
    for (size_t i = 1; i < lines.size(); ++i) // after the header
        if (std::optional<ZibMapAchievement> achievement = ParseLine(lines[i]))
            achievements.push_back(std::move(*achievement));
}

std::optional<ZibMapAchievement> ZibMapAchievementManager::ParseLine(const std::string& line) {
    const std::vector<std::string> values = Pieces(line, ", ");
    ZibMapAchievement row;
    if (values.size() == VALUES && Read(values[0], row.Level) && Read(values[4], row.RewardGems[0]) &&
        Read(values[5], row.RewardGems[1]) && Read(values[6], row.RewardGems[2])) {
        row.LockedAnim = values[1];
        row.OpeningAnim = values[2];
        row.UnlockedAnim = values[3];
        return row;
    }
    ZibLog::Error(std::string(FILE_NAME) +
                  ": a box needs a level, three animations and three amounts: " + line);
    return {};
}

const ZibMapAchievement* ZibMapAchievementManager::GetAchievement(int level) const {
    const auto found = std::ranges::find(achievements, level, &ZibMapAchievement::Level);
    return found == achievements.end() ? nullptr : &*found;
}

bool ZibMapAchievementManager::IsAchievementLevel(int level) const {
    return level >= 1 && level <= GlobalData::MAX_LEVEL && GetAchievement(level);
}

/// Kept with the win, so that a kill before the map opens takes no box away.
void ZibMapAchievementManager::LevelWon(const WonLevel& won) {
    if (IsAchievementLevel(won.level))
        App().obscuredStore->SetInt(PP_BOX_DUE, won.level);
}

int ZibMapAchievementManager::BoxDue() {
    return App().obscuredStore->GetInt(PP_BOX_DUE);
}

void ZibMapAchievementManager::BoxOpened() {
    App().obscuredStore->DeleteKey(PP_BOX_DUE);
}

} // namespace orbrush
