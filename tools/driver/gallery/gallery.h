#pragma once

#include "engine/object/component.h"
#include "engine/object/object.h"

#include <string>
#include <vector>

namespace orbrush {

class Text;

/// Leafs through the templates of the bundle "gallery": every widget, picture, sound and effect to look at
/// and to play with. A new page is a new file there, no more.
class Gallery : public Component {
public:
    void OnStarted() override;
    void Next() { Show(page + 1); }
    void Previous() { Show(page - 1); }
    void Show(int wanted);

    const std::vector<std::string>& Pages() const { return pages; }
    static void Describe(Members& members);

private:
    Ref<Object> stage;
    Ref<Text> title;
    Ref<Object> shown;
    std::vector<std::string> pages;
    int page = 0;
};

} // namespace orbrush
