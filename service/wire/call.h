#pragma once

#include "engine/base/date_time.h"
#include "service/common.h"
#include "service/wire/json.h"
#include "service/wire/refusal.h"

#include <functional>
#include <memory>

namespace orbrush::service {

struct MergedRecord;

/// One request whose sender is known.
struct Call {
    Common& common;
    std::string path;
    Json body;
    std::string gameId;  // of the rows that it sees, in small letters
    std::string session; // what SHA-256 makes of it; empty without one
    std::string account; // whose session it is; empty while nobody's
    std::string machine; // empty for this one
    std::string address; // by which the caller has found the service
    DateTime now;
    std::string language; // in which the caller plays: "ZH-TW"
    std::string device;   // as the game knows it, and nobody else does

    std::shared_ptr<const MergedRecord> merged; // once it is; see UserData::Save

    int64_t Now() const { return int64_t(now.ToUnix()); }
    /// The same done by somebody else, at another time.
    Call As(const std::string& player, int64_t time) const {
        return {common, path, {}, gameId, {}, player, {}, address, DateTime::FromUnix(double(time))};
    }
    std::vector<Database::Row> Run(const char* sql,
                                   std::initializer_list<Database::Value> values = {}) const {
        return common.database.Run(sql, values);
    }

    // A member that is missing reads as empty, one of another kind is refused.
    std::string Text(const char* name) const { return Read(body, name, std::string()); }
    int64_t Number(const char* name) const { return Read(body, name, int64_t(0)); }
    bool Flag(const char* name) const { return Read(body, name, false); }
    const Json& Record(const char* name) const { return Record(body, name); }

    static const Json& Record(const Json& record, const char* name) {
        static const Json nothing = Json::object();
        const auto found = record.find(name);
        return found != record.end() && found->is_object() ? *found : nothing;
    }
    template <class T> static T Read(const Json& record, const char* name, T value) {
        const auto found = record.find(name);
        if (found == record.end() || found->is_null())
            return value;
        if (found->type() != Json(value).type() &&
            !(std::is_same_v<T, int64_t> && found->is_number_unsigned()))
            throw Refusal(Why::Unsound, "a member has the wrong kind");
        return found->template get<T>();
    }
};

/// Long work that nobody else has to wait for. An operation throws it, which undoes all; then it is done
/// while others are served, and the operation begins anew.
struct Meanwhile {
    std::function<void(Call& call)> work;
};

} // namespace orbrush::service
