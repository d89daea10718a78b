#pragma once

#include <string>
#include <vector>

namespace orbrush {

class Members;

/// Somebody of the social network, by the names that its replies have for them.
struct SocialUser {
    std::string Id, Name, FirstName, LastName, Email;
    std::string PictureUrl; // in this stand-in a picture of the game's own
    int MaxLevel = 0;       // 0: has never played

    static void Describe(Members& members);
};

/// As replies have several.
struct SocialUserList {
    std::vector<SocialUser> data;
    static void Describe(Members& members);
};

/// The friends of whoever signs in who don't play yet: resources/settings/social_people.json. (Those who do
/// are known to the makers' service.)
class SocialPeople {
public:
    SocialPeople();
    std::vector<SocialUser> Others() const;

private:
    struct Person {
        std::string firstName, lastName;
        int face = 0;
        static void Describe(Members& members);
    };
    struct File {
        std::vector<Person> others;
        static void Describe(Members& members);
    };
    static SocialUser UserFrom(const Person& person, const std::string& id);

    File people;
};

} // namespace orbrush
