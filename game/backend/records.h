#pragma once

#include "engine/base/date_time.h"
#include "game/core/store/json_convert.h"

#include <optional>
#include <string>

/// What travels to the makers' service and back. A record of an operation stands on one of these and
/// describes its own members after the base's; a member that may be left out is a std::optional.
namespace orbrush {

struct APIRequest {
    std::string GameId, PlayerId;

    /// Fills both in.
    APIRequest();
    bool IsValid() const { return !GameId.empty() && !PlayerId.empty(); }
    static void Describe(Members& members);
};

template <class T> std::string ToRequestJson(const T& request) {
    return ZibJsonConvert::SerializeObjectIgnoreNull(request);
}
/// One that is written already.
inline std::string ToRequestJson(const std::string& json) {
    return json;
}

/// A reply and what the service thinks of the request. The game's own members stand in what derives from it.
struct ResponseObject {
    int Status = 0;
    std::string ErrorMessage;

    bool IsSuccess() const { return Status == 0 && ErrorMessage.empty(); }
    static void Describe(Members& members);
};

/// Sets the members that the text names. False, and logged, when it can't be read. With `passOver`, only what
/// this game doesn't know is left out: other devices may have a newer one.
bool ReadReply(std::string_view json, const Type& type, void* reply, bool passOver = false);

/// None when the text can't be read, or holds nothing.
template <class T> std::optional<T> FromReplyJson(std::string_view json, bool passOver = false) {
    T reply;
    return ReadReply(json, TypeOf<T>(), &reply, passOver) ? std::optional(std::move(reply)) : std::nullopt;
}

template <class T> struct APIResponse : ResponseObject {
    std::optional<DateTime> ServerTime;

    static std::optional<T> FromJson(std::string_view json) { return FromReplyJson<T>(json); }
    static void Describe(Members& m) {
        ResponseObject::Describe(m);
        m.Add("ServerTime", &APIResponse::ServerTime);
    }
};

/// With what other devices wrote, which may have a newer game: only what this one doesn't know is left out.
template <class T> struct SharedResponse : APIResponse<T> {
    static std::optional<T> FromJson(std::string_view json) { return FromReplyJson<T>(json, true); }
};

/// Joins the parts of a stored record's key.
constexpr const char* KEY_DELIMITER = "|||||";

} // namespace orbrush
