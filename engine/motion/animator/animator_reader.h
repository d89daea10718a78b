/*
 * Declares the reader that AnimatorFiles makes for one document at a time to fill a clip or a
 * state machine. Its problems go into the caller's list.
 */
#pragma once

#include "engine/motion/animator/animator_files.h"
#include "engine/motion/animator/state_machine.h"
#include "engine/motion/data_reader.h"

namespace orbrush {

/// Makes clips and state machines of their files.
class AnimatorReader : public DataReader {
public:
    AnimatorReader(const Document& document, AnimatorFiles& files, std::vector<std::string>& problems)
        : DataReader(document, problems), files(files) {}

    // The element is the root of a clip file or a <state> with its own movement.
    void ReadClip(pugi::xml_node element, Clip& clip);
    void ReadStates(StateMachine& machine);

private:
    void ReadTracks(pugi::xml_node element, Clip& clip);
    void ReadParameter(pugi::xml_node element, AnimatorParameter::Kind kind, StateMachine& machine);
    void ReadState(pugi::xml_node element, StateMachine& machine);
    void ReadWay(pugi::xml_node element, StateMachine& machine);
    void ReadCondition(pugi::xml_node element, std::string_view text, StateMachine& machine,
                       StateMachine::Way& way);

    // Gives states their named clips; held by reference, so it must outlive the reader.
    AnimatorFiles& files;
};

} // namespace orbrush
