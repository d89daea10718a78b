#pragma once

#include "engine/base/file_lock.h"

#include <filesystem>
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace orbrush {

enum class StoreState {
    Saving,      ///< every change is in the file
    DiskFull,    ///< changes are kept in memory and tried again
    CannotWrite, ///< likewise, for any other reason
    ReadOnly,    ///< all that was saved is there, but nothing new is saved
    Unavailable, ///< the file can't even be read: nothing is saved, and nothing stored was touched
    NoRoom,      ///< the disk was too full to open or repair the file; what could be read is there
    NoPlace,     ///< there is no file yet, and none can be made
    Newer,       ///< likewise, since a later version of the game wrote it
    InUse,       ///< likewise, since another running game has it
};

struct StoreError : std::runtime_error {
    StoreError(StoreState state, const std::string& text) : std::runtime_error(text), state(state) {}
    StoreState state;
};

struct Row {
    std::string key, value;

    /// An empty row stays where one was deleted, so that no repair brings that back from an older copy.
    bool IsDeleted() const { return value.empty(); }
};

/// Of the files that this game writes. One with a higher number is left alone; it stands in two places, since
/// a wrong byte must not look like a later game.
constexpr int STORE_VERSION = 1;
/// Of a file whose readable rows were taken over whole, but that may still lack what only the copy has.
constexpr int REPAIRED_VERSION = -1;

/// Rows of bytes in one SQLite file that a single running game owns. What a call has written survives a
/// kill right after it; a power cut may take the last moments. Calls throw StoreError.
class RowFile {
public:
    /// Opens or makes the file. A damaged one is copied aside, and its readable rows are taken over; of a
    /// damaged log, what comes before the damage.
    explicit RowFile(const std::filesystem::path& file);
    ~RowFile();

    /// False for a file that was just made or repaired, until somebody has seen to what it lacks.
    bool IsComplete() const { return isComplete; }
    void MarkComplete() { SetVersion(STORE_VERSION); }
    void SetVersion(int version);

    /// With those that are deleted.
    std::vector<Row> Rows() { return Read("SELECT key, value FROM rows"); }
    void Put(const Row& row);
    void Delete(const std::string& key) { Put({key, {}}); }
    /// Moves a row that can't be understood to a table of its own, where nobody overwrites it.
    void SetAside(const Row& row);
    std::vector<Row> RowsSetAside() { return Read("SELECT key, value FROM set_aside"); }
    /// Makes it an ordinary row again.
    void TakeBack(const Row& row);
    /// Saves all that the function writes, or nothing of it.
    void Together(const std::function<void()>& write);

    /// Waits until all that was written is on the disk: no power cut takes it.
    void Secure();
    /// Whether changes are still in the log alone, where damage can take the latest of them unnoticed.
    bool HasLog() const;

    /// Closing leaves the files as a killed game would.
    void CloseAsIfKilled();

    /// The copy of the damaged file, when one was found at opening.
    const std::optional<std::filesystem::path>& DamagedCopy() const { return damagedCopy; }

private:
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

    void Lock();
    void Open();
    void CheckVersion();
    void CheckForDamage();
    void KeepDamaged();
    void ReplaceDamagedFile();
    void FinishReplacing();
    std::vector<Row> Read(const char* select);
    Statement Prepare(const char* sql);
    void Run(const Statement& statement, std::initializer_list<const std::string*> values = {});
    void Execute(const char* sql) { Run(Prepare(sql)); }

    std::filesystem::path file;
    std::optional<std::filesystem::path> damagedCopy;
    std::unique_ptr<FileLock> lock;
    std::unique_ptr<sqlite3, Closer> database;
    Statement put, remove, setAside;
    bool isComplete = false, isLogSound = true;
};

/// Makes a file of these rows, which takes its place once it is whole and on the disk. Throws as RowFile
/// does.
void WriteRowFile(const std::filesystem::path& file, const std::vector<Row>& rows,
                  int version = STORE_VERSION);

} // namespace orbrush
