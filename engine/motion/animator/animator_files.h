#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace orbrush {

struct Clip;
struct StateMachine;

/// All clips (resources/clips) and state machines (resources/animators) by name, read when first asked for.
/// Those that are missing or wrong are logged once and null.
class AnimatorFiles {
public:
    AnimatorFiles(); // of the running application: App().Service<AnimatorFiles>()

    std::shared_ptr<const Clip> FindClip(const std::string& name);
    std::shared_ptr<const StateMachine> FindStates(const std::string& name);
    bool HasClip(const std::string& name) const {
        return clips.contains(name) || std::filesystem::exists(folder + "clips/" + name + ".xml");
    }
    bool HasStates(const std::string& name) const {
        return std::filesystem::exists(folder + "animators/" + name + ".xml");
    }
    /// Reads all and tells what is wrong with them.
    std::vector<std::string> CheckAll();
    void Forget();

private:
    std::shared_ptr<const Clip> ReadClip(const std::string& name, std::vector<std::string>& problems);
    std::shared_ptr<const StateMachine> ReadStates(const std::string& name,
                                                   std::vector<std::string>& problems);

    std::string folder;
    std::map<std::string, std::shared_ptr<const Clip>> clips;
    std::map<std::string, std::shared_ptr<const StateMachine>> machines;
};

} // namespace orbrush
