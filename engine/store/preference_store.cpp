#include "engine/store/preference_store.h"

#include "engine/base/keep_aside.h"
#include "engine/base/log.h"
#include "engine/store/salvage.h"

#include <charconv>
#include <limits>

namespace orbrush {

namespace {

/// The latest second copy's, among the values.
constexpr std::string_view COPY_NUMBER = "SecondCopy";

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

/// Takes the deleted ones out and returns their keys.
std::set<std::string> TakeDeleted(std::vector<Row>& rows) {
    std::set<std::string> deleted;
    for (const Row& row : rows)
        if (row.IsDeleted())
            deleted.insert(row.key);
    std::erase_if(rows, [](const Row& row) { return row.IsDeleted(); });
    return deleted;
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
    : PreferenceStore(folder / "plain.db", [](auto&) { return std::make_unique<RowCodec>(); }) {}

PreferenceStore::PreferenceStore(const std::filesystem::path& path, const CodecMaker& makeCodec,
                                 bool wasThere)
    : path(path), secondCopy(path.string() + ".copy") {
    try {
        file = std::make_unique<RowFile>(path);
        Load(makeCodec);
        if (wasThere && rows.empty() && repair == StoreRepair::None)
            repair = StoreRepair::Lost;
    } catch (const StoreError& error) {
        file = nullptr;
        repair = StoreRepair::None;
        SetState(error);
        if (state != StoreState::InUse && state != StoreState::Newer) {
            state = StoreState::Unavailable;
            ReadWithoutWriting(makeCodec);
            if (state != StoreState::Newer)
                SeeWhatIsInTheWay();
        }
    }
    if (!codec)
        codec = std::make_unique<RowCodec>();
}

PreferenceStore::~PreferenceStore() {
    Flush();
    WaitForSecondCopy();
}

void PreferenceStore::Load(const CodecMaker& makeCodec) {
    std::vector<Row> stored = file->Rows(), copied = SalvageRows(secondCopy);
    const std::vector<Row> aside = file->RowsSetAside();
    deleted = TakeDeleted(stored);
    const bool wasEmpty = stored.empty(), wasComplete = file->IsComplete();
    codec = makeCodec({aside, stored, copied});
    std::vector<Row> damaged = TakeReadable(std::move(stored));
    const int64_t unknown = wasComplete && damaged.empty() ? 0 : std::numeric_limits<int64_t>::max();
    if (NumberOf(copied) > GetLong(COPY_NUMBER, unknown))
        return CatchUp(copied, makeCodec);
    const size_t readable = rows.size();
    const std::vector<Row> returned = TakeMissing(aside);
    if (wasComplete && damaged.empty() && returned.empty() && !file->DamagedCopy())
        return RenewSecondCopy();

    TakeDeleted(copied);
    const size_t restored = TakeMissing(copied).size();
    if (readable == 0)
        AddUnreadable(copied, deleted, damaged);
    const bool isLocked = readable == 0 && !damaged.empty();
    if (!returned.empty())
        repair = StoreRepair::Returned;
    else if (readable + restored == 0 && (isLocked || file->DamagedCopy()))
        repair = StoreRepair::Locked;
    else if (restored > 0 && wasEmpty)
        repair = StoreRepair::Restored;
    else if (restored > 0 || !damaged.empty() || file->DamagedCopy())
        repair = StoreRepair::Mended;
    if (repair != StoreRepair::None)
        LogError(
            "Saved values: " + std::to_string(readable) + " were readable, " +
            std::to_string(damaged.size()) + " damaged ones were set aside, " + std::to_string(restored) +
            " came from the second copy, " + std::to_string(returned.size()) + " can be read again." +
            (file->DamagedCopy() ? " The damaged file is now " + file->DamagedCopy()->string() + "." : ""));
    if (isLocked) // in a file of its own too, which no later damage reaches
        WriteRowFile(NameForKeeping(path, "unreadable"), damaged);
    try {
        file->Together([&] {
            for (const Row& row : damaged)
                file->SetAside(row);
            for (const Row& row : returned)
                file->TakeBack(row);
            WriteUnsaved();
            file->MarkComplete();
        });
        unsaved.clear();
    } catch (const StoreError& error) {
        return SetState(error); // and the next start tries again
    }
    if (!rows.empty())
        RenewSecondCopy(); // or the next repair would take what is older still
}

int64_t PreferenceStore::NumberOf(const std::vector<Row>& copied) const {
    const std::string key = codec->KeyOf(COPY_NUMBER);
    for (const Row& row : copied)
        if (row.key == key)
            if (const auto entry = codec->Read(row))
                return As<int64_t>(entry->value, 0);
    return 0;
}

/// The file takes over what the copy tells, and is then read as any other.
void PreferenceStore::CatchUp(const std::vector<Row>& copied, const CodecMaker& makeCodec) {
    LogError("Saved values: the latest changes were lost, and come from the second copy.");
    file->Together([&] {
        for (const Row& row : copied)
            if (row.IsDeleted() || codec->Read(row))
                file->Put(row);
    });
    rows.clear();
    Load(makeCodec);
    if (repair == StoreRepair::None)
        repair = StoreRepair::Mended;
}

/// Returns the damaged ones.
std::vector<Row> PreferenceStore::TakeReadable(std::vector<Row> stored) {
    std::vector<Row> damaged;
    for (Row& row : stored) {
        if (auto entry = codec->Read(row))
            rows.emplace(std::move(entry->name), std::move(row));
        else
            damaged.push_back(std::move(row));
    }
    return damaged;
}

/// Returns those that were taken.
std::vector<Row> PreferenceStore::TakeMissing(const std::vector<Row>& others) {
    std::vector<Row> taken;
    for (const Row& row : others) {
        if (deleted.contains(row.key))
            continue;
        auto entry = codec->Read(row);
        if (entry && rows.try_emplace(entry->name, row).second) {
            unsaved.insert(entry->name);
            taken.push_back(row);
        }
    }
    return taken;
}

/// The second copy is soon overwritten: what only that still has must not go with it.
void PreferenceStore::AddUnreadable(const std::vector<Row>& copied, std::set<std::string> known,
                                    std::vector<Row>& damaged) const {
    for (const Row& row : damaged)
        known.insert(row.key);
    for (const Row& row : copied)
        if (!codec->Read(row) && known.insert(row.key).second)
            damaged.push_back(row);
}

void PreferenceStore::ReadWithoutWriting(const CodecMaker& makeCodec) {
    rows.clear();
    try {
        std::vector<Row> stored = SalvageRows(path);
        TakeDeleted(stored);
        if (stored.empty())
            stored = SalvageRows(secondCopy);
        if (stored.empty())
            return;
        codec = makeCodec({stored});
        TakeReadable(std::move(stored));
        if (!rows.empty())
            state = StoreState::ReadOnly;
    } catch (const StoreError& error) {
        SetState(error);
    }
}

void PreferenceStore::SeeWhatIsInTheWay() {
    constexpr uintmax_t LEAST_ROOM = 256 * 1024; // less than a saved game and what its repair needs
    std::error_code unknown;
    std::filesystem::path folder = path.parent_path();
    while (!std::filesystem::exists(folder, unknown) && folder.has_relative_path())
        folder = folder.parent_path();
    const std::filesystem::space_info disk = std::filesystem::space(folder, unknown);
    if (!unknown && disk.available < LEAST_ROOM)
        state = StoreState::NoRoom;
    else if (state == StoreState::Unavailable && !std::filesystem::exists(path, unknown) &&
             !std::filesystem::exists(secondCopy, unknown))
        state = StoreState::NoPlace;
}

/// Written in the background, so that nobody waits for it. What it holds is on the disk before: it must never
/// be newer than the file.
void PreferenceStore::RenewSecondCopy() {
    isCopyDue = openGroups > 0;
    if (isCopyDue)
        return;
    if (file && file->HasLog()) // what is in the file itself can't be lost unnoticed
        SetLong(COPY_NUMBER, GetLong(COPY_NUMBER) + 1);
    if (!Secure())
        return;
    WaitForSecondCopy();
    copiedRows = std::make_shared<const Rows>(rows);
    copying = std::thread([copied = copiedRows, deleted = deleted, path = secondCopy] {
        std::vector<Row> written;
        for (const std::string& key : deleted)
            written.push_back({key, {}});
        for (auto& [name, row] : *copied)
            written.push_back(row);
        try {
            WriteRowFile(path, written);
        } catch (const std::exception& error) {
            LogWarning("No second copy of the saved game: " + std::string(error.what()));
        }
    });
}

void PreferenceStore::WaitForSecondCopy() {
    if (copying.joinable())
        copying.join();
}

std::optional<StoredValue> PreferenceStore::Find(const Rows& all, std::string_view name) const {
    auto row = all.find(name);
    if (row == all.end())
        return {};
    auto entry = codec->Read(row->second);
    return entry ? std::optional(std::move(entry->value)) : std::nullopt;
}

std::optional<StoredValue> PreferenceStore::Get(std::string_view name) const {
    return Find(rows, name);
}

std::optional<StoredValue> PreferenceStore::GetCopied(std::string_view name) const {
    return copiedRows ? Find(*copiedRows, name) : std::nullopt;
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
    WaitForSecondCopy();
    std::error_code ignored;
    if (file) // first, since a kill in between must not leave a copy of what is gone
        std::filesystem::remove(secondCopy, ignored);
    for (const std::string& name : Keys()) {
        rows.erase(name);
        unsaved.insert(name);
    }
    Flush();
}

std::vector<std::string> PreferenceStore::Keys() const {
    std::vector<std::string> names;
    for (auto& [name, row] : rows)
        if (name != COPY_NUMBER)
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
            if (store.isCopyDue)
                store.RenewSecondCopy();
        }
    } group(*this);
    change();
}

void PreferenceStore::TogetherOrNotAtAll(const std::function<void()>& change) {
    Together([&] {
        auto rowsBefore = rows;
        auto unsavedBefore = unsaved;
        try {
            change();
        } catch (...) {
            rows.swap(rowsBefore);
            unsaved.swap(unsavedBefore);
            throw;
        }
    });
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
    try {
        if (unsaved.size() == 1)
            WriteUnsaved();
        else
            file->Together([this] { WriteUnsaved(); });
    } catch (const StoreError& error) {
        SetState(error);
        return false;
    }
    unsaved.clear();
    isSecure = false;
    state = StoreState::Saving;
    return true;
}

/// A copy that is under way is waited for, too: a store that hears what was given never tells of it again.
bool PreferenceStore::Secure() {
    if (!Flush())
        return false;
    WaitForSecondCopy();
    try {
        if (!isSecure)
            file->Secure();
        isSecure = true;
    } catch (const StoreError& error) {
        SetState(error);
    }
    return isSecure;
}

void PreferenceStore::WriteUnsaved() {
    for (const std::string& name : unsaved) {
        auto row = rows.find(name);
        if (row != rows.end()) {
            file->Put(row->second);
            deleted.erase(row->second.key);
        } else {
            file->Delete(*deleted.insert(codec->KeyOf(name)).first);
        }
    }
}

void PreferenceStore::SetState(const StoreError& error) {
    if (state != error.state)
        LogError("Nothing can be saved: " + std::string(error.what()) + ".");
    state = error.state;
}

void PreferenceStore::Kill() {
    WaitForSecondCopy();
    if (file)
        file->CloseAsIfKilled();
    file = nullptr;
}

} // namespace orbrush
