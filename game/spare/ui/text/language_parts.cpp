/*
 * Adapts objects to the language held by TextStrings: whether they show, which picture and colour
 * they have, and how a text is placed. Visibility is checked again whenever the language changes,
 * and placement whenever the text does. Picture and colour are chosen once, at the start. Without
 * a TextStrings instance, objects stay as they are, except that placement falls back to no margin.
 */
#include "game/spare/ui/text/language_parts.h"

#include "engine/draw/image.h"
#include "engine/draw/sprite_renderer.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<EnglishOnly> ENGLISH_ONLY("EnglishOnly");
const ComponentName<NonEnglishOnly> NON_ENGLISH_ONLY("NonEnglishOnly");
const ComponentName<ImageLocalization> IMAGE_LOCALIZATION("ImageLocalization");
const ComponentName<UnicodeFontColorController> FONT_COLOR_CONTROLLER("UnicodeFontColorController");
const ComponentName<TextPositionControl> TEXT_POSITION_CONTROL("TextPositionControl");
} // namespace

// Runs on enabling and on LanguageChanged. The event matters because an object that was switched
// off here isn't enabled again by itself. NonEnglishOnly turns the answer round through IsWanted.
void EnglishOnly::Check() {
    if (TextStrings::HasInstance())
        GetObject().SetActive(IsWanted(TextStrings::Instance()->IsEnglish()));
}

void ImageLocalization::Describe(Members& m) {
    Component::Describe(m);
    m.Add("nonEnglish", &ImageLocalization::nonEnglish);
}

void ImageLocalization::OnStarted() {
    if (!TextStrings::HasInstance() || TextStrings::Instance()->IsEnglish())
        return;
    // The picture may be drawn by either component, so both are looked for.
    if (Ref<SpriteRenderer> renderer = GetObject().Get<SpriteRenderer>())
        renderer->sprite = nonEnglish;
    if (Ref<Image> image = GetObject().Get<Image>())
        image->sprite = nonEnglish;
}

void UnicodeFontColorController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, UnicodeFontColorController, normalColor, unicodeColor);
}

void UnicodeFontColorController::OnStarted() {
    if (Ref<Text> text = GetObject().Get<Text>(); text && TextStrings::HasInstance())
        text->color = TextStrings::Instance()->IsUnicode() ? unicodeColor : normalColor;
}

void TextPositionControl::Describe(Members& m) {
    Component::Describe(m);
    m.Add("margin_top", &TextPositionControl::margin_top);
}

void TextPositionControl::OnCreated() {
    if ((zibText = GetObject().Get<ZibText>()))
        zibText->OnTextChanged.Add(this, &TextPositionControl::Place);
}

// Other languages get 0 rather than being skipped, which takes the Arabic margin away again after
// a change of language.
void TextPositionControl::Place() {
    const bool isArabic = TextStrings::HasInstance() && TextStrings::Instance()->LanguageCode == "AR";
    if (zibText)
        zibText->SetMargin(0, isArabic ? margin_top : 0, 0, 0);
}

} // namespace orbrush
