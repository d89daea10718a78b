#pragma once

#include "engine/store/row_file.h"

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <string_view>
#include <thread>
#include <variant>
#include <vector>

namespace orbrush {

/// Whole numbers of either size are one kind, and so are float and double.
using StoredValue = std::variant<bool, int64_t, double, std::string>;

enum class StoreRepair {
    None,
    Mended,   ///< what was damaged came from the second copy, as far as that had it
    Restored, ///< there was nothing left but the second copy
    Locked,   ///< nothing could be understood: it is kept beside the new values, in case its key comes back
    Returned, ///< what was locked is in use again
    Lost,     ///< there was a saved game, and no file has anything of it
};

/// How names and values are written into rows.
class RowCodec {
public:
    struct Entry {
        std::string name;
        StoredValue value;
    };
    virtual ~RowCodec() = default;
    virtual std::string KeyOf(std::string_view name) const;
    virtual Row Write(std::string_view name, const StoredValue& value) const;
    /// Nothing when the row is damaged.
    virtual std::optional<Entry> Read(const Row& row) const;
};

/// Values by name that outlive the game, whatever ends it: each change is in the file when its call
/// returns. Reading a name that isn't there, or as another type than was written, gives the default.
///
/// A power cut may take the last changes. So before a store, a service or anybody else is told of something,
/// call Secure.
///
/// A second copy is made at each start, once everything is sound, and whenever somebody asks for it. It gives
/// back what is missing or damaged later: value by value, since what the file itself still tells is newer.
/// That holds for deleted values too: a gift that was taken doesn't come again.
///
/// Only a file that has lost its latest changes is behind the copy, and may look sound. So each copy has a
/// number, which the file knows first: if the copy's is higher, all that it tells is newer.
///
/// Nothing here throws. When the file can't be used, the values are kept in memory so that the game can go
/// on, and State and Repair tell what the player should know.
class PreferenceStore {
public:
    /// The plain store of a folder, in "plain.db". Names and values can be read by anybody.
    explicit PreferenceStore(const std::filesystem::path& folder);
    virtual ~PreferenceStore();
    PreferenceStore(const PreferenceStore&) = delete;
    PreferenceStore& operator=(const PreferenceStore&) = delete;

    void SetInt(std::string_view name, int32_t value) { Set(name, int64_t(value)); }
    void SetLong(std::string_view name, int64_t value) { Set(name, value); }
    void SetDouble(std::string_view name, double value) { Set(name, value); }
    void SetBool(std::string_view name, bool value) { Set(name, value); }
    void SetText(std::string_view name, std::string_view value) { Set(name, std::string(value)); }

    int32_t GetInt(std::string_view name, int32_t defaultValue = 0) const;
    int64_t GetLong(std::string_view name, int64_t defaultValue = 0) const;
    double GetDouble(std::string_view name, double defaultValue = 0) const;
    bool GetBool(std::string_view name, bool defaultValue = false) const;
    std::string GetText(std::string_view name, std::string_view defaultValue = {}) const;

    void Set(std::string_view name, const StoredValue& value);
    std::optional<StoredValue> Get(std::string_view name) const;

    bool HasKey(std::string_view name) const { return rows.contains(name); }
    void DeleteKey(std::string_view name);
    /// With the second copy.
    void DeleteAll();
    std::vector<std::string> Keys() const;

    /// Saves the changes that the function makes in one step, so that a kill can't part them: coins, and
    /// the purchase that brought them.
    void Together(const std::function<void()>& change);
    /// The same; but when the function throws, nothing has changed. What it threw goes on to the caller.
    void TogetherOrNotAtAll(const std::function<void()>& change);
    /// Tries again what a full disk kept from being saved. Tells whether all is saved.
    bool Flush();
    /// The same, and waits for the disk: what is saved now outlives a power cut, too.
    bool Secure();
    /// For what can't be had again: it comes back even if the file is damaged before the next start. Inside a
    /// step that is saved together, once that is saved.
    void RenewSecondCopy();
    /// What the second copy would give back.
    std::optional<StoredValue> GetCopied(std::string_view name) const;

    /// What becomes of changes.
    StoreState State() const { return state; }
    /// What had to be done for the file at this start.
    StoreRepair Repair() const { return repair; }

    /// Lets go of the files as a killed game would; from then on values are only kept in memory.
    void Kill();

protected:
    using RowSets = std::vector<std::span<const Row>>;
    /// Gets the rows that the codec should be able to read, or else those of the next set; none at the very
    /// first start. May throw StoreError.
    using CodecMaker = std::function<std::unique_ptr<RowCodec>(const RowSets& sets)>;
    /// Whoever knows that there was something before tells so: then it is told when nothing is left.
    PreferenceStore(const std::filesystem::path& file, const CodecMaker& makeCodec, bool wasThere = false);

private:
    using Rows = std::map<std::string, Row, std::less<>>;
    std::optional<StoredValue> Find(const Rows& all, std::string_view name) const;
    void Load(const CodecMaker& makeCodec);
    int64_t NumberOf(const std::vector<Row>& copied) const;
    void CatchUp(const std::vector<Row>& copied, const CodecMaker& makeCodec);
    void ReadWithoutWriting(const CodecMaker& makeCodec);
    void SeeWhatIsInTheWay();
    std::vector<Row> TakeReadable(std::vector<Row> stored);
    std::vector<Row> TakeMissing(const std::vector<Row>& others);
    void AddUnreadable(const std::vector<Row>& copied, std::set<std::string> known,
                       std::vector<Row>& damaged) const;
    void WaitForSecondCopy();
    void Save(const std::string& name);
    void WriteUnsaved();
    void SetState(const StoreError& error);

    std::unique_ptr<RowFile> file;
    std::unique_ptr<RowCodec> codec;
    Rows rows;
    std::shared_ptr<const Rows> copiedRows;
    std::set<std::string> unsaved;
    int openGroups = 0;
    bool isSecure = false, isCopyDue = false;
    StoreState state = StoreState::Saving;
    StoreRepair repair = StoreRepair::None;
    const std::filesystem::path path, secondCopy;
    std::thread copying;
    std::set<std::string> deleted; // the rows' keys
};

} // namespace orbrush
