#include "service/options.h"

#include "engine/base/home.h"
#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "service/wire/json.h"

#include <cstdlib>
#include <stdexcept>

namespace orbrush::service {
namespace {

std::string GameId() {
    const std::string file = ProjectFolder() + "/resources/settings/ZibasAPISetting.json";
    const auto text = ReadFile(file);
    if (!text)
        throw std::runtime_error(file + " can't be read");
    return ToLower(Parse(*text).at("gameId"));
}

/// "0.0.0.0:8443", or "[::]:8443".
void ReadListen(Options& options, const std::string& text) {
    const size_t colon = text.rfind(':');
    options.host = text.substr(0, colon);
    if (options.host.starts_with('[') && options.host.ends_with(']'))
        options.host = options.host.substr(1, options.host.size() - 2);
    options.port = colon == text.npos ? 0 : std::atoi(text.c_str() + colon + 1);
    if (options.host.empty() || options.port < 1 || options.port > 65535)
        throw std::runtime_error("\"" + text + "\" is no ADDRESS:PORT");
}

void CheckShared(const Options& options) {
    if (options.certificate.empty() != options.privateKey.empty())
        throw std::runtime_error("--certificate and --private-key need each other");
    const bool isOnlyHere = options.host == "127.0.0.1" || options.host == "::1";
    if (options.IsShared() && options.certificate.empty() && !isOnlyHere)
        throw std::runtime_error("other machines may only call by https: --certificate is missing");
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
        else if (word == "--listen")
            ReadListen(options, value());
        else if (word == "--certificate")
            options.certificate = value();
        else if (word == "--private-key")
            options.privateKey = value();
        else if (word == "--behind-proxy")
            options.isBehindProxy = true;
        else if (word == "--mail")
            options.mail = value();
        else if (word == "--seed")
            options.seed = std::strtoull(value().c_str(), nullptr, 10);
        else if (word == "--tourney")
            options.tourneyMinutes = std::atoi(value().c_str());
        else if (word == "--test")
            options.isTest = true;
        else
            throw std::runtime_error("\"" + word + "\" is not understood");
    }
    CheckShared(options);
    return options;
}

} // namespace orbrush::service
