#include "engine/store/row_file.h"

#include "engine/store/salvage.h"

#include <cerrno>
#include <cstring>
#include <ctime>
#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

namespace orbrush {

namespace {

struct DamagedFile : StoreError {
    DamagedFile()
        : StoreError(StoreState::CannotWrite,
                     "The saved game is damaged. It is repaired when the game starts again.") {}
};

[[noreturn]] void Fail(int code) {
    switch (code & 0xff) {
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        throw DamagedFile();
    case SQLITE_FULL:
        throw StoreError(StoreState::CannotWrite, "The game can't be saved: the disk is full.");
    case SQLITE_BUSY:
        throw StoreError(StoreState::InUse, "The saved game is in use by another program.");
    default:
        throw StoreError(StoreState::CannotWrite,
                         "The game can't be saved: " + std::string(sqlite3_errstr(code)) + ".");
    }
}

std::filesystem::path With(const std::filesystem::path& file, const char* ending) {
    return file.string() + ending;
}

std::filesystem::path NameForDamagedCopy(const std::filesystem::path& file) {
    char time[32];
    std::time_t now = std::time(nullptr);
    std::strftime(time, sizeof time, "%Y%m%d-%H%M%S", std::localtime(&now));
    std::string name = file.stem().string() + ".damaged-" + time;
    std::filesystem::path copy = file.parent_path() / (name + ".db");
    for (int i = 2; std::filesystem::exists(copy); ++i)
        copy = file.parent_path() / (name + "-" + std::to_string(i) + ".db");
    return copy;
}

std::string ColumnBytes(sqlite3_stmt* statement, int column) {
    const void* data = sqlite3_column_blob(statement, column); // null when it is empty
    return data ? std::string(static_cast<const char*>(data), size_t(sqlite3_column_bytes(statement, column)))
                : std::string();
}

} // namespace

void RowFile::Closer::operator()(int* lock) const {
    close(*lock);
    delete lock;
}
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
        throw StoreError(error.state == StoreState::InUse ? error.state : StoreState::Unavailable,
                         error.what());
    } catch (const std::filesystem::filesystem_error& error) {
        throw StoreError(StoreState::Unavailable,
                         "The saved game can't be opened: " + error.code().message() + ".");
    }
}

RowFile::~RowFile() = default;

/// SQLite would keep a second game out too, but not while a damaged file is being replaced.
void RowFile::Lock() {
    int descriptor = open(With(file, ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (descriptor < 0)
        throw StoreError(StoreState::Unavailable,
                         "The saved game can't be opened: " + std::string(std::strerror(errno)) + ".");
    lock.reset(new int(descriptor));
    if (flock(descriptor, LOCK_EX | LOCK_NB) != 0)
        throw StoreError(StoreState::InUse, "The game is already running.");
}

void RowFile::Open() {
    for (Statement* statement : {&put, &remove, &setAside})
        *statement = nullptr;
    sqlite3* opened = nullptr;
    int code = sqlite3_open_v2(file.c_str(), &opened, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    database.reset(opened);
    if (code != SQLITE_OK)
        Fail(code);
    if (sqlite3_db_readonly(opened, "main"))
        throw StoreError(StoreState::Unavailable, "The saved game can't be opened: it is write-protected.");

    Execute("PRAGMA locking_mode = EXCLUSIVE");
    Execute("PRAGMA page_size = 4096"); // as salvage.h has it
    Execute("PRAGMA secure_delete = ON");
    Execute("PRAGMA journal_mode = WAL");
    Execute("PRAGMA synchronous = NORMAL");
    CheckForDamage();
    Execute("CREATE TABLE IF NOT EXISTS rows (key BLOB PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID");
    Execute(
        "CREATE TABLE IF NOT EXISTS set_aside (key BLOB, value BLOB, time TEXT DEFAULT CURRENT_TIMESTAMP)");
    put = Prepare("INSERT INTO rows VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value");
    remove = Prepare("DELETE FROM rows WHERE key = ?");
    setAside = Prepare("INSERT INTO set_aside (key, value) VALUES (?, ?)");
}

void RowFile::CheckForDamage() {
    Statement check = Prepare("PRAGMA quick_check(1)");
    int code = sqlite3_step(check.get());
    if (code != SQLITE_ROW)
        Fail(code);
    if (ColumnBytes(check.get(), 0) != "ok")
        throw DamagedFile();
}

/// The new file is made whole before it takes the damaged one's place, so that a kill or a full disk in
/// between costs nothing.
void RowFile::ReplaceDamagedFile() {
    sqlite3_db_config(database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    database = nullptr;

    std::filesystem::path copy = NameForDamagedCopy(file), log = With(file, "-wal");
    std::filesystem::copy_file(file, copy);
    if (std::filesystem::exists(log))
        std::filesystem::copy_file(log, With(copy, "-wal"));
    damagedCopy = copy;

    std::filesystem::path fresh = With(file, ".new"), freshLog = With(fresh, "-wal");
    std::filesystem::remove(freshLog);
    std::filesystem::remove(fresh);
    {
        RowFile rows(fresh);
        rows.Together([&] {
            for (const Row& row : SalvageRows(file))
                rows.Put(row);
        });
    }
    std::filesystem::remove(With(fresh, ".lock"));
    if (std::filesystem::exists(freshLog))
        throw StoreError(StoreState::Unavailable,
                         "The damaged saved game can't be repaired: the disk is full.");
    std::filesystem::rename(fresh, With(file, ".repaired"));
    FinishReplacing();
}

void RowFile::FinishReplacing() {
    if (!std::filesystem::exists(With(file, ".repaired")))
        return;
    std::filesystem::remove(With(file, "-wal")); // or it would be played onto the new file
    std::filesystem::rename(With(file, ".repaired"), file);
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

void RowFile::ForEach(const std::function<void(Row)>& visit) {
    Statement rows = Prepare("SELECT key, value FROM rows");
    int code;
    while ((code = sqlite3_step(rows.get())) == SQLITE_ROW)
        visit({ColumnBytes(rows.get(), 0), ColumnBytes(rows.get(), 1)});
    if (code != SQLITE_DONE)
        Fail(code);
}

void RowFile::Put(const Row& row) {
    Run(put, {&row.key, &row.value});
}

void RowFile::Remove(const std::string& key) {
    Run(remove, {&key});
}

void RowFile::SetAside(const Row& row) {
    Together([&] {
        Run(setAside, {&row.key, &row.value});
        Remove(row.key);
    });
}

void RowFile::Together(const std::function<void()>& write) {
    Execute("BEGIN");
    try {
        write();
        Execute("COMMIT");
    } catch (...) {
        if (!sqlite3_get_autocommit(database.get()))
            Execute("ROLLBACK");
        throw;
    }
}

void RowFile::CloseAsIfKilled() {
    sqlite3_db_config(database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
}

} // namespace orbrush
