#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

/// Gives the image beside it the season's picture of that name, where there is one: christmas/logo,
/// halloween/logo ...
class LoadFromAssetBundle final : public Component {
public:
    std::string fileName;

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
