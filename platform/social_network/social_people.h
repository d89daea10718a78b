#pragma once

#include "engine/base/date_time.h"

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

/// The friends of whoever signs in: resources/settings/social_people.json. Some play, too, and get on from
/// day to day; the others can be invited.
class SocialPeople {
public:
    SocialPeople();
    std::vector<SocialUser> Players(DateTime knownSince, DateTime now) const;
    std::vector<SocialUser> Others() const;

private:
    struct Person {
        std::string firstName, lastName;
        int face = 0;
        int level = 0;        // at which the player meets them
        float levelsADay = 0; // from then on
        static void Describe(Members& members);
    };
    struct File {
        std::vector<Person> players, others;
        static void Describe(Members& members);
    };
    static SocialUser UserFrom(const Person& person, const std::string& id);

    File people;
};

} // namespace orbrush
