#pragma once

#include "engine/object/component.h"

#include <vector>

namespace orbrush {

struct GiftReward;
struct TreasureBoxData;

/// How a box looks from outside. One of wood that stands before a dearer one wears a shell, too.
enum class TreasureLook { Wood, WoodWithShell, Brass, Whale };

/// A box on the beach, and on its plate what it holds.
class ET_Box final : public Component {
public:
    std::vector<Ref<Object>> closed, opened; // by TreasureLook
    Ref<Object> figure;                      // grows and shrinks with its place; the plate doesn't
    Ref<Object> lock, film, gifts;           // gifts look out of a free box that can be opened
    Ref<Object> plate, burst, tick;
    std::vector<Ref<Object>> rows; // on the plate, for a few gifts each

    void Show(const TreasureBoxData& data, TreasureLook newLook);
    void Unlock(bool isFree);
    void OpenLid();

    void StandAt(const Object& place);
    void MoveTo(const Object& place, float seconds, float delay);
    void Appear(float delay);
    void Vanish(float seconds);

    static void Describe(Members& members);

private:
    void ShowGifts(const std::vector<GiftReward>& rewards);
    void SetOpen(bool isOpen);
    TreasureLook look = TreasureLook::Wood;
};

} // namespace orbrush
