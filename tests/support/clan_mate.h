#pragma once

#include "tests/support/service_fixture.h"

namespace orbrush {

/// Somebody in a clan, without the game: only what goes over the wire.
class ClanMate : public ServicePlayer {
public:
    ClanMate(const TestService& service, std::string name, int level = 40)
        : ServicePlayer(service), name(std::move(name)), level(level) {}

    Answer Clan(const std::string& what, ServiceJson body = ServiceJson::object()) const {
        return Call("/ClansAPI/" + what, std::move(body));
    }
    /// Gives its id.
    std::string Create(const std::string& clan, const std::string& type = "Open", int minLevel = 20) const;
    Answer Join(const std::string& clan) const;
    ServiceJson Me(bool withChat = false) const;
    /// As the game reads them, but the oldest first.
    std::vector<ServiceJson> Chat() const;
    /// What was said, by all or by one.
    std::vector<std::string> Lines(const std::string& by = {}) const;

    Answer Write(const std::string& text, const std::string& readUntil = {}) const;
    Answer AskForHelp() const;
    Answer Help(const std::string& request) const;

    std::string name;
    int level;

private:
    Answer Send(const std::string& type, ServiceJson data, const std::string& readUntil) const;
};

/// Any call by anybody, also by people who don't exist.
ServicePlayer::Answer CallAs(const TestService& service, const std::string& player, const std::string& path,
                             const ServiceJson& body);
/// Moves what calls name as their time.
void PassTime(TestService& service, double hours);

} // namespace orbrush
