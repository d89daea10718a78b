#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <vector>

namespace orbrush {

class AvatarSetter;
class Image;
class MapFigure;
class ZibText;

/// A rival's face on the map, on shoes in the metal of their place.
class MR_MapIcon final : public Component {
public:
    Ref<MapFigure> figure;
    Ref<Object> body;
    Ref<Image> iconFrame, iconBase;
    Ref<AvatarSetter> face;
    Ref<Object> counterBg;
    Ref<ZibText> countTxt;

    void SetFrame(int avatar, int place);
    void UpdateCounter(int count); // of others who stand behind
    void OnFaceClick();
    static void Describe(Members& members);
};

/// The rivals on the map. They stand where the player has seen them last, and then hop to where they are.
class MR_MapIconCanvas final : public Component {
public:
    /// On the map that is open, as long as the race runs.
    static void ShowFriendsIcon();

    void OnStarted() override;

private:
    void MakeIcons();
    Routine MoveRaceRivalsToDestination();
    void CleanUpPlayerIcons();

    std::vector<Ref<MR_MapIcon>> rivalIcons; // in the order of the standings
};

/// The flag on the last level of the race.
class RaceFlag final : public Component {
public:
    void OnFlagClick();
    static void Describe(Members& members);
};

} // namespace orbrush
