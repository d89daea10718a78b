#pragma once

#include "engine/net/http_transport.h"

#include <functional>

namespace orbrush {

/// Answers requests by a function instead of the network, always after the same number of frames, so that a
/// played game is the same every time.
class StandInTransport : public HttpTransport {
public:
    using Answer = std::function<HttpReply(const HttpRequest&)>;

    explicit StandInTransport(Answer answer, int frames = 3) : answer(std::move(answer)), frames(frames) {}

    void Start(int id, const HttpRequest& request) override { waiting.push_back({id, request, frames}); }
    void Cancel(int id) override;
    std::vector<std::pair<int, HttpReply>> Collect() override;

private:
    struct Waiting {
        int id;
        HttpRequest request;
        int framesLeft;
    };
    Answer answer;
    int frames;
    std::vector<Waiting> waiting;
};

} // namespace orbrush
