#pragma once

#include <optional>
#include <string>
#include <vector>

namespace orbrush::service {

/// What people say about one thing.
struct Topic {
    struct Opening {
        std::string line;
        std::vector<std::string> answers; // to nothing else
    };
    std::string name;
    int fromHour = 0, toHour = 24; // when somebody begins with it
    bool isForWeekends = false;
    std::vector<std::string> words; // by which it is known
    std::vector<Opening> openings;
    std::vector<std::string> answers;

    /// None of its own: then those of the topic.
    const std::vector<std::string>& AnswersTo(const std::string& opening) const;
};

/// What the invented members of clans say in one language: a file of resources/service/chat/, whose README
/// tells more.
struct Phrases {
    std::string language;          // "de"
    std::optional<int> hoursAhead; // of UTC, where one zone tells enough
    std::vector<Topic> topics;
    std::vector<std::string> clans; // how they describe themselves

    const Topic* Find(const std::string& name) const;
    /// By the first word that is known and has so many bytes; of "how" and "how are", the longer one. Null
    /// when none is.
    const Topic* About(const std::string& text, size_t shortest = 1) const;

    /// Read when they are first needed, English first. A wrong line throws with its place.
    static const std::vector<Phrases>& All();
    static const Phrases& In(const std::string& language);
};

} // namespace orbrush::service
