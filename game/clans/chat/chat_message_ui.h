#pragma once

#include "engine/base/color.h"
#include "engine/object/component.h"
#include "game/clans/clan_records.h"

namespace orbrush {

class AvatarSetter;
class ProgressBar;
class Selectable;
class ZibText;

/// One row of the chat. Each kind has a template of its own, with only those parts that it needs.
class ChatMessageUI final : public Component {
public:
    Ref<ZibText> UserName, TextContent;
    Ref<AvatarSetter> face;
    Ref<ZibText> Progress; // of a request: "1/3"
    Ref<ProgressBar> progressBar_Controller;
    Ref<Selectable> HelpBtn, ClaimBtn;
    Ref<Object> waiting; // on the button, until the service has answered

    float broadest = 0; // the text; then it goes on in the next line
    std::vector<Color> nameColors;

    void SetData(const ClanChat& info);
    const ClanChat& Info() const { return mChat; }

    // --- What its buttons do
    void DonateRequest();
    void ClaimReward();
    void AcceptRequest();
    void DeclineRequest();

    void OnStep() override;
    static void Describe(Members& members);

private:
    void ShowSender();
    void ShowNote(const std::string& words);
    void SetRequestProgress();
    bool CanGiveDonation() const;
    void Fit(const Ref<ZibText>& text) const;

    void LetLayoutRest(bool isResting, int steps);

    ClanChat mChat;
    float laidOutFor = 0; // the row's width
    int stepsToRest = 0;
};

} // namespace orbrush
