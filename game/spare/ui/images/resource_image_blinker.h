#pragma once

#include "game/ui/images/zib_image.h"

namespace orbrush {

/// Shows all pictures of a folder, one after the other.
class ResourceImageBlinker : public ImageBlinker {
public:
    std::string folderPath;

    /// Finds the folder's pictures, unless it has some already.
    void Initialize();

    void OnStarted() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    bool isStarted = false;
};

} // namespace orbrush
