/*
 * Reads clips and state machines from XML files below the resource folder and keeps them by name.
 * A lookup gives back the stored entry or else reads the file, logs its problems and stores the
 * result. Reading a state machine can come back here for the clips its states name, so one lookup
 * may fill both maps. CheckAll reads both folders afresh and returns the problems of those reads.
 */
#include "engine/motion/animator/animator_files.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/motion/animator/animator_reader.h"

namespace orbrush {
namespace {

// A null result is stored like any other, so a bad file is not read and reported again at the next
// lookup, only after Forget.
template <class T, class F> T Known(std::map<std::string, T>& all, const std::string& name, F read) {
    auto known = all.find(name);
    if (known != all.end())
        return known->second;
    std::vector<std::string> problems;
    T made = read(problems);
    for (const std::string& problem : problems)
        LogError(problem);
    return all[name] = made;
}

std::shared_ptr<Document> Load(const std::string& folder, const std::string& file,
                               std::vector<std::string>& problems) {
    std::string problem;
    std::shared_ptr<Document> document = Document::Load(folder + file, file, problem);
    if (!document)
        problems.push_back(problem);
    return document;
}

} // namespace

AnimatorFiles::AnimatorFiles() : folder(App().options.resources + "/") {}

std::shared_ptr<const Clip> AnimatorFiles::FindClip(const std::string& name) {
    return Known(clips, name, [&](auto& problems) { return ReadClip(name, problems); });
}

std::shared_ptr<const StateMachine> AnimatorFiles::FindStates(const std::string& name) {
    return Known(machines, name, [&](auto& problems) { return ReadStates(name, problems); });
}

std::shared_ptr<const Clip> AnimatorFiles::ReadClip(const std::string& name,
                                                    std::vector<std::string>& problems) {
    const std::shared_ptr<Document> document = Load(folder, "clips/" + name + ".xml", problems);
    if (!document)
        return nullptr;
    auto clip = std::make_shared<Clip>();
    clip->name = name;
    AnimatorReader(*document, *this, problems).ReadClip(document->Root(), *clip);
    // The reader has already complained about a shorter clip; here it becomes null, so a clip
    // found by name has a length of at least 0.01.
    return clip->length >= 0.01f ? clip : nullptr;
}

std::shared_ptr<const StateMachine> AnimatorFiles::ReadStates(const std::string& name,
                                                              std::vector<std::string>& problems) {
    const std::shared_ptr<Document> document = Load(folder, "animators/" + name + ".xml", problems);
    if (!document)
        return nullptr;
    auto machine = std::make_shared<StateMachine>();
    machine->name = name;
    AnimatorReader(*document, *this, problems).ReadStates(*machine);
    return machine->states.empty() ? nullptr : machine;
}

std::vector<std::string> AnimatorFiles::CheckAll() {
    Forget();
    std::vector<std::string> problems;
    // Clips come first so that the states read next find them in the map. Otherwise FindClip would
    // read them itself and log their problems instead of adding them to this list.
    for (const std::string& name : DataReader::FilesIn(folder + "clips"))
        clips[name] = ReadClip(name, problems);
    for (const std::string& name : DataReader::FilesIn(folder + "animators"))
        machines[name] = ReadStates(name, problems);
    return problems;
}

void AnimatorFiles::Forget() {
    // Whoever still holds a clip or machine keeps the old one alive through its shared_ptr; only
    // later lookups read the files again.
    clips.clear();
    machines.clear();
}

} // namespace orbrush
