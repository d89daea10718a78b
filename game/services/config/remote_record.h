#pragma once

#include "engine/json/mapper.h"
#include "game/services/config/remote_value.h"

namespace orbrush {

/// A record or list that the makers can change from afar, sent as JSON.
template <class T> class RemoteRecord : public RemoteValue {
public:
    explicit RemoteRecord(const char* key) : RemoteValue(key, ToJsonText(T())) {}
    operator T() const { return Get(); }
    T Get() const {
        const std::string text = GetText();
        try {
            return text.empty() ? T() : FromJsonText<T>(text);
        } catch (const std::exception& error) {
            ReportWrong(text, error.what());
            return T();
        }
    }
};

} // namespace orbrush
