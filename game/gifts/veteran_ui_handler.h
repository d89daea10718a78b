#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/gifts/anniversary.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class ZibButtonInteractable;
class ZibText;

/// Celebrates an anniversary on the map, with its crown and its gifts (the template "gifts/Anniversary").
class VeteranUIHandler final : public Component {
public:
    // --- Set in the template
    std::vector<Ref<ZibText>> veteranRows; // coins, hours of endless lives, boosters
    std::vector<Ref<Object>> rowObjects;   // on which they stand
    Ref<Image> crown;
    std::vector<Picture> crowns; // by CrownType
    Ref<ZibText> daysPlayed;     // on the crown
    Ref<ZibText> exactDays, information;
    Ref<Object> closeButton; // when all is given
    Ref<ZibButtonInteractable> collectButton;
    Ref<ZibText> collectText;

    static void JoinMap();
    void CollectRewards();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void SetCrownDetail(const Anniversary& reached);
    void SetUI(const Anniversary& reached);
    Routine GiveAll(std::vector<Anniversary> due, std::vector<std::vector<GiftReward>> gifts);
};

} // namespace orbrush
