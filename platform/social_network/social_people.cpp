#include "platform/social_network/social_people.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/json/mapper.h"

namespace orbrush {

void SocialUser::Describe(Members& m) {
    m.Add("id", &SocialUser::Id);
    m.Add("name", &SocialUser::Name);
    m.Add("first_name", &SocialUser::FirstName);
    m.Add("last_name", &SocialUser::LastName);
    m.Add("email", &SocialUser::Email);
    m.Add("picture", &SocialUser::PictureUrl);
    m.Add("max_level", &SocialUser::MaxLevel);
}

void SocialUserList::Describe(Members& m) {
    m.Add("data", &SocialUserList::data);
}

void SocialPeople::Person::Describe(Members& m) {
    m.Add("firstName", &Person::firstName);
    m.Add("lastName", &Person::lastName);
    m.Add("face", &Person::face);
}

void SocialPeople::File::Describe(Members& m) {
    m.Add("others", &File::others);
}

SocialPeople::SocialPeople() {
    const std::string file = App().options.resources + "/settings/social_people.json";
    try {
        people = FromJsonText<File>(ReadFile(file).value_or("{}"));
    } catch (const std::exception& error) {
        LogError(file + ": " + error.what());
    }
}

SocialUser SocialPeople::UserFrom(const Person& person, const std::string& id) {
    return {.Id = id,
            .Name = person.firstName + " " + person.lastName,
            .FirstName = person.firstName,
            .LastName = person.lastName,
            .PictureUrl = "faces/" + std::to_string(person.face)};
}

std::vector<SocialUser> SocialPeople::Others() const {
    std::vector<SocialUser> users;
    for (const Person& person : people.others)
        users.push_back(UserFrom(person, "friend-" + std::to_string(users.size() + 1)));
    return users;
}

} // namespace orbrush
