#include "game/tools/log_console.h"

#include "engine/base/log.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "engine/text/markup.h"
#include "engine/ui/scroll_view.h"
#include "game/core/log.h"

#include <utility>

namespace orbrush {

static const ComponentName<LogConsole> LOG_CONSOLE("LogConsole");

void LogConsole::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LogConsole, window, text, list);
    m.Operation("Open", &LogConsole::Open);
    m.Operation("Close", &LogConsole::Close);
}

/// From then on with all that a player's game doesn't note.
void LogConsole::Open() {
    ZibLog::SetLoggingLevel(ZibLog::INFO);
    window->SetActive(true);
}

void LogConsole::OnEnabled() {
    listener = AddLogListener([kept = lines](LogLevel level, const std::string& text, const std::string&) {
        constexpr const char* MARKS[] = {"", "Warning: ", "Error: "};
        const std::scoped_lock guard(kept->lock);
        kept->last.push_back(MARKS[int(level)] + ReadMarkup(text).text.substr(0, LONGEST_LINE));
        if (kept->last.size() > MOST_LINES)
            kept->last.pop_front();
        kept->hasNew = true;
    });
}

void LogConsole::OnDisabled() {
    RemoveLogListener(listener);
    Close();
}

void LogConsole::OnStep() {
    if (!window->IsActive())
        return;
    const std::scoped_lock guard(lines->lock);
    if (!std::exchange(lines->hasNew, false))
        return;
    std::string all;
    for (const std::string& line : lines->last)
        all += line + "\n";
    text->SetText(all);
    list->SetNormalizedPosition({0, 0});
}

} // namespace orbrush
