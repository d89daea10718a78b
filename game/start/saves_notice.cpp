#include "game/start/saves_notice.h"

#include "game/core/store/preferences.h"
#include "game/start/loader.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {

void SavesNotice::ZibUpdate() {
    const std::vector<std::string> problems = ProblemsOfSaves();
    if (problems == told)
        return;
    std::string news;
    for (const std::string& problem : problems)
        if (std::find(told.begin(), told.end(), problem) == told.end())
            news += (news.empty() ? "" : " ") + problem;
    if (!news.empty()) {
        if (!ZibDialog::HasInstance() || App().world.Find<Loader>())
            return; // nobody could see it yet
        ZibDialog::Instance()->Show({.text = news,
                                     .title = TextStrings::Get(rowIds::ID_WARNING),
                                     .buttonsText = {TextStrings::Get(rowIds::ID_OK)}});
    }
    told = problems;
}

} // namespace orbrush
