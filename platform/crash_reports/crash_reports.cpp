#include "platform/crash_reports/crash_reports.h"

#include "engine/app/application.h"
#include "engine/base/demangle.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "platform/crash_reports/crash_catcher.h"
#include "platform/crash_reports/discretion.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <unistd.h>
#include <vector>

namespace orbrush {
namespace {

constexpr const char* CRASH = "crash";
constexpr const char* ERROR = "error";
constexpr const char* UNFINISHED = ".raw";

/// "    at _ZN7orbrush11BubbleBoard6UpdateEv +0x1f" as a developer reads it.
std::string Readable(std::string_view line) {
    constexpr std::string_view AT = "    at ";
    const size_t end = line.rfind(" +0x");
    if (!line.starts_with(AT) || end == line.npos)
        return std::string(line);
    const std::string name(line.substr(AT.size(), end - AT.size()));
    return std::string(AT) + (name.starts_with("_Z") ? Demangle(name.c_str()) : name) +
           std::string(line.substr(end));
}

/// Of "error-0012-2026-05-04T10-00-00-4711.txt", 12.
int NumberOf(const std::filesystem::path& file) {
    const std::string name = file.filename();
    return std::atoi(name.c_str() + std::min(name.size(), name.find('-') + 1));
}

} // namespace

CrashReports::CrashReports() : folder(std::filesystem::path(App().options.saves) / FOLDER) {
    std::error_code ignored; // without a folder there are no reports, and the game goes on
    std::filesystem::create_directories(folder, ignored);
    FinishCrashes();
}

void CrashReports::CatchCrashes() {
    catchesCrashes = true;
    CrashCatcher::SetTrail(Trail());
    CrashCatcher::Begin(NewFile(CRASH, UNFINISHED));
}

// --- What accompanies a report

void CrashReports::AddLine(const std::string& line) {
    lines.push_back(Discreet(line, LONGEST_LINE));
    if (lines.size() > KEPT_LINES)
        lines.pop_front();
    if (catchesCrashes)
        CrashCatcher::SetTrail(Trail());
}

void CrashReports::SetKey(const std::string& key, const std::string& value) {
    std::string& kept = keys[key];
    if (std::string discreet = Discreet(value, LONGEST_TEXT); kept != discreet) {
        kept = std::move(discreet);
        if (catchesCrashes)
            CrashCatcher::SetTrail(Trail());
    }
}

std::string CrashReports::Trail() const {
    std::string text = "Keys:\n";
    for (const auto& [key, value] : keys)
        text += "    " + key + " = " + value + "\n";
    text += "What happened before, the newest first:\n";
    for (auto line = lines.rbegin(); line != lines.rend(); ++line)
        text += "    " + *line + "\n";
    return text;
}

// --- The files

std::filesystem::path CrashReports::NewFile(const std::string& kind, const std::string& ending) {
    const std::vector<std::filesystem::path> before = Files("");
    const int number = before.empty() ? 1 : NumberOf(before.back()) + 1;
    std::string time = FormatText(App().DeviceTime()).substr(0, 19); // "2026-05-04T10:00:00"
    std::replace(time.begin(), time.end(), ':', '-');
    char name[64];
    std::snprintf(name, sizeof name, "-%04d-%s-%d", number, time.c_str(), getpid());
    return folder / (kind + name + ending);
}

/// Doesn't wait for the disk: errors can come in every step.
void CrashReports::Report(const std::string& text, const std::string& stack) {
    if (!isCollecting)
        return;
    std::ofstream(NewFile(ERROR, ".txt")) << "Error: " << Discreet(text, LONGEST_TEXT) << "\n"
                                          << Trail() << "Stack:\n"
                                          << stack << "\n";
    DropOldest(ERROR);
}

/// What a dying process could only note down.
void CrashReports::FinishCrashes() {
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored)) {
        std::filesystem::path file = entry.path();
        const std::optional<std::string> text =
            file.extension() == UNFINISHED ? ReadFile(file) : std::nullopt;
        if (!text)
            continue;
        std::string finished;
        for (std::string_view line : Split(*text, '\n'))
            finished += Readable(line) + "\n";
        if (WriteWhole(std::filesystem::path(file).replace_extension(".txt"), finished, ignored))
            std::filesystem::remove(file, ignored);
    }
    DropOldest(CRASH);
}

/// In the order in which they were written, whatever the clock said then.
std::vector<std::filesystem::path> CrashReports::Files(const std::string& kind) const {
    std::error_code ignored;
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
        if (entry.path().filename().string().starts_with(kind))
            files.push_back(entry.path());
    std::ranges::sort(files, {}, NumberOf);
    return files;
}

void CrashReports::DropOldest(const std::string& kind) {
    std::error_code ignored;
    const std::vector<std::filesystem::path> files = Files(kind);
    for (size_t i = 0; i + KEPT_REPORTS < files.size(); ++i)
        std::filesystem::remove(files[i], ignored);
}

} // namespace orbrush
