#pragma once

#include "engine/draw/picture.h"
#include "game/ui/text/text_strings.h"

/// What shows or looks otherwise in some languages.
namespace orbrush {

/// Shows its object only while the game speaks English.
class EnglishOnly : public Component {
public:
    void OnCreated() override { TextStrings::LanguageChanged.Add(this, &EnglishOnly::Check); }
    void OnEnabled() override { Check(); }

protected:
    virtual bool IsWanted(bool isEnglish) const { return isEnglish; }

private:
    void Check();
};

class NonEnglishOnly : public EnglishOnly {
protected:
    bool IsWanted(bool isEnglish) const override { return !isEnglish; }
};

/// Shows another picture when the game begins in another language than English.
class ImageLocalization : public Component {
public:
    Picture nonEnglish;
    void OnStarted() override;
    static void Describe(Members& members);
};

/// Colours a text by whether the language is written in letters like ours.
class UnicodeFontColorController : public Component {
public:
    Color normalColor, unicodeColor;
    void OnStarted() override;
    static void Describe(Members& members);
};

class ZibText;

/// Moves a text that would stand too low in Arabic.
class TextPositionControl : public Component {
public:
    float margin_top = -28;
    void OnCreated() override;
    void OnStarted() override { Place(); }
    static void Describe(Members& members);

private:
    void Place();
    Ref<ZibText> zibText;
};

} // namespace orbrush
