#include "engine/json/outside.h"

#include <nlohmann/json.hpp>

namespace orbrush {
namespace {

/// Takes the library's finds one by one, so that nothing is built of what goes too deep.
class TreeBuilder : public nlohmann::json_sax<nlohmann::json> {
public:
    Json root;

    bool null() override {
        if (!open.empty() && open.back()->kind == Json::Kind::Object)
            open.back()->members.pop_back();
        else
            Place({});
        return true;
    }
    bool boolean(bool value) override {
        Place({.kind = Json::Kind::Bool, .boolean = value});
        return true;
    }
    bool number_integer(number_integer_t value) override {
        Place({.kind = Json::Kind::Integer, .integer = value, .number = double(value)});
        return true;
    }
    bool number_unsigned(number_unsigned_t value) override {
        return value > uint64_t(INT64_MAX) ? number_float(double(value), {}) : number_integer(int64_t(value));
    }
    bool number_float(number_float_t value, const string_t&) override {
        Place({.kind = Json::Kind::Number, .number = value});
        return true;
    }
    bool string(string_t& value) override {
        Place({.kind = Json::Kind::Text, .text = std::move(value)});
        return true;
    }
    bool binary(binary_t&) override { return false; }

    bool start_object(size_t) override { return Open(Json::Kind::Object); }
    bool start_array(size_t) override { return Open(Json::Kind::List); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& name) override {
        open.back()->members.push_back({std::move(name), {}});
        return true;
    }
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception& error) override {
        throw JsonError(error.what());
    }

private:
    static constexpr size_t DEEPEST = 20;

    Json& Place(Json value) {
        if (open.empty())
            return root = std::move(value);
        if (open.back()->kind == Json::Kind::List)
            return open.back()->list.emplace_back(std::move(value));
        return open.back()->members.back().value = std::move(value);
    }
    bool Open(Json::Kind kind) {
        if (open.size() == DEEPEST)
            throw JsonError("nested too deeply");
        open.push_back(&Place({.kind = kind})); // stays there: a list grows only when this has been closed
        return true;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    std::vector<Json*> open; // the innermost last
};

} // namespace

Json ParseOutsideJson(std::string_view text) {
    TreeBuilder builder;
    nlohmann::json::sax_parse(text, &builder);
    return std::move(builder.root);
}

} // namespace orbrush
