#include "game/start/saves_notice.h"

#include "engine/store/obscured_store.h"
#include "game/start/loader.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

std::optional<rowIds> TextOf(StoreState state) {
    switch (state) {
    case StoreState::Saving:
        return std::nullopt;
    case StoreState::DiskFull:
        return rowIds::ID_SAVES_DISK_FULL;
    case StoreState::CannotWrite:
        return rowIds::ID_SAVES_CANNOT_WRITE;
    case StoreState::ReadOnly:
        return rowIds::ID_SAVES_READ_ONLY;
    case StoreState::Unavailable:
        return rowIds::ID_SAVES_UNAVAILABLE;
    case StoreState::NoRoom:
        return rowIds::ID_SAVES_NO_ROOM;
    case StoreState::NoPlace:
        return rowIds::ID_SAVES_NO_PLACE;
    case StoreState::Newer:
        return rowIds::ID_SAVES_NEWER;
    case StoreState::InUse:
        return rowIds::ID_SAVES_IN_USE;
    }
    return std::nullopt;
}

std::optional<rowIds> TextOf(StoreRepair repair) {
    switch (repair) {
    case StoreRepair::None:
        return std::nullopt;
    case StoreRepair::Mended:
        return rowIds::ID_SAVES_MENDED;
    case StoreRepair::Restored:
        return rowIds::ID_SAVES_RESTORED;
    case StoreRepair::Locked:
        return rowIds::ID_SAVES_LOCKED;
    case StoreRepair::Returned:
        return rowIds::ID_SAVES_RETURNED;
    case StoreRepair::Lost:
        return rowIds::ID_SAVES_LOST;
    }
    return std::nullopt;
}

bool Holds(const std::vector<rowIds>& texts, rowIds text) {
    return std::find(texts.begin(), texts.end(), text) != texts.end();
}

} // namespace

/// The plain store has only settings: what happens to it alone must not make the player fear for progress.
std::vector<rowIds> SavesNotice::Problems() {
    const PreferenceStore &progress = *App().obscuredStore, &settings = *App().plainStore;
    std::vector<rowIds> texts;
    const auto add = [&](std::optional<rowIds> text) {
        if (text)
            texts.push_back(*text);
    };
    add(TextOf(progress.State()));
    add(TextOf(progress.Repair()));
    if (!texts.empty())
        return texts;
    if (settings.State() == StoreState::DiskFull || settings.State() == StoreState::NoRoom)
        add(TextOf(settings.State()));
    else if (settings.State() != StoreState::Saving)
        add(rowIds::ID_SETTINGS_NOT_SAVED);
    if (settings.Repair() != StoreRepair::None)
        add(rowIds::ID_SETTINGS_MENDED);
    return texts;
}

void SavesNotice::ZibUpdate() {
    const std::vector<rowIds> problems = Problems();
    if (problems == told)
        return;
    std::string news;
    for (const rowIds problem : problems)
        if (!Holds(told, problem))
            news += (news.empty() ? "" : " ") + TextStrings::Get(problem);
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
