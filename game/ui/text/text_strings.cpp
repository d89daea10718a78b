#include "game/ui/text/text_strings.h"

#include "engine/draw/text_pictures.h"
#include "engine/store/preference_store.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/number_forms.h"
#include "game/core/string_lib.h"
#include "game/text/counted_words.h"
#include "game/text/row_ids.h"
#include "platform/device/language.h"

#include <algorithm>
#include <strings.h>

namespace orbrush {
namespace {

constexpr std::string_view CJK_LANGUAGES[] = {"JA", "KO", "ZH-TW", "ZH-CN"};
constexpr std::string_view RTL_LANGUAGES[] = {"AR"};

template <size_t N> bool IsOneOf(const std::string& code, const std::string_view (&codes)[N]) {
    return std::find(std::begin(codes), std::end(codes), code) != std::end(codes);
}

const LocalizationRow& TableRow(rowIds id) {
    return *Localization::Instance().GetRow(id);
}

std::string LanguageOfDevice() {
    const std::string& given = App().options.language;
    return given.empty() ? DeviceLanguage() : given;
}

/// 12500 for "<b>12,500</b>".
int64_t CountIn(const std::string& value) {
    int64_t count = 0;
    bool isTag = false;
    for (const char letter : value) {
        isTag = letter == '<' || (isTag && letter != '>');
        if (!isTag && letter >= '0' && letter <= '9')
            count = (count * 10 + letter - '0') % 1'000'000'000;
    }
    return count;
}

} // namespace

bool TextStrings::IsCJK() const {
    return IsOneOf(LanguageCode, CJK_LANGUAGES);
}
bool TextStrings::IsUnicode() const {
    return IsCJK() || IsOneOf(LanguageCode, RTL_LANGUAGES);
}
bool TextStrings::IsRTL() {
    return HasInstance() && IsRTL(Instance()->LanguageCode);
}
bool TextStrings::IsRTL(const std::string& code) {
    return IsOneOf(code, RTL_LANGUAGES);
}

void TextStrings::Init() {
    if (!IsMe())
        return;
    if (!App().plainStore->HasKey(PP_KEY))
        SetLanguage(LanguageOfDevice());
    Initialize(App().plainStore->GetText(PP_KEY, LanguageCode));
}

bool TextStrings::SetLanguage(const std::string& deviceLanguage) {
    const LocalizationRow& names = TableRow(rowIds::HEADER_SYSTEM_CODE);
    std::string found = deviceLanguage.find("Chinese") == std::string::npos ? "" : "ZH-CN";
    for (int column = names.Length - 1; column >= 0; --column)
        if (strcasecmp(names[column].c_str(), deviceLanguage.c_str()) == 0)
            found = TableRow(rowIds::HEADER_CODE)[column];
    if (found.empty())
        return false;
    App().plainStore->SetText(PP_KEY, LanguageCode = found);
    return true;
}

bool TextStrings::IsSupported(std::string_view code) {
    return !TableRow(rowIds::HEADER_CODE).GetStringData(code).empty();
}

void TextStrings::Initialize(const std::string& code) {
    if (IsSupported(code)) {
        LanguageCode = code;
        LanguageValue = TableRow(rowIds::HEADER_VALUE).GetStringData(code);
        App().plainStore->SetText(PP_KEY, code);
        App().Service<TextPictures>().language = code;
        TellNumberForms();
        LanguageChanged();
    }
    ZibLog::Warn("System = " + LanguageOfDevice() + ", User Requested = " + code +
                 ", Game Language = " + LanguageCode + ", IsUnicode=" + TrueOrFalse(IsUnicode()));
}

void TextStrings::TellNumberForms() const {
    for (const TextLanguage& language : Localization::Instance().languages)
        if (language.code == LanguageCode)
            App().Service<NumberForms>() = NumberForms(language.number, language.percent, language.price);
    App().Service<DurationWords>().days = [](int64_t count) {
        const bool isApart = !HasInstance() || !Instance()->IsCJK(); // "5 days", but "5日"
        return std::to_string(count) + (isApart ? " " : "") + GetCounted(rowIds::ID_DAYS, count);
    };
}

std::string TextStrings::Get(rowIds id) {
    const LocalizationRow* row = HasInstance() ? Localization::Instance().GetRow(id) : nullptr;
    return row ? row->GetStringData(Instance()->LanguageCode) : "";
}

std::string TextStrings::GetCounted(rowIds id, int64_t count) {
    return FormFor(count, Get(id), HasInstance() ? Instance()->LanguageCode : "");
}

/// Up to there it may be a level, which is rather a name.
std::string TextStrings::AsText(int64_t number) {
    constexpr int64_t LONGEST_IN_ONE = 9999;
    return number > LONGEST_IN_ONE ? ZibStringLib::getNumberString(number) : std::to_string(number);
}

rowIds TextStrings::GetEnumIdFromString(std::string_view rowName) {
    return Localization::Instance().FindId(rowName).value_or(rowIds::HEADER_CODE);
}

/// In one pass: what is filled in may itself hold braces.
std::string TextStrings::Fill(const std::string& forms, std::initializer_list<std::string> values) {
    const std::string text =
        FormFor(CountIn(*values.begin()), forms, HasInstance() ? Instance()->LanguageCode : "");
    std::string filled;
    for (size_t i = 0; i < text.size(); ++i) {
        const bool isPlace = text[i] == '{' && i + 2 < text.size() && text[i + 2] == '}';
        const size_t number = isPlace ? size_t(text[i + 1] - '0') : values.size();
        if (number < values.size()) {
            filled += values.begin()[number];
            i += 2;
        } else {
            filled += text[i];
        }
    }
    return filled;
}

} // namespace orbrush
