#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// A text that names something in the resources, so that a template that names what isn't there is told so
/// with file and line:
///
///     static const ResourceName FIGURE("figure", [](const std::string& name) { return ...; });
///     members.Add("figure", &Skeleton::figure).type = &FIGURE;
class ResourceName final : public TextType {
public:
    using Exists = bool (*)(const std::string& name);
    ResourceName(const char* what, Exists exists) : what(what), exists(exists) {}

    bool Parse(void* value, std::string_view text, std::string& problem) const override {
        if (!TextType::Parse(value, text, problem))
            return false;
        if (text.empty() || exists(*static_cast<const std::string*>(value)))
            return true;
        problem = std::string("there is no ") + what + " \"" + std::string(text) + "\"";
        return false;
    }

private:
    const char* what;
    Exists exists;
};

} // namespace orbrush
