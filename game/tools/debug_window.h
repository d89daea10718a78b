#pragma once

#include "engine/object/component.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

class InputField;
class Text;
class Toggle;

/// The window of the testers' console. Each of its buttons is an operation here, and its labels keep up with
/// what they tell.
class DebugWindow final : public Component {
public:
    // --- Set in the template
    Ref<Text> version, resolution, date, zone, speedUp, gameSpeed;
    Ref<Toggle> changeDate, dayDifference, analytics, oldUser;
    Ref<InputField> timeField, levelField;
    Ref<Object> GameSceneObjects; // what makes sense in a level only
    Ref<Object> card;             // all that is the console's own

    void OnEnabled() override;
    void OnStep() override { ShowLabels(); }
    static void Describe(Members& members);

private:
    void ShowLabels();

    // --- What features let testers do: a page for each group of TesterCommands
    void ShowFeatures();
    void ShowGroup(const std::string& group);
    void ShowPage(const std::string& title, const std::function<void(Object& tools)>& fill);
    void ShowCard(); // again

    // --- The clock
    void ChangeDate(bool on);
    void SetDayDifference(bool on);
    void OnLTUTClicked();
    void SetTimeNow();
    void AddDay();
    void AddHours();
    void AddMinutes();
    void AddSeconds();

    // --- Speed
    void SpeedX();
    void OnSpeedUPClicked();

    // --- Levels
    void OnUnlockAllClicked();
    void OnUnlockTillClicked();
    void OnUnlockPlusClicked();
    void OnLockClicked();
    void OnCompleteLevelClicked();

    // --- The level that is played
    void OnFinishLevelClicked();
    void MinusFiveClicked();
    void PlusFiveClicked();
    void ReplaceRandomBubbleToPowerupOnBoard();

    // --- The player
    void SetAnalytics(bool on);
    void SetOldUser(bool on);

    // --- The game
    void Close();
    void OnRestartClicked();
    void ReloadCurrentScene();

    struct Switch {
        Ref<Text> label;
        std::string name;
        std::function<bool()> isOn;
    };
    std::vector<Switch> switches; // of the features
    Ref<Object> openPage;
};

} // namespace orbrush
