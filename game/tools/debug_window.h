#pragma once

#include "engine/object/component.h"

#include <string>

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
    Ref<Object> commands;         // where those of the features stand (TesterCommands)

    void OnStarted() override;
    void OnEnabled() override;
    void OnStep() override { ShowLabels(); }
    static void Describe(Members& members);

private:
    void ShowLabels();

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
};

} // namespace orbrush
