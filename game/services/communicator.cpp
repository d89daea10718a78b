#include "game/services/communicator.h"

#include "game/core/library_setting.h"
#include "game/core/net/addresses.h"

namespace orbrush {

std::string Communicator::STORE_PAGE() {
    const Addresses& addresses = Addresses::Get();
    return ZibLibSetting::IsAmazon() ? addresses.storePageAmazon : addresses.storePage;
}

} // namespace orbrush
