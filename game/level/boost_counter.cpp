#include "game/level/boost_counter.h"

#include "game/economy/boost_manager.h"

namespace orbrush {
namespace {
const ComponentName<BoostCounter> BOOST_COUNTER("BoostCounter");
} // namespace

void BoostCounter::Describe(Members& m) {
    ZibText::Describe(m);
    m.Add("boost", &BoostCounter::boost);
}

void BoostCounter::OnCreated() {
    ZibText::OnCreated();
    BoostManager::BoostChanged.Add(this, &BoostCounter::BoostChanged);
    Refresh();
}

void BoostCounter::Refresh() {
    Set(std::to_string(BoostManager::Instance()->GetBoostCount(boost)));
}

} // namespace orbrush
