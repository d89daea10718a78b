#include "service/people/card.h"

#include "service/wire/public_text.h"

namespace orbrush::service {

Json CardOf(const Person& person) {
    Json card = {{"Name", person.name}, {"Country", person.country}};
    if (person.face > 0) // the game takes what is missing for 0
        card["AvtaarId"] = person.face;
    if (person.hasPass)
        card["IsSeasonPassPurchased"] = true;
    return card;
}

Json CleanCard(const Json& sent, Json before) {
    constexpr int64_t HIGHEST_FACE = 100'000;
    constexpr size_t LONGEST_COUNTRY = 7; // "Country" stands for none
    if (!sent.is_object())
        return before;
    // The game leaves out what is 0, so a card without a name is one with that face.
    if (const int64_t face = Call::Read(sent, "AvtaarId", int64_t(0)); face > 0 && face <= HIGHEST_FACE)
        before["AvtaarId"] = face;
    else if (!sent.contains("Name"))
        before.erase("AvtaarId");
    if (const std::string name = PublicName(Call::Read(sent, "Name", std::string())); !name.empty())
        before["Name"] = name;
    if (Call::Read(sent, "IsSeasonPassPurchased", false))
        before["IsSeasonPassPurchased"] = true; // nobody gives a pass back
    if (sent.contains("Country"))
        before["Country"] = PublicText(Call::Read(sent, "Country", std::string()), LONGEST_COUNTRY);
    return before;
}

void Rename(const Call& call, const std::string& name) {
    for (const char* sql : {"UPDATE entries SET Card = json_set(Card, '$.Name', ?) WHERE GameId = ? AND "
                            "UserId = ? AND Card <> ''",
                            "UPDATE members SET Card = json_set(Card, '$.Name', ?) WHERE GameId = ? AND "
                            "PlayerId = ? AND Card <> ''",
                            "UPDATE accounts SET Name = ? WHERE GameId = ? AND UserId = ?"})
        call.Run(sql, {name, call.gameId, call.account});
}

} // namespace orbrush::service
