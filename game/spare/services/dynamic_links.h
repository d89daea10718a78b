#pragma once

#include "engine/store/obscured_store.h"
#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// The link by which a friend can be invited. Whoever makes one stores it under the key.
class ZibFireDynamicLinks : public ZibSingleton<ZibFireDynamicLinks> {
public:
    static constexpr const char* PP_DYNAMICLINK_KEY = "ZibFireDynamicLinks.PP_DYNAMICLINK_KEY";

    bool CanGenerateDynamicLinks = true;

    std::string GetDynamicLink() const {
        return CanGenerateDynamicLinks ? App().obscuredStore->GetText(PP_DYNAMICLINK_KEY) : "";
    }
};

} // namespace orbrush
