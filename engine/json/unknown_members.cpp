/*
 * Walks a JSON tree and a type side by side and gathers the names that the records don't have.
 * They come in the order of the JSON, without a path, and repeated as often as they occur. Where
 * the JSON has another shape than the type, there is nothing to walk and nothing is reported.
 */
#include "engine/json/unknown_members.h"

#include "engine/reflect/type.h"

namespace orbrush {
namespace {

void Collect(const Json& json, const Type& type, std::vector<std::string>& unknown) {
    if (type.kind == Kind::Optional)
        Collect(json, static_cast<const OptionalType&>(type).Element(), unknown);
    else if (type.kind == Kind::List)
        for (const Json& element : json.list)
            Collect(element, static_cast<const ListType&>(type).Element(), unknown);
    else if (type.kind == Kind::Map)
        for (const JsonMember& each : json.members)
            Collect(each.value, static_cast<const MapType&>(type).Element(), unknown);
    else if (type.kind == Kind::Record)
        for (const JsonMember& each : json.members) {
            // Unlike MemberFor in reading, no second search ignores case, so a name that is read
            // only thanks to that counts as unknown. Nothing below an unknown name is looked at.
            const Member* member = static_cast<const RecordType&>(type).FindMember(each.name);
            if (member)
                Collect(each.value, *member->type, unknown);
            else
                unknown.push_back(each.name);
        }
}

} // namespace

std::vector<std::string> UnknownMembers(const Json& json, const Type& type) {
    std::vector<std::string> unknown;
    Collect(json, type, unknown);
    return unknown;
}

} // namespace orbrush
