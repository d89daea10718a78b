#include "game/ui/text/time_left.h"

#include "game/core/extensions.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {

bool ShowTimeLeft(const Ref<ZibText>& text, TimeSpan left) {
    const std::string words = ZibExtensions::ToZibString(std::max(left, TimeSpan()));
    if (text->Get() != words) // it may be called in each frame
        text->Set(words);
    return left > TimeSpan();
}

} // namespace orbrush
