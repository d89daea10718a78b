#pragma once

#include "engine/app/application.h"
#include "engine/json/mapper.h"
#include "engine/json/outside.h"
#include "platform/back_end/service_line.h"

#include <functional>
#include <string>
#include <utility>

namespace orbrush {

/// What every reply of the makers' service begins with.
struct ServiceAnswer {
    static constexpr int UNREACHABLE = -1;
    int Status = UNREACHABLE; // 0: it is done
    std::string ErrorMessage;

    bool Succeeded() const { return Status == 0 && ErrorMessage.empty(); }
    static void Describe(Members& m) {
        m.Add("Status", &ServiceAnswer::Status);
        m.Add("ErrorMessage", &ServiceAnswer::ErrorMessage);
    }
};

/// Asks the service and reads its reply; whatever can't be read counts as none. Replies hold secrets, so
/// nothing of them is logged.
template <class Answer, class Request>
void AskService(const std::string& path, const Request& request, std::function<void(const Answer&)> done) {
    App().Service<ServiceLine>().Post(
        path, ToJsonText(request), [done = std::move(done)](const HttpReply& reply) {
            Answer answer;
            if (reply.Succeeded())
                try {
                    ReadJson(ParseOutsideJson(reply.body), TypeOf<Answer>(), &answer);
                } catch (const std::exception&) {
                    answer = Answer();
                }
            done(answer);
        });
}

} // namespace orbrush
