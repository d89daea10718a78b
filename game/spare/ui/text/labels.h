#pragma once

#include "engine/reflect/describe.h"
#include "game/ui/text/zib_text.h"

#include <string>

/// Texts that are not rows: names, copies, and those that an animation changes.
namespace orbrush {

/// A player's name, cut to what its place can hold.
class TruncateName : public ZibText {
public:
    static constexpr int MAX_WIDTH = 8;
    void SetText(const std::string& text);
    void Refresh() override;
    void OnEnabled() override { Refresh(); }
};

/// Takes texts of the game's language as well as names from anywhere. Every font of the game has the letters
/// of both, so that there is nothing to switch.
class UnicodeManualText : public ZibText {
public:
    void SetUnicode(const std::string& text) { Set(text); }
    void SetPlain(const std::string& text) { Set(text); }
};

/// Lets an animation write: whatever `text` becomes is shown.
class ZibTextSetter : public Component {
public:
    std::string text;
    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    Ref<ZibText> zibText;
    std::string preText;
};

/// Shows what another text shows: for shadows and the like.
class DuplicateLabel : public Component {
public:
    Ref<Text> referenceLabel, selfLabel;
    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);
};

/// The colours of a name in a list of players.
class TextColorSetter : public Component {
public:
    Color defaultTxtColor, myTxtColor, vipTxtColor, scorePendingTxtColor;
    void SetColor(bool isMe, bool isUploadPending);
    static void Describe(Members& members);
};

/// Writes in one of the game's roles.
class SetFont : public ZibText {
public:
    enum FontClass {
        Billing,
        PageTitle,
        PopupCurvedTitle,
        HighlightedText,
        NormalText,
        NormalStylishText,
        ButtonText,
        NumberText
    };
    FontClass fontClass = Billing;
    bool SetThemeColor = false;
    /// Of resources/fonts.txt.
    std::string blackcherry = "display", courgette = "display", comfortaBold = "display";
    std::string handlee = "body", indieflower = "body", arial = "numbers";

    void OnStarted() override;
    static void Describe(Members& members);
};
EnumNames NamesOf(SetFont::FontClass);

} // namespace orbrush
