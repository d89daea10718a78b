#pragma once

#include "service/common.h"
#include "service/log.h"
#include "service/wire/json.h"
#include "service/wire/turns.h"

#include <mutex>

namespace orbrush::service {

struct Operation;
struct Call;
struct Token;

/// What came by HTTP, and what goes back.
struct Question {
    std::string path, token, session, body;
    std::string machine;  // empty for this one
    std::string address;  // that was asked: "https://service.example:8443"
    std::string language; // of the game, as resources/texts/languages.txt has it: "ZH-TW"
    std::string actor;    // as whom a test calls, which needs no session; empty for everybody else
};
struct Answer {
    int httpStatus = 200;
    std::string body;
};

/// Answers one call after the other, each wholly or not at all, from any thread.
class Service {
public:
    explicit Service(const Options& options) : log(options.data + "/service.log"), common(options) {}

    Answer Handle(const Question& question);
    /// Throws HttpRefusal unless the token is sound. For what only tests may do.
    void CheckToken(const std::string& token) const;
    /// Now and then, from any thread. A service that many share also keeps a copy of each night, for a week.
    void Tidy() const;
    /// When no more calls come.
    void End();
    const Options& HowStarted() const { return common.options; }

private:
    Token Open(const std::string& token) const;
    std::string Run(const Question& question, LogLine& line);
    void LetIn(Call& call, const Token& token, const Operation& operation);
    Reply Run(Call& call, const Token& token, const Operation& operation, LogLine& line);
    Reply TakeTurn(Call& call, const Token& token, const Operation& operation, LogLine& line);
    void CheckCaller(Call& call, const Token& token, const Operation& operation);

    CallLog log;
    Turns turns;
    std::mutex mutex; // guards what follows, but for how the service was started and its key
    Common common;
};

} // namespace orbrush::service
