#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"

#include <string>

namespace orbrush {

class ClipPlayer;
class Image;
class Object;
class ProgressBar;
class ZibButtonInteractable;
class ZibText;
struct ZibQuestTask;

/// One task of the quest's pop-up: how far it is, or what it pays.
class ZibQuestTaskUI final : public Component {
public:
    // --- Set in the template
    Ref<Image> icon;
    Ref<ZibText> mission, progress;
    Ref<ProgressBar> fill;
    Ref<ZibButtonInteractable> rewardButton;
    Ref<ZibText> statusTxt, coins; // on the button, and in its place
    Ref<Object> done;              // a tick, once it is claimed
    Ref<ClipPlayer> pop;           // when the task is reached

    /// Shows the quest's task of that number, as far as the player has seen it last.
    void Initialize(size_t number);
    bool IsToFill() const;
    bool IsOpen() const; // not paid yet
    /// Runs on to where it is now.
    Routine Fill();

    void OnClick(); // tells more
    void ClaimReward();
    static void Describe(Members& members);

private:
    const ZibQuestTask& Task() const;
    void SetTaskData();
    void SetBooster(const std::string& name);
    void ShowCount(int counter);
    void ButtonStatus(bool isReached);

    size_t number = 0;
    std::string infoMessage;
};

} // namespace orbrush
