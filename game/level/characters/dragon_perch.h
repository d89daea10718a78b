#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

class DragonItem;

/// Where the enemy of a dragon level is. He stands on the board while there is room below the top bar; a
/// higher board drives him behind the bar, and he peeps head first over its edge to see what goes on. From
/// there he is gone as soon as somebody touches the screen, until the board rests again or birds attack him.
class DragonPerch final : public Component {
public:
    Ref<Object> birdPath; // by which birds fly at him: it is there before he is

    bool IsOverEdge() const { return isOverEdge; }

    void OnStep() override;
    static void Describe(Members& members);

private:
    float Room() const;
    float SizeFor(const DragonItem& dragon, bool overEdge) const;
    float HiddenHeight(const DragonItem& dragon) const;
    Vec2 PlaceFor(const DragonItem& dragon, bool overEdge) const;
    /// How far over his place behind the bar he wants to be; below 0 he leans out.
    float WantedDuck(const DragonItem& dragon, bool isTouched) const;
    Routine ChangePlace(Ref<DragonItem> dragon);

    bool isOverEdge = false, isChangingPlace = false;
    float side = 1; // of the top bar
    float duck = 0; // how far he has drawn back
};

} // namespace orbrush
