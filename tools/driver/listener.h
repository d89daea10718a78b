#pragma once

#include "tools/sound/piece.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace orbrush {

class SoundPlayback;

/// Hears a played game as a player would, and tells what hurts the ear.
class Listener {
public:
    void Step();
    /// Prints what was heard; false when something is wrong.
    bool Report();

private:
    /// What has begun to sound in this step.
    std::vector<std::shared_ptr<SoundPlayback>> Started();
    void LookForEqualSounds(const std::vector<std::shared_ptr<SoundPlayback>>& started);
    void LookForForeignNotes(const SoundPlayback& effect);
    const synth::Piece* PieceOf(const std::string& clip);

    synth::Samples heard;
    std::set<std::shared_ptr<SoundPlayback>> known;
    std::map<std::string, std::unique_ptr<synth::Piece>> pieces; // of each clip, null when it has no source
    std::string music;
    float lowestGain = 1;
    std::string atLowestGain;
    int sounds = 0, equalSounds = 0, notes = 0;
    std::map<std::string, int> foreignNotes; // by clip, music and note
};

} // namespace orbrush
