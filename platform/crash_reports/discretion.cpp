#include "platform/crash_reports/discretion.h"

#include "engine/base/text.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <iterator>
#include <pwd.h>
#include <regex>
#include <unistd.h>
#include <vector>

namespace orbrush {
namespace {

struct Rule {
    std::regex what;
    std::string instead;
};

std::string Quoted(const std::string& text) {
    static const std::regex SIGNS(R"([.^$|()\[\]{}*+?\\])");
    return std::regex_replace(text, SIGNS, R"(\$&)");
}

/// Wherever they are, and whatever signs and blanks their names have.
std::vector<std::string> HomeFolders() {
    std::vector<std::string> folders;
    const char* home = std::getenv("HOME");
    const passwd* user = getpwuid(getuid());
    for (std::string folder : {home ? home : "", user ? user->pw_dir : ""}) {
        folder.erase(folder.find_last_not_of('/') + 1);
        if (!folder.empty())
            folders.push_back(folder);
    }
    return folders;
}

/// Comes before all else that changes a text, or half a folder would be left.
std::string WithoutHome(std::string text) {
    static const std::vector<std::string> FOLDERS = HomeFolders();
    for (const std::string& folder : FOLDERS)
        text = Replace(std::move(text), folder, "~");
    return text;
}

/// Finds the name, but not within other words. Of letters beyond ASCII the expressions don't know that they
/// make words.
std::regex NamePattern(const std::string& name) {
    const auto edge = [](char letter) {
        return std::isalnum(static_cast<unsigned char>(letter)) ? "\\b" : "";
    };
    return std::regex(edge(name.front()) + Quoted(name) + edge(name.back()), std::regex::icase);
}

/// The names by which this machine knows its user.
std::vector<Rule> NameRules() {
    std::vector<Rule> rules;
    const auto hide = [&](const std::string& word, const char* instead) {
        if (word.size() > 2 && word != "root")
            rules.push_back({NamePattern(word), instead});
    };
    if (const passwd* user = getpwuid(getuid())) {
        const std::string_view about = user->pw_gecos; // "Full Double-Name,room,telephone"
        for (std::string_view name : Split(about.substr(0, about.find(',')), ' ')) {
            hide(std::string(name), "(name)");
            for (std::string_view part : Split(name, '-'))
                hide(std::string(part), "(name)");
        }
        hide(user->pw_name, "(name)");
    }
    char machine[256] = "";
    if (gethostname(machine, sizeof machine - 1) == 0)
        hide(machine, "(machine)");
    return rules;
}

std::vector<Rule> AllRules() {
    std::vector<Rule> rules;
    const auto add = [&](const char* what, const char* instead) {
        rules.push_back({std::regex(what, std::regex::icase), instead});
    };
    add(R"(/(home|Users)/[^/\s"']+)", "~");
    add(R"((https?://)[^/\s@]*@)", "$1");           // a name and password before the host
    add(R"((https?://[^\s?"']*)\?[^\s"']*)", "$1"); // what is asked for
    add(R"([\w.+-]+@[\w-]+(\.[\w-]+)+)", "(address)");
    add(R"(\b\d{1,3}(\.\d{1,3}){3}\b)", "(address)");
    add(R"(\b([0-9a-f]{1,4}:){3,7}[0-9a-f]{1,4}\b)", "(address)");
    add(R"(\b(bearer|basic)\s+[\w.~+/=-]+)", "$1 (secret)");
    add(R"re(((token|secret|password|passwd|authorization|api[ _-]?key|session_?id)\w*"?(\s*[:=]\s*|\s+is\s+)"?)[^\s",;&]+)re",
        "$1(secret)");
    // What is long and has digits among its letters was made by a machine, for machines.
    add(R"(\b(?=[\w-]*\d)(?=[\w-]*[a-z])[\w-]{24,}(\.[\w-]+)*)", "(secret)");
    add(R"(\b(?=[a-z]*\d)(?=\d*[a-z])[a-z\d]{20,}\b)", "(secret)");
    std::ranges::move(NameRules(), std::back_inserter(rules)); // last, or half an address would be left
    return rules;
}

} // namespace

std::string Discreet(std::string_view whole, size_t longest) {
    static const std::vector<Rule> RULES = AllRules();
    std::string text = WithoutHome(std::string(whole));
    if (const size_t enough = 2 * longest; text.size() > enough) { // endless texts take endless time
        text = text.substr(0, enough);
        text = text.substr(0, text.find_last_of(" \n\t") + 1);
    }
    for (const Rule& rule : RULES)
        text = std::regex_replace(text, rule.what, rule.instead);
    return text.substr(0, longest);
}

} // namespace orbrush
