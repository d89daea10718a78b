#pragma once

#include "engine/draw/text.h"
#include "engine/object/signal.h"

#include <string>

namespace orbrush {

/// The one way in which the game writes on its `Text`s: it follows the direction of the player's language.
/// The kinds in row_text.h show a row of the text table and keep up with changes of the language.
class ZibText : public Component {
public:
    bool allowRTL = true; // follow the language's direction
    bool isForcedRTL = false;
    Signal<> OnTextChanged;

    void Set(const std::string& newText);
    std::string Get(); // empty without a Text
    /// Called at the start, and whenever a language is chosen.
    virtual void Refresh();

    void SetForcedRTL(bool on) { isForcedRTL = on; }
    bool GetRTL();
    void SetColor(Color color);
    void SetFont(const std::string& font); // one of resources/fonts.txt
    std::string GetFont();
    void SetFontSize(float size);
    void SetFontMaterial(const MaterialRef<TextMaterial>& material);
    void SetSpacing(float spacing); // after each letter, as a share of their size
    void SetMargin(float left, float top, float right, float bottom);
    void SetBestFit(bool on);
    bool GetBestFit();
    /// The whole size at which it would fit now, whether it is fitted or not.
    int GetBestFitFontSize();

    void OnCreated() override { Begin(); }
    static void Describe(Members& members);

protected:
    /// Null when there is nothing to write on.
    Text* Writing();

private:
    void Begin(); // also for one that is written on before it was first seen
    void SetText(std::string newText) { Set(newText); }

    Ref<Text> text;
    bool hasBegun = false;
};

} // namespace orbrush
