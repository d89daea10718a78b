#pragma once

#include "engine/object/component.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

class ClipStage;
struct StateMachine;

/// Moves its object and all below it by the states of resources/animators/<states>.xml. Hidden and shown
/// again, it begins anew; only switched off, it stands still and goes on later.
class Animator final : public Component {
public:
    std::string states;
    float speed = 1;
    bool realTime = false;

    /// Enters a state at once, from its beginning. False when there is no such state.
    bool Play(const std::string& state, float blend = 0);
    std::string CurrentState() const; // empty before it was first shown

    void SetTrigger(const std::string& name) { Set(name, 1); }
    void SetBool(const std::string& name, bool on) { Set(name, on); }
    void SetInt(const std::string& name, int number) { Set(name, number); }

    bool IsInitialised() const { return machine && current >= 0; }
    /// Looks for its objects anew, puts all to rest and begins in the first state.
    void Rebind();

    Animator();
    ~Animator() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Set(const std::string& name, int value);
    bool Prepare(); // reads the states when they are first needed
    void Enter(int state, float blend);
    void TakeWay();
    void PlayState(std::string name) { Play(name); }
    void PullTrigger(std::string name) { SetTrigger(name); }

    std::shared_ptr<const StateMachine> machine;
    std::unique_ptr<ClipStage> stage;
    std::vector<int> values; // of the parameters
    int current = -1;
    float timeInState = 0;
};

} // namespace orbrush
