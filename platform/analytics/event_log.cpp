#include "platform/analytics/event_log.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/json/json.h"

#include <filesystem>
#include <fstream>

namespace orbrush {
namespace {

constexpr size_t KEPT_EVENTS = 1000; // in memory

std::string ToJson(const AnalyticsEvent::Value& value) {
    if (const auto* text = std::get_if<std::string>(&value))
        return QuoteJson(*text);
    if (const auto* whole = std::get_if<int64_t>(&value))
        return std::to_string(*whole);
    return FormatJsonNumber(std::get<double>(value));
}

std::string ToLine(const AnalyticsEvent& event) {
    std::string parameters;
    for (const AnalyticsEvent::Parameter& each : event.parameters)
        parameters += (parameters.empty() ? "" : ",") + QuoteJson(each.name) + ":" + ToJson(each.value);
    return "{\"time\":" + QuoteJson(FormatText(event.happenedAt.value_or(App().DeviceTime()))) +
           ",\"event\":" + QuoteJson(event.name) + ",\"parameters\":{" + parameters + "}}\n";
}

} // namespace

EventLog::EventLog(const std::string& fileName) : file(App().options.saves + "/reports/" + fileName) {
    std::error_code ignored; // without the folder nothing is written, and the game goes on
    std::filesystem::create_directories(std::filesystem::path(file).parent_path(), ignored);
}

void EventLog::Log(AnalyticsEvent event) {
    const std::string line = ToLine(event);
    if (HasRoomFor(line.size()))
        std::ofstream(file, std::ios::app | std::ios::binary) << line;
    if (events.size() == KEPT_EVENTS)
        events.erase(events.begin(), events.begin() + KEPT_EVENTS / 2);
    events.push_back(std::move(event));
}

bool EventLog::HasRoomFor(size_t bytes) const {
    std::error_code isMissing;
    const uintmax_t size = std::filesystem::file_size(file, isMissing);
    return isMissing || size + bytes <= LONGEST_FILE || DropOlderHalf();
}

/// False on a full disk, or in a folder that can't be written.
bool EventLog::DropOlderHalf() const {
    const std::string text = ReadFile(file).value_or("");
    const size_t endOfLine = text.find('\n', text.size() / 2);
    std::error_code problem;
    return WriteWhole(file, endOfLine == text.npos ? "" : std::string_view(text).substr(endOfLine + 1),
                      problem);
}

} // namespace orbrush
