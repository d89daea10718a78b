#include "tools/art/formula.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <stdexcept>
#include <vector>

namespace orbrush::art {

namespace {

bool IsNameLetter(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

double RandomNumber(double seed) {
    auto bits = static_cast<uint64_t>(std::llround(seed * 1000)) + 0x9e3779b97f4a7c15u;
    bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9u;
    bits = (bits ^ (bits >> 27)) * 0x94d049bb133111ebu;
    return static_cast<double>((bits ^ (bits >> 31)) >> 11) / 9007199254740992.0;
}

double Call(std::string_view function, const std::vector<double>& values) {
    constexpr double DEGREE = std::numbers::pi / 180;
    if (values.size() == 1) {
        if (function == "sin")
            return std::sin(values[0] * DEGREE);
        if (function == "cos")
            return std::cos(values[0] * DEGREE);
        if (function == "round")
            return std::round(values[0]);
        if (function == "random")
            return RandomNumber(values[0]);
    }
    if (values.size() == 2) {
        if (function == "min")
            return std::min(values[0], values[1]);
        if (function == "max")
            return std::max(values[0], values[1]);
    }
    throw std::invalid_argument("no function " + std::string(function) + " with " +
                                std::to_string(values.size()) + " values");
}

class Formula {
public:
    Formula(std::string_view text, const Names& names) : rest(text), names(names) {}

    double Value() {
        double value = Sum();
        if (Next() != 0)
            throw std::invalid_argument("can't read '" + std::string(rest) + "' in a formula");
        return value;
    }

private:
    char Next() {
        while (!rest.empty() && rest.front() == ' ')
            rest.remove_prefix(1);
        return rest.empty() ? 0 : rest.front();
    }

    bool Take(char sign) {
        if (Next() != sign)
            return false;
        rest.remove_prefix(1);
        return true;
    }

    double Sum() {
        double value = Product();
        for (;;) {
            if (Take('+'))
                value += Product();
            else if (Take('-'))
                value -= Product();
            else
                return value;
        }
    }

    double Product() {
        double value = Single();
        for (;;) {
            if (Take('*'))
                value *= Single();
            else if (Take('/'))
                value /= Single();
            else if (Take('%'))
                value = std::fmod(value, Single());
            else
                return value;
        }
    }

    double Single() {
        if (Take('-'))
            return -Single();
        if (Take('(')) {
            double value = Sum();
            Close();
            return value;
        }
        if (std::isalpha(static_cast<unsigned char>(Next())))
            return NameOrCall();
        return Number(rest);
    }

    double NameOrCall() {
        size_t length = 0;
        while (length < rest.size() && IsNameLetter(rest[length]))
            ++length;
        auto name = rest.substr(0, length);
        rest.remove_prefix(length);
        if (Take('(')) {
            std::vector<double> values{Sum()};
            while (Take(','))
                values.push_back(Sum());
            Close();
            return Call(name, values);
        }
        std::string text = names(name);
        std::string_view number = text;
        double value = Number(number);
        if (!number.empty())
            throw std::invalid_argument(std::string(name) + " is no number but '" + text + "'");
        return value;
    }

    void Close() {
        if (!Take(')'))
            throw std::invalid_argument("a bracket isn't closed in a formula");
    }

    static double Number(std::string_view& text) {
        double value = 0;
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        if (error != std::errc())
            throw std::invalid_argument("a number is missing before '" + std::string(text) + "'");
        text.remove_prefix(end - text.data());
        return value;
    }

    std::string_view rest;
    const Names& names;
};

} // namespace

std::string FillIn(std::string_view text, const Names& names) {
    std::string filled;
    for (;;) {
        auto open = text.find('{');
        filled += text.substr(0, open);
        if (open == text.npos)
            return filled;
        auto close = text.find('}', open);
        if (close == text.npos)
            throw std::invalid_argument("a { isn't closed");
        auto formula = text.substr(open + 1, close - open - 1);
        bool isName = !formula.empty() && std::isalpha(static_cast<unsigned char>(formula.front())) &&
                      std::all_of(formula.begin(), formula.end(), IsNameLetter);
        filled += isName ? names(formula) : NumberText(Formula(formula, names).Value());
        text.remove_prefix(close + 1);
    }
}

std::string NumberText(double value) {
    value = std::round(value * 1000) / 1000 + 0.0;
    char buffer[64];
    auto result = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed);
    return {buffer, result.ptr};
}

} // namespace orbrush::art
