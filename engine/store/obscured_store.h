#pragma once

#include "engine/store/preference_store.h"

namespace orbrush {

/// A store whose names and values can neither be read nor changed outside the game. What was tampered with
/// or damaged is set aside and reported. (Bringing back a whole older copy of the folder can't be noticed.)
///
/// It lives in "obscured.db" and needs the "secret" beside it, which each installation makes for itself.
class ObscuredStore : public PreferenceStore {
public:
    explicit ObscuredStore(const std::filesystem::path& folder);
};

} // namespace orbrush
