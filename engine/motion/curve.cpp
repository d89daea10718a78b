/*
 * Keeps a value or a colour over time, reads it from text and writes it back. A Curve without keys
 * is an ease, so the empty list is what decides in At and FormatText. Both At methods rely on the
 * order of times that the constructors make. The parsers build their result aside and assign it at
 * the end, so a text with a mistake leaves the old curve or gradient as it was.
 */
#include "engine/motion/curve.h"

#include "engine/base/parse.h"
#include "engine/base/text.h"
#include "engine/reflect/describe.h"

#include <algorithm>
#include <cctype>

namespace orbrush {
namespace {

bool ParseNumber(float& number, std::string_view text, std::string& problem) {
    return TypeOf<float>().Parse(&number, text, problem);
}
std::string FormatNumber(float number) {
    return TypeOf<float>().Format(&number);
}

/// As steep as the lines before and after, but flat where the value turns back, so that a curve never swings
/// beyond what was drawn.
float SlopeBetween(float before, float after) {
    // The harmonic mean, which stays near the gentler slope: 1 and 3 give 1.5. Asking for one sign
    // also keeps the divisor from being 0.
    return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

float SlopeOf(const Curve::Key& from, const Curve::Key& to) {
    const float time = to.time - from.time;
    return time <= 0 ? 0 : (to.value - from.value) / time;
}

/// Slopes for the keys that were written without; both ends are flat.
void Smooth(std::vector<Curve::Key>& keys, const std::vector<bool>& wanted) {
    // Neighbours count whether or not their own slopes were written. In 0:0 1:1 2:3 the middle key
    // lies between slopes 1 and 2 and gets 4/3.
    for (size_t i = 1; i + 1 < keys.size(); ++i)
        if (wanted[i])
            keys[i].slopeIn = keys[i].slopeOut =
                SlopeBetween(SlopeOf(keys[i - 1], keys[i]), SlopeOf(keys[i], keys[i + 1]));
}

template <class T> bool InOrder(const std::vector<T>& entries) {
    return std::is_sorted(entries.begin(), entries.end(), [](auto& a, auto& b) { return a.time < b.time; });
}

} // namespace

Curve::Curve(std::vector<Key> wanted) : keys(std::move(wanted)) {
    // Stable, because of two keys at one time the first ends the stretch before and the second
    // begins the one after; swapped, a step would go wrong.
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

void Curve::Close() {
    if (keys.size() < 3 || keys.front().value != keys.back().value)
        return;
    // The last stretch counts as the one before the first key. In 0:0 1:1 2:-1 3:0 both are 1
    // steep, so both ends get 1 in place of what they had.
    const float slope = SlopeBetween(SlopeOf(keys.end()[-2], keys.back()), SlopeOf(keys[0], keys[1]));
    keys.front().slopeOut = keys.back().slopeIn = slope;
}

float Curve::At(float time) const {
    if (keys.empty())
        return Apply(ease, time, overshoot);
    // Finds the first key later than time, so that below from.time <= time < to.time and length is
    // above 0. Of several keys at exactly this time the last one counts.
    auto after = std::upper_bound(keys.begin(), keys.end(), time,
                                  [](float t, const Key& key) { return t < key.time; });
    if (after == keys.begin())
        return keys.front().value;
    if (after == keys.end())
        return keys.back().value;
    const Key &from = after[-1], &to = *after;
    const float length = to.time - from.time, t = (time - from.time) / length, rest = 1 - t;
    if (to.ease)
        return Lerp(from.value, to.value, Apply(*to.ease, t));
    // A cubic Hermite line, which meets both values with their slopes. These are per unit of time
    // while t runs from 0 to 1, hence the factor length. From value 0 to 1 with flat ends, t =
    // 0.25 gives 0.0625 * 2.5 = 0.156.
    return from.value * (1 + 2 * t) * rest * rest + to.value * t * t * (3 - 2 * t) +
           length * t * rest * (from.slopeOut * rest - to.slopeIn * t);
}

bool ParseText(Curve& curve, std::string_view text, std::string& problem) {
    text = Trim(text);
    if (text.find(':') == text.npos) {
        Ease ease;
        float overshoot = 1;
        const size_t star = text.find('*');
        if (star != text.npos && !ParseNumber(overshoot, text.substr(star + 1), problem))
            return false;
        if (!TypeOf<Ease>().Parse(&ease, text.substr(0, star), problem)) {
            problem = "\"" + std::string(text) + "\" is neither an ease nor keys like 0:0 0.5:1.2 1:1";
            return false;
        }
        curve = Curve(ease, overshoot);
        return true;
    }
    std::vector<Curve::Key> keys;
    std::vector<bool> smooth;
    for (std::string_view part : Split(text, ' ')) {
        if (part.empty())
            continue;
        std::vector<std::string_view> numbers = Split(part, ':');
        if (numbers.size() < 2 || numbers.size() > 4) {
            problem = "\"" + std::string(part) + "\" should be time:value, or time:value:slope";
            return false;
        }
        Curve::Key key;
        if (!ParseNumber(key.time, numbers[0], problem) || !ParseNumber(key.value, numbers[1], problem))
            return false;
        // A letter tells an ease from a slope. The cast is needed because isalpha is undefined for
        // a negative char.
        if (numbers.size() == 3 && !numbers[2].empty() &&
            std::isalpha(static_cast<unsigned char>(numbers[2][0]))) {
            if (!TypeOf<Ease>().Parse(&key.ease.emplace(), numbers[2], problem))
                return false;
        } else if (numbers.size() > 2 && (!ParseNumber(key.slopeIn, numbers[2], problem) ||
                                          !ParseNumber(key.slopeOut, numbers.back(), problem))) {
            return false;
        }
        keys.push_back(key);
        // Only time:value asks for a slope; a key with an ease keeps 0, so a smooth stretch after
        // it starts flat.
        smooth.push_back(numbers.size() == 2);
    }
    if (!InOrder(keys)) {
        problem = "the keys should stand in the order of their times";
        return false;
    }
    // The flags go by index and the slopes by neighbours, so the keys must already be in their
    // final order here.
    Smooth(keys, smooth);
    curve = Curve(std::move(keys));
    return true;
}

std::string FormatText(const Curve& curve) {
    if (curve.keys.empty())
        return TypeOf<Ease>().Format(&curve.ease) +
               (curve.overshoot == 1 ? "" : "*" + FormatNumber(curve.overshoot));
    std::string text;
    // Slopes are written even where Smooth made them, so that reading the text doesn't work them
    // out anew.
    for (const Curve::Key& key : curve.keys)
        text += (text.empty() ? "" : " ") + FormatNumber(key.time) + ":" + FormatNumber(key.value) + ":" +
                (key.ease ? TypeOf<Ease>().Format(&*key.ease)
                          : FormatNumber(key.slopeIn) + ":" + FormatNumber(key.slopeOut));
    return text;
}

// --- Gradient

Gradient::Gradient(std::vector<Stop> wanted) : stops(std::move(wanted)) {
    std::stable_sort(stops.begin(), stops.end(),
                     [](const Stop& a, const Stop& b) { return a.time < b.time; });
    // At and FormatText take the first stop without asking, so there has to be one.
    if (stops.empty())
        stops.push_back({});
}

Color Gradient::At(float time) const {
    if (time <= stops.front().time)
        return stops.front().color;
    // The stop before the first later one is not later than time, so the divisor is above 0. With
    // stops at 0, 0.7 and 1, time 0.85 lies halfway between the last two.
    for (size_t i = 1; i < stops.size(); ++i)
        if (time < stops[i].time)
            return Lerp(stops[i - 1].color, stops[i].color,
                        (time - stops[i - 1].time) / (stops[i].time - stops[i - 1].time));
    return stops.back().color;
}

bool ParseText(Gradient& gradient, std::string_view text, std::string& problem) {
    std::vector<Gradient::Stop> stops;
    for (std::string_view part : Split(Trim(text), ' ')) {
        if (part.empty())
            continue;
        Gradient::Stop stop;
        const size_t colon = part.find(':');
        if (colon != part.npos && !ParseNumber(stop.time, part.substr(0, colon), problem))
            return false;
        if (!ParseText(stop.color, part.substr(colon == part.npos ? 0 : colon + 1), problem))
            return false;
        stops.push_back(stop);
    }
    if (stops.empty() || !InOrder(stops)) {
        problem = "a gradient is a colour, or colours in the order of their times: 0:#FFCC00 1:#FF0000";
        return false;
    }
    gradient = Gradient(std::move(stops));
    return true;
}

std::string FormatText(const Gradient& gradient) {
    // A single colour holds for all times, so its time can be left out.
    if (gradient.Stops().size() == 1)
        return FormatText(gradient.Stops()[0].color);
    std::string text;
    for (const Gradient::Stop& stop : gradient.Stops())
        text += (text.empty() ? "" : " ") + FormatNumber(stop.time) + ":" + FormatText(stop.color);
    return text;
}

} // namespace orbrush
