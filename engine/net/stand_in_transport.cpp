/*
 * Lets requests wait for a number of Collect calls and then answers them by a function.
 */
#include "engine/net/stand_in_transport.h"

namespace orbrush {

void StandInTransport::Cancel(int id) {
    std::erase_if(waiting, [id](const Waiting& request) { return request.id == id; });
}

std::vector<std::pair<int, HttpReply>> StandInTransport::Collect() {
    std::vector<std::pair<int, HttpReply>> replies;
    std::erase_if(waiting, [&](Waiting& request) {
        // With 3 frames, the third Collect answers; with 1 or less, the first.
        if (--request.framesLeft > 0)
            return false;
        HttpReply reply = answer(request.request);
        // An answer with status 0, such as a connection failure, keeps its own error.
        reply.CheckStatus();
        replies.emplace_back(request.id, std::move(reply));
        return true;
    });
    return replies;
}

} // namespace orbrush
