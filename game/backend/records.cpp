#include "game/backend/records.h"

#include "engine/json/outside.h"
#include "game/backend/zibas.h"
#include "game/core/log.h"

namespace orbrush {

APIRequest::APIRequest() : GameId(Zibas::GameId()), PlayerId(Zibas::FireAuthId()) {}

void APIRequest::Describe(Members& m) {
    m.Add("GameId", &APIRequest::GameId);
    m.Add("PlayerId", &APIRequest::PlayerId);
}

void ResponseObject::Describe(Members& m) {
    m.Add("Status", &ResponseObject::Status);
    m.Add("ErrorMessage", &ResponseObject::ErrorMessage);
    m.Computed("IsSuccess", &ResponseObject::IsSuccess);
}

bool ReadReply(std::string_view json, const Type& type, void* reply, bool passOver) {
    try {
        const Json tree = ParseOutsideJson(json);
        if (tree.IsNull())
            return false;
        ReadJson(tree, type, reply, passOver ? PassOver::Unreadable : PassOver::Nothing);
        return true;
    } catch (const std::exception& error) {
        ZibLog::Error(std::string("A reply can't be read: ") + error.what());
        return false;
    }
}

} // namespace orbrush
