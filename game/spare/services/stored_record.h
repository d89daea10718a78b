#pragma once

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"

#include <string>

namespace orbrush {

/// A record of the makers' service of which there is one on the device, kept under the name of its class:
///
///     struct Membership : BaseModelSingleton<Membership> { ... };
template <class T> struct BaseModelSingleton {
    static std::string GetKey() { return TypeOf<T>().name; }
    static bool HasLocal() { return App().obscuredStore->HasKey(GetKey()); }
    static void DeleteLocal() { App().obscuredStore->DeleteKey(GetKey()); }
    /// False without one.
    bool LoadLocal() {
        const std::string stored = App().obscuredStore->GetText(GetKey());
        return HasLocal() && ZibJsonConvert::PopulateObject(stored, static_cast<T&>(*this));
    }
    void SaveLocal() const { ZibJsonConvert::SerializeObscuredPrefs(GetKey(), static_cast<const T&>(*this)); }
};

} // namespace orbrush
