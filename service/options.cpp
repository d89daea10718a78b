#include "service/options.h"

#include "engine/base/home.h"
#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "service/wire/json.h"

#include <stdexcept>

namespace orbrush::service {
namespace {

std::string GameId() {
    const std::string file = ProjectFolder() + "/resources/settings/ZibasAPISetting.json";
    const auto text = ReadFile(file);
    if (!text)
        throw std::runtime_error(file + " can't be read");
    return ToLower(Json::parse(*text).at("gameId"));
}

} // namespace

Options Options::Read(int count, char** words) {
    Options options{DataFolder() + "/orbrush/service", ConfigFolder() + "/orbrush", GameId()};
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto value = [&] {
            if (++i == count)
                throw std::runtime_error(word + " needs a value");
            return std::string(words[i]);
        };
        if (word == "--data")
            options.data = value();
        else if (word == "--secrets")
            options.secrets = value();
        else if (word == "--test")
            options.isTest = true;
        else
            throw std::runtime_error("\"" + word + "\" is not understood");
    }
    return options;
}

} // namespace orbrush::service
