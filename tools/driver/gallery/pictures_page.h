#pragma once

#include "engine/object/component.h"
#include "engine/object/object.h"

#include <string>

namespace orbrush {

/// All pictures of a folder on one sheet.
class PicturesPage : public Component {
public:
    void OnStarted() override;
    void Show(std::string folder);
    static void Describe(Members& members);

private:
    Ref<Object> sample;
    std::string folder;
};

} // namespace orbrush
