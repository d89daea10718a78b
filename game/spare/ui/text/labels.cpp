/*
 * Small components that decide what a text label says or how it looks. Some work when told to, as
 * the cutting of names and the choice of a name's colour do. Others compare two strings at each
 * step and write only when they differ, so an unchanged label is left alone. The font roles are
 * applied once, at the start.
 */
#include "game/spare/ui/text/labels.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/string_lib.h"

namespace orbrush {
namespace {

const ComponentName<TruncateName> TRUNCATE_NAME("TruncateName");
const ComponentName<UnicodeManualText> UNICODE_MANUAL_TEXT("UnicodeManualText");
const ComponentName<ZibTextSetter> TEXT_SETTER("ZibTextSetter");
const ComponentName<DuplicateLabel> DUPLICATE_LABEL("DuplicateLabel");
const ComponentName<TextColorSetter> TEXT_COLOR_SETTER("TextColorSetter");
const ComponentName<SetFont> SET_FONT("SetFont");

constexpr Color THEME_COLOR{20 / 255.0f, 20 / 255.0f, 20 / 255.0f, 1};
constexpr Color BILLING_COLOR{10 / 255.0f, 14 / 255.0f, 104 / 255.0f, 1};
constexpr float LARGEST_SIZE = 100;

} // namespace

void TruncateName::SetText(const std::string& text) {
    Set(text);
    Refresh();
}

// The cut works on whatever the base class leaves as the text, so it has to come second. SetText
// runs through here too, which keeps its names to MAX_WIDTH as well.
void TruncateName::Refresh() {
    ZibText::Refresh();
    Set(ZibStringLib::Truncate(Get(), MAX_WIDTH));
}

void ZibTextSetter::Describe(Members& m) {
    Component::Describe(m);
    m.Add("text", &ZibTextSetter::text);
}

// Takes over what the label already says, so that the first step doesn't blank it with an empty
// `text`.
void ZibTextSetter::OnStarted() {
    zibText = GetObject().Get<ZibText>();
    if (zibText)
        text = zibText->Get();
}

void ZibTextSetter::OnStep() {
    // preText remembers the last string written. It moves on only when there is a label to write
    // to.
    if (text != preText && zibText)
        zibText->Set(preText = text);
}

void DuplicateLabel::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, DuplicateLabel, referenceLabel, selfLabel);
}

void DuplicateLabel::OnEnabled() {
    if (!selfLabel)
        selfLabel = GetObject().Get<Text>();
    // Copies at once instead of showing the old text until the next step.
    OnStep();
}

void DuplicateLabel::OnStep() {
    if (referenceLabel && selfLabel && selfLabel->text != referenceLabel->text)
        selfLabel->SetText(referenceLabel->text);
}

void TextColorSetter::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, TextColorSetter, defaultTxtColor, myTxtColor, vipTxtColor, scorePendingTxtColor);
}

// Another player's name gets the default colour even when isUploadPending is true; the pending
// colour is just for one's own.
void TextColorSetter::SetColor(bool isMe, bool isUploadPending) {
    if (Ref<Text> text = GetObject().Get<Text>())
        text->color = !isMe ? defaultTxtColor : isUploadPending ? scorePendingTxtColor : myTxtColor;
}

EnumNames NamesOf(SetFont::FontClass) {
    return {{"Billing", 0},    {"PageTitle", 1},         {"PopupCurvedTitle", 2}, {"HighlightedText", 3},
            {"NormalText", 4}, {"NormalStylishText", 5}, {"ButtonText", 6},       {"NumberText", 7}};
}

void SetFont::Describe(Members& m) {
    ZibText::Describe(m);
    ORBRUSH_MEMBERS(m, SetFont, fontClass, SetThemeColor, blackcherry, courgette, handlee, indieflower,
                    comfortaBold, arial);
}

void SetFont::OnStarted() {
    Text* writing = Writing();
    if (!writing)
        return;
    // Indexed by fontClass, so the order must follow the enum: PageTitle is 1 and takes courgette,
    // NumberText is 7 and takes arial. A new role needs an entry here and in NamesOf.
    const std::string* const fonts[] = {&handlee, &courgette, &comfortaBold, &indieflower,
                                        &handlee, &courgette, &handlee,      &arial};
    writing->font = *fonts[fontClass];
    if (fontClass == Billing || fontClass == ButtonText)
        writing->align = TextAlign::Centre;
    // Billing gets its colour whatever SetThemeColor says; the other roles keep theirs unless it
    // is set.
    if (fontClass == Billing)
        writing->color = BILLING_COLOR;
    else if (SetThemeColor && fontClass == HighlightedText)
        writing->color = {0, 0, 0, 1};
    else if (SetThemeColor &&
             (fontClass == NormalText || fontClass == NormalStylishText || fontClass == ButtonText))
        writing->color = THEME_COLOR;
    writing->bestFit = true;
    writing->maxSize = LARGEST_SIZE;
}

} // namespace orbrush
