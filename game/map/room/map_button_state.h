#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"
#include "game/text/localization.h"

#include <optional>
#include <string>

namespace orbrush {

class Image;
class ProgressBar;
class ZibText;

/// How a button of the map tells what is up with it: a time, a count or a name on its label, or a word on
/// green with "!" when there is something to take. Part of <map-button> and <slot-panel>; the feature's own
/// component beside it calls it.
class MapButtonState final : public Component {
public:
    Ref<Image> picture; // what it is about; "+n" shows it in small
    Ref<ZibText> label, ready, badge;
    Ref<Image> sign;  // at the upper left: a film, a coin
    Ref<Object> mark; // "!"
    Ref<ProgressBar> bar;
    Ref<ZibText> count;    // on the bar
    float widestLabel = 0; // the label's plate grows with its text up to there; 0: it keeps its size

    void ShowLabel(const std::string& text); // none when empty
    /// Words of the text table stay in the player's language when he chooses another.
    void ShowLabel(rowIds words);
    void ShowReady(std::optional<rowIds> word = {}); // "Ready", "Collect"; without one there is only the mark
    void ShowBadge(const std::string& text);         // "20%"; none when empty
    void ShowSign(const Picture& newSign);
    void ShowProgress(int done, int of, float seconds = 0); // in which the bar runs there

    /// "!" beside a label that stays.
    void ShowMark(bool on);

    bool HasSomethingToTake() const { return isReady || isMarked; }
    /// The last hour of something that is lost afterwards. It calls before all others.
    void SetUrgent(bool on) { isUrgent = on; }
    bool IsUrgent() const { return isUrgent; }

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void FitPlates();
    void Write(const Ref<ZibText>& text, const std::string& words);
    void FollowLanguage();

    std::optional<rowIds> shownRow; // on the label or on green
    bool isReady = false, isMarked = false, isUrgent = false;
};

} // namespace orbrush
