/*
 * Gives each Tracked a slot with a generation, the pair by which a Ref later finds out whether its
 * thing still lives. Ending a thing raises the generation in its slot, so old pairs stop matching
 * even when the slot is reused.
 */
#include "engine/object/ref.h"

#include "engine/base/demangle.h"

#include <vector>

namespace orbrush {
namespace {

struct Slots {
    // Slot 0 is never handed out: the first thing gets slot 1, and id 0 stays free for "nobody".
    std::vector<uint32_t> generations{0};
    std::vector<uint32_t> free;
};

Slots& TheSlots() {
    static Slots* slots = new Slots; // outlives every static that holds a component
    return *slots;
}

} // namespace

Tracked::Tracked() {
    Slots& slots = TheSlots();
    if (slots.free.empty()) {
        slot = uint32_t(slots.generations.size());
        slots.generations.push_back(1);
    } else {
        slot = slots.free.back();
        slots.free.pop_back();
    }
    generation = slots.generations[slot];
}

Tracked::~Tracked() {
    Expire();
    TheSlots().free.push_back(slot);
}

void Tracked::Expire() {
    uint32_t& current = TheSlots().generations[slot];
    // The destructor expires again what was expired early; the second time nothing matches.
    if (current == generation)
        ++current;
}

bool Tracked::IsAlive(uint32_t slot, uint32_t generation) {
    return TheSlots().generations[slot] == generation;
}

NullReference::NullReference(const std::string& typeName)
    : std::runtime_error("a " + typeName + " was used that is destroyed or was never set") {}

void ThrowNullReference(const char* typeName) {
    throw NullReference(Demangle(typeName));
}

} // namespace orbrush
