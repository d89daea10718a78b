/*
 * Gives the titles and messages of notifications in the current language. Those of bosses are
 * found by name in a small table, those of the bonus world have fixed rows.
 */
#include "game/spare/ui/text/spare_notices.h"

#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

// One entry per boss keeps its title and message together, so a new boss needs just a line here.
// Names are compared exactly, including case.
constexpr struct {
    std::string_view name;
    rowIds title, message;
} BOSSES[] = {{"BIG_BOSS", rowIds::ID_NOTIFICATION_TITLE_BOSS_YETI, rowIds::ID_NOTIFICATION_YETI_MSG},
              {"MINION_BOSS", rowIds::ID_NOTIFICATION_MINION, rowIds::ID_NOTIFICATION_MINION_MSG},
              {"MINI_BOSS", rowIds::ID_NOTIFICATION_TITLE_BOSS_WACKY, rowIds::ID_NOTIFICATION_MINI_MSG}};

} // namespace

std::string SpareNotices::GetBossNotificationTitle(std::string_view boss) {
    for (const auto& each : BOSSES)
        if (each.name == boss)
            return TextStrings::Get(each.title);
    // A name that isn't in the table gives an empty title, without an error.
    return "";
}

std::string SpareNotices::GetBossNotificationMsg(std::string_view boss) {
    for (const auto& each : BOSSES)
        if (each.name == boss)
            return TextStrings::Get(each.message);
    return "";
}

std::string SpareNotices::GetBonusWorldNotificationTitle() {
    return TextStrings::Get(rowIds::ID_BONUS_WORLD_TICKET_READY_TITLE);
}

std::string SpareNotices::GetBonusWorldNotificationMsg() {
    return TextStrings::Get(rowIds::ID_BONUS_WORLD_TICKET_MSG);
}

} // namespace orbrush
