#include "game/map/room/map_button_state.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/ui/progress_bar.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/show_if_any.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<MapButtonState> MAP_BUTTON_STATE("MapButtonState");

constexpr float NARROWEST_LABEL = 88, LABEL_ENDS = 26; // the round ends beside its text
} // namespace

void MapButtonState::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, MapButtonState, picture, label, ready, badge, sign, mark, bar, count,
                    widestLabel);
}

void MapButtonState::OnCreated() {
    for (const Ref<ZibText>& text : {label, ready, badge})
        if (text)
            text->OnTextChanged.Add(this, &MapButtonState::FitPlates);
    FitPlates();
    if (sign)
        ShowSign(sign->sprite);
    TextStrings::LanguageChanged.Add(this, &MapButtonState::FollowLanguage);
}

/// Each text stands on a plate of its own, which comes and goes with it.
void MapButtonState::FitPlates() {
    for (const Ref<ZibText>& text : {label, ready, badge}) {
        if (!text)
            continue;
        Object& plate = *text->GetObject().GetParent();
        plate.SetActive(!text->Get().empty());
        if (widestLabel > 0 && text != badge)
            plate.SetSize({std::clamp(text->GetObject().Get<Text>()->PreferredSize().x + LABEL_ENDS,
                                      NARROWEST_LABEL, widestLabel),
                           plate.LocalRect().Size().y});
    }
}

void MapButtonState::Write(const Ref<ZibText>& text, const std::string& words) {
    if (text && text->Get() != words)
        text->Set(words);
}

void MapButtonState::ShowLabel(const std::string& text) {
    isReady = false;
    shownRow.reset();
    Write(ready, "");
    Write(label, text);
    ShowMark(false);
}

void MapButtonState::ShowLabel(rowIds words) {
    ShowLabel(TextStrings::Get(words));
    shownRow = words;
}

void MapButtonState::ShowReady(std::optional<rowIds> word) {
    isReady = true;
    shownRow = word;
    Write(label, "");
    Write(ready, word ? TextStrings::Get(*word) : "");
    ShowMark(true);
}

void MapButtonState::ShowMark(bool on) {
    isMarked = on;
    ShowIfAny(mark, on);
}

void MapButtonState::FollowLanguage() {
    if (shownRow)
        isReady ? ShowReady(shownRow) : ShowLabel(*shownRow);
}

void MapButtonState::ShowBadge(const std::string& text) {
    Write(badge, text);
}

void MapButtonState::ShowSign(const Picture& newSign) {
    sign->sprite = newSign;
    sign->GetObject().SetActive(bool(newSign));
}

void MapButtonState::ShowProgress(int done, int of, float seconds) {
    bar->maximum = float(std::max(of, 1));
    bar->SetValue(float(done), seconds);
    count->Set(std::to_string(done) + "/" + std::to_string(of));
}

} // namespace orbrush
