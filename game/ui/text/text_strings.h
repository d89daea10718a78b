#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/text/localization.h"

#include <initializer_list>
#include <string>
#include <string_view>

namespace orbrush {

/// Every text that code shows, in the player's language:
///
///     TextStrings::Get(rowIds::ID_PLAY)
///     TextStrings::GetFmt(rowIds::ID_ADDED_GOLD, 50)
///
/// Which fonts a language needs stands in resources/fonts.txt.
class TextStrings : public ZibSingleton<TextStrings> {
public:
    static constexpr const char* PP_KEY = "LanguageCode";

    /// Empty before the start-up has made this manager.
    static std::string Get(rowIds id);
    /// By the row's name; one that doesn't exist counts as HEADER_CODE.
    static std::string Get(std::string_view rowName) { return Get(GetEnumIdFromString(rowName)); }
    /// With texts or whole numbers in place of {0} and {1}. The first one picks the text's form, see FormFor.
    template <class... Values> static std::string GetFmt(rowIds id, const Values&... values) {
        static_assert(sizeof...(values) > 0);
        return Fill(Get(id), {AsText(values)...});
    }
    /// The word that goes with a number, for the few rows that stand behind one: "days".
    static std::string GetCounted(rowIds id, int64_t count);
    static rowIds GetEnumIdFromString(std::string_view rowName);

    /// Raised when a language is chosen and all of this is up to date.
    static constexpr Notice<> LanguageChanged;
    static bool IsRTL(); // written from right to left
    static bool IsRTL(const std::string& code);

    std::string LanguageCode = "EN";       // a column of the text table
    std::string LanguageValue = "English"; // what the language calls itself
    bool IsEnglish() const { return LanguageCode == "EN"; }
    bool IsCJK() const;
    bool IsUnicode() const; // not written in letters like ours

    static bool IsSupported(std::string_view code);
    /// Makes a language the game's, and remembers it. A code that isn't supported changes nothing.
    void Initialize(const std::string& code);

    void Init() override;

private:
    bool SetLanguage(const std::string& deviceLanguage);
    /// For all that writes numbers.
    void TellNumberForms() const;
    static std::string Fill(const std::string& forms, std::initializer_list<std::string> values);
    static std::string AsText(std::string_view text) { return std::string(text); }
    static std::string AsText(int64_t number);
    static std::string AsText(int number) { return AsText(int64_t(number)); }
};

} // namespace orbrush
