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

// Reading and writing are compiled once, in json.cpp: the library's parser takes a compiler seconds.

Json Parse(std::string_view text);
/// Refuses what nests deeper than any request does, before there is a tree of it.
Json ParseRequest(std::string_view text);

/// A text that isn't UTF-8 can't come in by a request, but must never keep a reply from going out.
std::string Write(const Json& json);
std::string Write(const Reply& reply);

} // namespace orbrush::service
