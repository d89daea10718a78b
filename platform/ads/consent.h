#pragma once

#include "engine/object/object.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// Whether the player lets the game ask for advertisements. The answer is kept, and the question comes by
/// itself only once. Reached by App().Service<AdConsent>().
class AdConsent {
public:
    using Done = std::function<void(const std::optional<std::string>& error)>;

    /// Finds out whether there is something to ask.
    void Update(Done done);
    void LoadAndShowFormIfRequired(Done done);
    /// Also to who has answered already.
    void ShowForm(Done done);
    bool CanRequestAds() const;

private:
    friend class ConsentForm;
    static constexpr const char* ANSWER = "AdConsent.Answer"; // in the plain store
    Ref<Object> form;                                         // while it is open
    std::vector<Done> onAnswer;                               // whoever has asked meanwhile
};

/// The question itself, over the whole game.
class ConsentForm final : public Component {
public:
    void Agree() { Answer(true); }
    void Decline() { Answer(false); }
    static void Describe(Members& members);

private:
    void Answer(bool agrees);
};

} // namespace orbrush
