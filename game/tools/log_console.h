#pragma once

#include "engine/object/object.h"

#include <deque>
#include <memory>
#include <mutex>
#include <string>

namespace orbrush {

class ScrollView;
class Text;

/// The last lines of the log, on the screen. They are kept as long as a tester has the console.
class LogConsole final : public Component {
public:
    Ref<Object> window;
    Ref<Text> text;
    Ref<ScrollView> list;

    void Open();
    void Close() { window->SetActive(false); }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    static constexpr size_t MOST_LINES = 60, LONGEST_LINE = 300;
    struct Lines { // any thread may log
        std::mutex lock;
        std::deque<std::string> last;
        bool hasNew = false;
    };
    std::shared_ptr<Lines> lines = std::make_shared<Lines>();
    int listener = 0;
};

} // namespace orbrush
