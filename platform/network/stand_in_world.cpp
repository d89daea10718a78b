#include "platform/network/stand_in_world.h"

#include "engine/app/application.h"
#include "engine/net/curl_transport.h"
#include "engine/net/stand_in_transport.h"

#include <chrono>
#include <cstdio>
#include <set>
#include <thread>

namespace orbrush {
namespace {

/// What is asked of programs on this machine goes there. The game takes no step meanwhile, so that each run
/// is the same; a slow program is one whose replies are held back.
class WorldAndMachine final : public HttpTransport {
public:
    explicit WorldAndMachine(StandInTransport::Answer answer) : world(std::move(answer)) {}

    void Start(int id, const HttpRequest& request) override {
        if (!request.url.starts_with("http://127.0.0.1:"))
            return world.Start(id, request);
        if (!machine)
            machine = std::make_unique<CurlTransport>();
        waiting.insert(id);
        machine->Start(id, request);
    }
    void Cancel(int id) override {
        std::erase_if(held, [id](const Held& each) { return each.reply.first == id; });
        waiting.erase(id) ? machine->Cancel(id) : world.Cancel(id);
    }
    std::vector<std::pair<int, HttpReply>> Collect() override {
        auto replies = world.Collect();
        const double now = App().clock.realTime;
        while (!waiting.empty()) {
            for (auto& reply : machine->Collect())
                if (waiting.erase(reply.first))
                    held.push_back({std::move(reply), now + App().Service<SlowMachine>().seconds});
            if (!waiting.empty())
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        std::erase_if(held, [&](Held& each) {
            const bool isDue = each.until <= now;
            if (isDue)
                replies.push_back(std::move(each.reply));
            return isDue;
        });
        return replies;
    }

private:
    struct Held {
        std::pair<int, HttpReply> reply;
        double until;
    };
    std::vector<Held> held;
    StandInTransport world;
    std::unique_ptr<CurlTransport> machine; // once there is something to ask
    std::set<int> waiting;
};

} // namespace

std::string FormatHttpDate(DateTime utc) {
    constexpr const char* DAYS[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    constexpr const char* MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    char text[64];
    std::snprintf(text, sizeof text, "%s, %02d %s %04d %02d:%02d:%02d GMT", DAYS[utc.DayOfWeek()], utc.Day(),
                  MONTHS[utc.Month() - 1], utc.Year(), utc.Hour(), utc.Minute(), utc.Second());
    return text;
}

std::unique_ptr<HttpTransport> MakeStandInWorld(std::function<DateTime()> now) {
    return std::make_unique<WorldAndMachine>([now](const HttpRequest& request) {
        return HttpReply{.status = request.method == "HEAD" ? 200 : 404,
                         .headers = {{"Date", FormatHttpDate(now())}}};
    });
}

} // namespace orbrush
