#include "game/events/dice_roll/dice_roll_plan.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/core/log.h"

#include <map>
#include <sstream>

namespace orbrush {
namespace {

using StallKind = DiceRollStall::Kind;

constexpr const char* FILE_NAME = "settings/dice_roll_board.txt";
constexpr int SMALLEST = 7; // a throw of six must lead to another stall

template <class T> bool ReadName(std::istream& words, T& value) {
    std::string name, problem;
    return words >> name && TypeOf<T>().Parse(&value, name, problem);
}

bool ReadWhatItBrings(std::istream& words, DiceRollStall& stall) {
    static const std::map<std::string, StallKind> KINDS{{"nothing", StallKind::Nothing},
                                                        {"coins", StallKind::Coins},
                                                        {"booster", StallKind::Booster},
                                                        {"shots", StallKind::Shots},
                                                        {"jump", StallKind::Jump}};
    std::string name;
    words >> name;
    const auto kind = KINDS.find(name);
    if (kind == KINDS.end())
        return false;
    stall.kind = kind->second;
    switch (stall.kind) {
    case StallKind::Nothing:
        return true;
    case StallKind::Coins:
        return words >> stall.least >> stall.most && stall.least > 0 && stall.most >= stall.least;
    case StallKind::Booster:
        return ReadName(words, stall.booster);
    case StallKind::Shots:
        return words >> stall.most && stall.most > 0;
    case StallKind::Jump:
        return bool(words >> stall.target);
    }
    return false;
}

bool ReadStall(std::istream& words, DiceRollStall& stall) {
    std::string picture, rest;
    if (!(words >> stall.place.x >> stall.place.y >> picture) || !ReadName(words, stall.words) ||
        !ReadWhatItBrings(words, stall) || words >> rest)
        return false;
    stall.picture = "events/dice/" + picture;
    return true;
}

struct Board {
    DiceRollPlan plan;
    Board() {
        std::vector<std::string> faults;
        plan = DiceRollPlan::Read(ReadFile(App().options.resources + "/" + FILE_NAME).value_or(""), faults);
        for (const std::string& fault : faults)
            ZibLog::Error(fault);
    }
};

} // namespace

const DiceRollPlan& DiceRollPlan::Get() {
    return App().Service<Board>().plan;
}

DiceRollPlan DiceRollPlan::Read(const std::string& text, std::vector<std::string>& faults) {
    DiceRollPlan plan;
    std::vector<int> lines; // of the stalls
    const auto complain = [&](int line, const std::string& what) {
        faults.push_back(std::string(FILE_NAME) + ":" + std::to_string(line) + ": " + what);
    };
    int number = 0;
    for (const std::string_view line : Split(text, '\n')) {
        ++number;
        if (Trim(line).empty() || line.starts_with('#'))
            continue;
        std::istringstream words{std::string(line)};
        DiceRollStall stall;
        if (!ReadStall(words, stall)) {
            complain(number, "this is no stall: \"" + std::string(Trim(line)) + "\"");
            stall = {.place = stall.place, .picture = "events/dice/panel_empty"};
        }
        plan.stalls.push_back(stall);
        lines.push_back(number);
    }
    const int count = int(plan.stalls.size());
    if (count < SMALLEST)
        complain(number, "there are only " + std::to_string(count) + " stalls");
    plan.stalls.resize(size_t(std::max(count, SMALLEST)));

    const auto close = [&](int place, const std::string& fault) {
        complain(lines[size_t(place)], fault);
        plan.stalls[size_t(place)].kind = StallKind::Nothing;
    };
    for (int place = 0; place < count; ++place)
        if (const int target = plan[place].target; !plan.EndsAt(place) && (target < 0 || target >= count))
            close(place, "there is no place " + std::to_string(target));
    for (int place = 0; place < count; ++place)
        if (!plan.EndsAt(plan.FollowJumps(place).back()))
            close(place, "who lands here jumps for ever");
    return plan;
}

/// An endless chain is cut where it begins anew.
std::vector<int> DiceRollPlan::FollowJumps(int place) const {
    std::vector<int> landings{place};
    while (!EndsAt(landings.back()) && landings.size() <= stalls.size())
        landings.push_back((*this)[landings.back()].target);
    return landings;
}

std::vector<int> DiceRollPlan::Landings(int from, int value) const {
    return FollowJumps((from + value) % int(stalls.size()));
}

} // namespace orbrush
