#include "service/wire/json.h"

#include <stdexcept>

namespace orbrush::service {

namespace {

template <class Tree> std::string Written(const Tree& json) {
    return json.dump(-1, ' ', false, Tree::error_handler_t::replace);
}

/// By the brackets outside texts. Whether they match, the parser finds out.
bool NestsTooDeeply(std::string_view json) {
    constexpr int DEEPEST = 20;
    int depth = 0;
    bool isInText = false;
    for (size_t i = 0; i < json.size(); ++i) {
        const char sign = json[i];
        if (sign == '"')
            isInText = !isInText;
        else if (isInText)
            i += sign == '\\';
        else if (sign == ']' || sign == '}')
            --depth;
        else if ((sign == '[' || sign == '{') && ++depth > DEEPEST)
            return true;
    }
    return false;
}

} // namespace

Json Parse(std::string_view text) {
    return Json::parse(text);
}

/// The library could ask at each step how deep it may go, but then it searches a list again for each record
/// that ends in it.
Json ParseRequest(std::string_view text) {
    if (NestsTooDeeply(text))
        throw std::length_error("nested too deeply");
    return Json::parse(text);
}

std::string Write(const Json& json) {
    return Written(json);
}

std::string Write(const Reply& reply) {
    return Written(reply);
}

} // namespace orbrush::service
