#include "game/tools/windows/service_calls.h"

#include "engine/base/text.h"
#include "engine/json/outside.h"
#include "engine/object/component_type.h"
#include "game/backend/service_call.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/services/device_record.h"
#include "platform/accounts/code_answer.h"
#include "platform/accounts/letter_box.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ServiceCalls> SERVICE_CALLS("ServiceCalls");

constexpr const char* FILE_NAME = "/settings/ServiceCalls.json";
constexpr const char *CODE = "{code}", *DEVICE = "\"{device}\"";

std::string Replaced(std::string text, const std::string& what, const std::string& by) {
    if (const size_t at = text.find(what); at != text.npos)
        text.replace(at, what.size(), by);
    return text;
}

struct AnyResponse : APIResponse<AnyResponse> {};

/// Without what no log may have: an account's secret, and who owns a device.
std::string Discreet(const std::string& reply) {
    try {
        Json json = ParseOutsideJson(reply);
        std::erase_if(json.members, [](const JsonMember& member) {
            return member.name == "Secret" || member.name == "MyDevice";
        });
        return json.Write();
    } catch (const JsonError& error) {
        return error.what();
    }
}

} // namespace

void ServiceCalls::OnCreated() {
    try {
        for (const Json& each : Json::Parse(ReadFile(App().options.resources + FILE_NAME).value_or("")).list)
            samples.push_back({each["name"].text, each["path"].text, each["body"]});
    } catch (const JsonError& error) {
        ZibLog::Error(FILE_NAME + std::string(": ") + error.what());
    }
}

/// The list of calls is longer than a small window, so it comes last.
void ServiceCalls::Show() {
    Heading("Calls to the makers' service");
    Field(OtpByUser, hint, true);
    if (Button(IsRunning() ? "Stop" : "Send")) {
        if (IsRunning())
            running.Stop();
        else
            Start();
    }
    for (const std::string& reply : replies)
        Label(reply);
    NewRow();
    for (Sample& sample : samples)
        if (Choice(sample.name, sample.isWanted, true))
            sample.isWanted = !sample.isWanted;
}

void ServiceCalls::Start() {
    replies.clear();
    running = StartRoutine(Run());
}

Routine ServiceCalls::Run() {
    for (size_t i = 0; i < samples.size(); ++i) {
        if (!samples[i].isWanted)
            continue;
        if (samples[i].body["Otp"].text == CODE) {
            OtpByUser.clear();
            hint = "Code " + LetterBox::FindCode(samples[i].body["Username"].text);
            ZibLog::InfoBlue("Enter OTP::: ");
            co_await Until([this] { return OtpByUser.size() >= CODE_LENGTH; });
        }
        co_await CallService<AnyResponse>(samples[i].path, BodyOf(samples[i]), [&](const auto& answer) {
            Tell(samples[i].name, answer.arrived, answer.text);
        });
    }
}

std::string ServiceCalls::BodyOf(const Sample& sample) const {
    Json body = sample.body;
    Json game;
    game.kind = Json::Kind::Text;
    game.text = GAME;
    body.members.push_back({"GameId", game});
    RegisterDeviceRequest device;
    device.Initialize();
    return Replaced(Replaced(body.Write(), "\"" + std::string(CODE) + "\"", QuoteJson(OtpByUser)), DEVICE,
                    ToJsonText(device));
}

void ServiceCalls::Tell(const std::string& name, bool arrived, const std::string& text) {
    if (arrived)
        ZibLog::WarnGreen(replies.emplace_front("Success " + name + ": " + Discreet(text)));
    else
        ZibLog::WarnOrange(replies.emplace_front("False :" + name + ": " + text));
}

} // namespace orbrush
