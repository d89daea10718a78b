#include "engine/store/row_file.h"

#include "engine/base/keep_aside.h"
#include "engine/store/salvage.h"

#include <cerrno>
#include <cstring>
#include <sqlite3.h>
#include <unistd.h>

namespace orbrush {

namespace {

struct DamagedFile : StoreError {
    DamagedFile()
        : StoreError(StoreState::CannotWrite, "the file is damaged, and is repaired at the next start") {}
};

[[noreturn]] void Fail(int code) {
    switch (code & 0xff) {
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        throw DamagedFile();
    case SQLITE_FULL:
        throw StoreError(StoreState::DiskFull, "the disk is full");
    case SQLITE_BUSY:
        throw StoreError(StoreState::InUse, "another program uses the file");
    default:
        throw StoreError(StoreState::CannotWrite, sqlite3_errstr(code));
    }
}

/// False when it fails, or when there is no log.
bool SyncLog(sqlite3* database) {
    sqlite3_file* log = nullptr;
    sqlite3_int64 size = 0;
    sqlite3_file_control(database, "main", SQLITE_FCNTL_JOURNAL_POINTER, &log);
    if (!log || !log->pMethods || log->pMethods->xFileSize(log, &size) != SQLITE_OK)
        return false;
    return size == 0 || log->pMethods->xSync(log, SQLITE_SYNC_NORMAL) == SQLITE_OK;
}

/// Moves all changes into the file itself, and gives back the log's room.
int EmptyLog(sqlite3* database) {
    return sqlite3_wal_checkpoint_v2(database, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
}

/// The log grows to some megabytes, which may be all that fills the disk.
void WriteMakingRoom(sqlite3* database, const std::function<void()>& write) {
    if (!sqlite3_get_autocommit(database))
        return write(); // a part of what is tried again as a whole
    try {
        write();
    } catch (const StoreError& error) {
        if (error.state != StoreState::DiskFull || EmptyLog(database) != SQLITE_OK)
            throw;
        write();
    }
}

std::filesystem::path With(const std::filesystem::path& file, const char* ending) {
    return file.string() + ending;
}

bool IsMissingOrEmpty(const std::filesystem::path& file) {
    std::error_code missing;
    const auto size = std::filesystem::file_size(file, missing);
    return missing || size == 0;
}

std::string ColumnBytes(sqlite3_stmt* statement, int column) {
    const void* data = sqlite3_column_blob(statement, column); // null when it is empty
    return data ? std::string(static_cast<const char*>(data), size_t(sqlite3_column_bytes(statement, column)))
                : std::string();
}

} // namespace

void RowFile::Closer::operator()(sqlite3* database) const {
    sqlite3_close(database);
}
void RowFile::Closer::operator()(sqlite3_stmt* statement) const {
    sqlite3_finalize(statement);
}

RowFile::RowFile(const std::filesystem::path& file) : file(file) {
    try {
        if (file.has_parent_path())
            std::filesystem::create_directories(file.parent_path());
        Lock();
        FinishReplacing();
        try {
            Open();
        } catch (const DamagedFile&) {
            ReplaceDamagedFile();
            Open();
        }
    } catch (const StoreError& error) {
        const bool isLeftAlone = error.state == StoreState::InUse || error.state == StoreState::Newer;
        throw StoreError(isLeftAlone ? error.state : StoreState::Unavailable, error.what());
    } catch (const std::filesystem::filesystem_error& error) {
        throw StoreError(StoreState::Unavailable, error.code().message());
    }
}

RowFile::~RowFile() = default;

/// SQLite would keep a second game out too, but not while a damaged file is being replaced.
void RowFile::Lock() {
    lock = std::make_unique<FileLock>(With(file, ".lock"), FileLock::GIVES_UP);
    if (!lock->IsOpen())
        throw StoreError(StoreState::Unavailable, std::strerror(errno));
    if (!lock->IsHeld())
        throw StoreError(StoreState::InUse, "the game is already running");
}

void RowFile::Open() {
    const bool hadLog = HasLog();
    if (hadLog && IsMissingOrEmpty(file))
        throw DamagedFile(); // SQLite would throw the log away, and with it the last changes
    if (hadLog && !IsLogWhole(file))
        KeepDamaged(); // SQLite would say nothing
    sqlite3* opened = nullptr;
    int code = sqlite3_open_v2(file.c_str(), &opened, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    database.reset(opened);
    if (code != SQLITE_OK)
        Fail(code);
    if (sqlite3_db_readonly(opened, "main"))
        throw StoreError(StoreState::Unavailable, "the file is write-protected");

    Execute("PRAGMA locking_mode = EXCLUSIVE");
    CheckVersion(); // before anything is written, as is the next
    CheckForDamage();
    Execute("PRAGMA page_size = 4096"); // as salvage.h has it
    Execute("PRAGMA secure_delete = ON");
    Execute("PRAGMA journal_mode = WAL");
    Execute("PRAGMA synchronous = NORMAL");
    Execute("CREATE TABLE IF NOT EXISTS rows (key BLOB PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID");
    Execute(
        "CREATE TABLE IF NOT EXISTS set_aside (key BLOB, value BLOB, time TEXT DEFAULT CURRENT_TIMESTAMP)");
    put = Prepare("INSERT INTO rows VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value");
    remove = Prepare("DELETE FROM rows WHERE key = ?");
    setAside = Prepare("INSERT INTO set_aside (key, value) VALUES (?, ?)");
    if (hadLog) // a killed game's; if the disk is too full now, it waits on
        EmptyLog(opened);
}

void RowFile::CheckVersion() {
    const auto number = [&](const char* select) {
        const Statement version = Prepare(select);
        const int code = sqlite3_step(version.get());
        if (code != SQLITE_ROW)
            Fail(code);
        return sqlite3_column_int(version.get(), 0);
    };
    const int version = number("PRAGMA user_version");
    isComplete = version == STORE_VERSION;
    if (version > STORE_VERSION && version == number("PRAGMA application_id")) {
        CloseAsIfKilled();
        throw StoreError(StoreState::Newer, "a later version of the game wrote the file");
    }
}

void RowFile::CheckForDamage() {
    Statement check = Prepare("PRAGMA quick_check(1)");
    int code = sqlite3_step(check.get());
    if (code != SQLITE_ROW)
        Fail(code);
    if (ColumnBytes(check.get(), 0) != "ok")
        throw DamagedFile();
}

void RowFile::KeepDamaged() {
    std::filesystem::path copy = NameForKeeping(file, "damaged"), log = With(file, "-wal");
    try {
        if (std::filesystem::exists(file))
            std::filesystem::copy_file(file, copy);
        if (std::filesystem::exists(log))
            std::filesystem::copy_file(log, With(copy, "-wal"));
    } catch (...) { // the disk is full, and a part of a copy would only fill it more
        std::error_code ignored;
        std::filesystem::remove(copy, ignored);
        std::filesystem::remove(With(copy, "-wal"), ignored);
        throw;
    }
    damagedCopy = copy;
}

/// The new file is made whole before it takes the damaged one's place, so that a kill or a full disk in
/// between costs nothing.
void RowFile::ReplaceDamagedFile() {
    if (database)
        CloseAsIfKilled();
    for (Statement* statement : {&put, &remove, &setAside})
        *statement = nullptr;
    database = nullptr;

    if (!damagedCopy)
        KeepDamaged();
    WriteRowFile(With(file, ".repaired"), SalvageRows(file), REPAIRED_VERSION);
    FinishReplacing();
}

void RowFile::FinishReplacing() {
    const std::filesystem::path repaired = With(file, ".repaired");
    if (!std::filesystem::exists(repaired))
        return;
    if (VersionOfWholeFile(repaired) != REPAIRED_VERSION) // no repair has left that
        return std::filesystem::rename(repaired, NameForKeeping(repaired, "unknown"));
    std::filesystem::remove(With(file, "-wal")); // or it would be played onto the new file
    std::filesystem::rename(repaired, file);
}

RowFile::Statement RowFile::Prepare(const char* sql) {
    sqlite3_stmt* statement = nullptr;
    int code = sqlite3_prepare_v2(database.get(), sql, -1, &statement, nullptr);
    if (code != SQLITE_OK)
        Fail(code);
    return Statement(statement);
}

void RowFile::Run(const Statement& statement, std::initializer_list<const std::string*> values) {
    int place = 0;
    for (const std::string* value : values)
        sqlite3_bind_blob64(statement.get(), ++place, value->data(), value->size(), SQLITE_STATIC);
    int code;
    do
        code = sqlite3_step(statement.get());
    while (code == SQLITE_ROW);
    sqlite3_reset(statement.get());
    if (code != SQLITE_DONE)
        Fail(code);
}

void RowFile::SetVersion(int version) {
    for (const char* place : {"user_version", "application_id"})
        Execute(("PRAGMA " + std::string(place) + " = " + std::to_string(version)).c_str());
    isComplete = version == STORE_VERSION;
}

std::vector<Row> RowFile::Read(const char* select) {
    std::vector<Row> rows;
    Statement statement = Prepare(select);
    int code;
    while ((code = sqlite3_step(statement.get())) == SQLITE_ROW)
        rows.push_back({ColumnBytes(statement.get(), 0), ColumnBytes(statement.get(), 1)});
    if (code != SQLITE_DONE)
        Fail(code);
    return rows;
}

void RowFile::Put(const Row& row) {
    WriteMakingRoom(database.get(), [&] { Run(put, {&row.key, &row.value}); });
}

void RowFile::SetAside(const Row& row) {
    Run(setAside, {&row.key, &row.value});
    Run(remove, {&row.key});
}

void RowFile::TakeBack(const Row& row) {
    Put(row);
    Run(Prepare("DELETE FROM set_aside WHERE key = ? AND value = ?"), {&row.key, &row.value});
}

void RowFile::Together(const std::function<void()>& write) {
    WriteMakingRoom(database.get(), [&] {
        Execute("BEGIN");
        try {
            write();
            Execute("COMMIT");
        } catch (...) {
            if (!sqlite3_get_autocommit(database.get()))
                Execute("ROLLBACK");
            throw;
        }
    });
}

/// What is on the disk in the log is safe: SQLite takes it from there at the next start. Writing it into the
/// file, too, would make the player wait four times as long. But after a wait that failed the disk may have
/// dropped some of the log, and wouldn't tell again.
void RowFile::Secure() {
    isLogSound = isLogSound && SyncLog(database.get());
    if (isLogSound)
        return;
    if (const int code = EmptyLog(database.get()); code != SQLITE_OK)
        Fail(code);
    isLogSound = true;
}

bool RowFile::HasLog() const {
    return !IsMissingOrEmpty(With(file, "-wal"));
}

void RowFile::CloseAsIfKilled() {
    sqlite3_db_config(database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
}

void WriteRowFile(const std::filesystem::path& file, const std::vector<Row>& rows, int version) {
    const std::filesystem::path fresh = With(file, ".new"), log = With(fresh, "-wal"),
                                lock = With(fresh, ".lock");
    const auto removeAll = [&] {
        std::error_code ignored;
        for (const std::filesystem::path& part : {log, fresh, lock})
            std::filesystem::remove(part, ignored);
    };
    removeAll(); // what a kill has left
    try {
        {
            RowFile writing(fresh);
            writing.Together([&] {
                for (const Row& row : rows)
                    writing.Put(row);
                writing.SetVersion(version);
            });
        }
        if (std::filesystem::exists(log))
            throw StoreError(StoreState::DiskFull, "the disk is full");
        std::filesystem::rename(fresh, file);
    } catch (...) {
        removeAll();
        throw;
    }
    std::filesystem::remove(lock);
}

} // namespace orbrush
