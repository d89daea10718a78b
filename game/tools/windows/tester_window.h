#pragma once

#include "engine/object/component.h"

#include <string>
#include <vector>

namespace orbrush {

/// To join: the makers, with a window for testers.
/// A window for testers. What stands in it is told anew in each step, and answers at once whether it was
/// pressed:
///
///     void TestLevels::Show() {
///         Heading("Level");
///         Field(level);
///         if (Button("Unlock +"))
///             TesterLevels::Instance()->UnlockPlus(NumberIn(level));
///     }
///
/// The widgets are those of the kit. They stay as long as the same calls come in the same order, and where
/// they fit a row they share it. A closed window is a small button at the screen's edge, and tells nothing.
class TesterWindow : public Component {
public:
    // --- Set in the template (tools/Window)
    Ref<Object> window, opener;
    Ref<Object> contents;

    void Open();
    void Close();
    bool IsOpen() const;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

protected:
    virtual void Show() = 0;

    void Heading(const std::string& text);
    void Label(const std::string& text);
    bool Button(const std::string& caption);
    /// A switch, or one of several. A long caption has a row of its own where half of one is narrow.
    bool Choice(const std::string& caption, bool isOn, bool isLong = false);
    /// What the tester writes. A wide one leaves its row room for one button.
    void Field(std::string& text, const std::string& hint = {}, bool isWide = false);
    void NewRow() { freeColumns = 0; }

    /// What is no number counts as 0.
    static int NumberIn(const std::string& text);

private:
    struct Widget {
        std::string kind; // its template
        Ref<Object> object;
        std::string text = {}; // in a field
    };
    static constexpr size_t NONE = size_t(-1);

    float Width() const;
    int Columns() const;
    Object& InRow(const std::string& kind, float columns = 1);
    Object& Keep(const std::string& kind, Object& parent);
    void DropFrom(size_t first);
    bool WasPressed() const { return pressed == next - 1; } // the last one

    std::vector<Widget> widgets; // also the rows that hold them
    size_t next = 0;
    size_t pressed = NONE;
    bool isNew = false; // the last one
    Ref<Object> row;
    float freeColumns = 0; // in it
};

} // namespace orbrush
