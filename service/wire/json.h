#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

namespace orbrush::service {

using Json = nlohmann::json; // what came, and what is kept

/// With room from the start: the library copies all that a record holds whenever it has to grow.
template <class Key, class Value, class Less, class Allocator>
struct RoomyRecord : nlohmann::ordered_map<Key, Value, Less, Allocator> {
    RoomyRecord() { this->reserve(8); }
    template <class Iterator>
    RoomyRecord(Iterator first, Iterator last)
        : nlohmann::ordered_map<Key, Value, Less, Allocator>(first, last) {}
};
using Reply = nlohmann::basic_json<RoomyRecord>; // in the order in which it was written

/// Refuses what nests deeper than any request does, before there is a tree of it.
inline Json ParseRequest(std::string_view text) {
    constexpr int DEEPEST = 20;
    return Json::parse(text, [](int depth, Json::parse_event_t, Json&) {
        if (depth > DEEPEST)
            throw std::length_error("nested too deeply");
        return true;
    });
}

/// A text that isn't UTF-8 can't come in by a request, but must never keep a reply from going out.
template <class Tree> std::string Write(const Tree& json) {
    return json.dump(-1, ' ', false, Tree::error_handler_t::replace);
}

} // namespace orbrush::service
