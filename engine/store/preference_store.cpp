#include "engine/store/preference_store.h"

#include "engine/base/log.h"

#include <charconv>
#include <limits>

namespace orbrush {

namespace {

// A value is written as its type's letter and its text: "i42", "tOrbrush".

template <class Number> std::string NumberText(char type, Number number) {
    char text[40] = {type};
    return {text, std::to_chars(text + 1, std::end(text), number).ptr};
}

std::string ValueText(const StoredValue& value) {
    struct Writer {
        std::string operator()(bool flag) const { return flag ? "b1" : "b0"; }
        std::string operator()(int64_t number) const { return NumberText('i', number); }
        std::string operator()(double number) const { return NumberText('d', number); }
        std::string operator()(const std::string& text) const { return "t" + text; }
    };
    return std::visit(Writer{}, value);
}

template <class Number> std::optional<StoredValue> ParseNumber(std::string_view text) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        return {};
    return number;
}

std::optional<StoredValue> ParseValue(std::string_view text) {
    if (text == "b0" || text == "b1")
        return text == "b1";
    if (text.starts_with('i'))
        return ParseNumber<int64_t>(text.substr(1));
    if (text.starts_with('d'))
        return ParseNumber<double>(text.substr(1));
    if (text.starts_with('t'))
        return std::string(text.substr(1));
    return {};
}

template <class T> T As(std::optional<StoredValue> value, T defaultValue) {
    if (value)
        if (T* stored = std::get_if<T>(&*value))
            return std::move(*stored);
    return defaultValue;
}

} // namespace

std::string RowCodec::KeyOf(std::string_view name) const {
    return std::string(name);
}

Row RowCodec::Write(std::string_view name, const StoredValue& value) const {
    return {std::string(name), ValueText(value)};
}

std::optional<RowCodec::Entry> RowCodec::Read(const Row& row) const {
    if (auto value = ParseValue(row.value))
        return Entry{row.key, *std::move(value)};
    return {};
}

PreferenceStore::PreferenceStore(const std::filesystem::path& folder)
    : PreferenceStore(folder / "plain.db", std::make_unique<RowCodec>) {}

PreferenceStore::PreferenceStore(const std::filesystem::path& path, const CodecMaker& makeCodec) {
    try {
        file = std::make_unique<RowFile>(path);
        codec = makeCodec();
        Load();
    } catch (const StoreError& error) {
        SetProblem(error.state, error.what());
        file = nullptr;
        rows.clear();
        if (!codec)
            codec = std::make_unique<RowCodec>();
    }
}

PreferenceStore::~PreferenceStore() {
    Flush();
}

void PreferenceStore::Load() {
    std::vector<Row> damaged;
    file->ForEach([&](Row row) {
        if (auto entry = codec->Read(row))
            rows.emplace(std::move(entry->name), std::move(row));
        else
            damaged.push_back(std::move(row));
    });
    for (const Row& row : damaged)
        file->SetAside(row);

    if (file->DamagedCopy())
        damage =
            "The saved game was damaged. What could be read of it was kept; the damaged file is now called " +
            file->DamagedCopy()->filename().string() + ".";
    else if (!damaged.empty())
        damage = "Damaged values in the saved game were set aside: " + std::to_string(damaged.size()) + ".";
    if (!damage.empty())
        LogError(damage);
}

std::optional<StoredValue> PreferenceStore::Get(std::string_view name) const {
    auto row = rows.find(name);
    if (row == rows.end())
        return {};
    auto entry = codec->Read(row->second);
    return entry ? std::optional(std::move(entry->value)) : std::nullopt;
}

int64_t PreferenceStore::GetLong(std::string_view name, int64_t defaultValue) const {
    return As<int64_t>(Get(name), defaultValue);
}

int32_t PreferenceStore::GetInt(std::string_view name, int32_t defaultValue) const {
    int64_t number = GetLong(name, defaultValue);
    return number == int32_t(number) ? int32_t(number) : defaultValue;
}

double PreferenceStore::GetDouble(std::string_view name, double defaultValue) const {
    return As<double>(Get(name), defaultValue);
}

float PreferenceStore::GetFloat(std::string_view name, float defaultValue) const {
    return float(GetDouble(name, defaultValue));
}

bool PreferenceStore::GetBool(std::string_view name, bool defaultValue) const {
    return As<bool>(Get(name), defaultValue);
}

std::string PreferenceStore::GetText(std::string_view name, std::string_view defaultValue) const {
    return As<std::string>(Get(name), std::string(defaultValue));
}

void PreferenceStore::Set(std::string_view name, const StoredValue& value) {
    if (Get(name) == value)
        return;
    auto row = rows.insert_or_assign(std::string(name), codec->Write(name, value)).first;
    Save(row->first);
}

void PreferenceStore::DeleteKey(std::string_view name) {
    auto row = rows.find(name);
    if (row == rows.end())
        return;
    std::string key = row->first;
    rows.erase(row);
    Save(key);
}

void PreferenceStore::DeleteAll() {
    for (auto& [name, row] : rows)
        unsaved.insert(name);
    rows.clear();
    Flush();
}

std::vector<std::string> PreferenceStore::Keys() const {
    std::vector<std::string> names;
    for (auto& [name, row] : rows)
        names.push_back(name);
    return names;
}

void PreferenceStore::Together(const std::function<void()>& change) {
    struct Group {
        PreferenceStore& store;
        explicit Group(PreferenceStore& store) : store(store) { ++store.openGroups; }
        ~Group() {
            --store.openGroups;
            store.Flush();
        }
    } group(*this);
    change();
}

void PreferenceStore::Save(const std::string& name) {
    unsaved.insert(name);
    Flush();
}

bool PreferenceStore::Flush() {
    if (!file)
        return false;
    if (unsaved.empty() || openGroups > 0)
        return unsaved.empty();
    auto write = [this] {
        for (const std::string& name : unsaved) {
            auto row = rows.find(name);
            if (row != rows.end())
                file->Put(row->second);
            else
                file->Remove(codec->KeyOf(name));
        }
    };
    try {
        if (unsaved.size() == 1)
            write();
        else
            file->Together(write);
    } catch (const StoreError& error) {
        SetProblem(error.state, error.what());
        return false;
    }
    unsaved.clear();
    state = StoreState::Saving;
    problem.clear();
    return true;
}

void PreferenceStore::SetProblem(StoreState newState, const std::string& text) {
    if (problem != text)
        LogError(text);
    state = newState;
    problem = text;
}

void PreferenceStore::Kill() {
    if (file)
        file->CloseAsIfKilled();
    file = nullptr;
}

} // namespace orbrush
