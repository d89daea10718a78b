#include "service/wire/json.h"

#include <stdexcept>

namespace orbrush::service {

namespace {

template <class Tree> std::string Written(const Tree& json) {
    return json.dump(-1, ' ', false, Tree::error_handler_t::replace);
}

} // namespace

Json Parse(std::string_view text) {
    return Json::parse(text);
}

Json ParseRequest(std::string_view text) {
    constexpr int DEEPEST = 20;
    return Json::parse(text, [](int depth, Json::parse_event_t, Json&) {
        if (depth > DEEPEST)
            throw std::length_error("nested too deeply");
        return true;
    });
}

std::string Write(const Json& json) {
    return Written(json);
}

std::string Write(const Reply& reply) {
    return Written(reply);
}

} // namespace orbrush::service
