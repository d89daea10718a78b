#include "service/store/database.h"

#include "engine/base/log.h"
#include "service/store/steps.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sqlite3.h>
#include <stdexcept>
#include <unistd.h>

namespace orbrush::service {
namespace {

struct Damaged : std::runtime_error {
    using std::runtime_error::runtime_error;
};

void Check(int code) {
    if (code == SQLITE_OK || code == SQLITE_DONE || code == SQLITE_ROW)
        return;
    if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB)
        throw Damaged(sqlite3_errstr(code));
    throw std::runtime_error(std::string("the database: ") + sqlite3_errstr(code));
}

void SetAside(const std::string& file) {
    const std::string damaged = file + ".damaged-" + std::to_string(std::time(nullptr));
    for (const char* part : {"", "-wal", "-shm"})
        if (std::filesystem::exists(file + part))
            std::filesystem::rename(file + part, damaged + part);
    LogWarning("The database was damaged and is kept as " + damaged);
}

/// What the last file has left beside it is none of a copy's that was put in its place. Only copies have
/// never been written by way of a log, which their header tells.
void ForgetFileBefore(const std::string& file) {
    constexpr std::streamoff VERSIONS = 18;
    char versions[2] = {};
    std::ifstream header(file, std::ios::binary);
    if (!header.seekg(VERSIONS).read(versions, sizeof versions) || versions[0] != 1 || versions[1] != 1)
        return;
    for (const char* part : {"-wal", "-shm"})
        std::filesystem::remove(file + part);
}

/// An empty file is a sound one for SQLite, and so is none. But copies of nights tell that there were rows.
bool HasLostAll(const std::string& file) {
    std::error_code missing;
    if (std::filesystem::file_size(file, missing) > 0 && !missing)
        return false;
    const std::filesystem::path path(file);
    const std::string copies = path.stem().string() + "-";
    return std::ranges::any_of(
        std::filesystem::directory_iterator(path.parent_path()), [&](const auto& beside) {
            const std::string name = beside.path().filename().string();
            return name.starts_with(copies) && name.ends_with(path.extension().string());
        });
}

void Bind(sqlite3_stmt* statement, int place, const Database::Value& value) {
    if (const int64_t* number = std::get_if<int64_t>(&value))
        return Check(sqlite3_bind_int64(statement, place, *number));
    const std::string& text = std::get<std::string>(value);
    Check(sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_TRANSIENT, SQLITE_UTF8));
}

Database::Row ReadRow(sqlite3_stmt* statement) {
    const int columns = sqlite3_column_count(statement);
    std::vector<Database::Value> values;
    values.reserve(size_t(columns));
    for (int column = 0; column < columns; ++column) {
        if (sqlite3_column_type(statement, column) == SQLITE_INTEGER) {
            values.emplace_back(int64_t(sqlite3_column_int64(statement, column)));
        } else {
            const void* text = sqlite3_column_blob(statement, column); // null when it is empty
            values.emplace_back(std::string(text ? static_cast<const char*>(text) : "",
                                            size_t(sqlite3_column_bytes(statement, column))));
        }
    }
    return Database::Row(std::move(values));
}

/// SQLite leaves it to the system when a copy is written.
void ReachDisk(const std::string& file) {
    const int descriptor = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    const bool isThere = descriptor >= 0 && fsync(descriptor) == 0;
    if (descriptor >= 0)
        close(descriptor);
    if (!isThere)
        throw std::runtime_error(file + " doesn't reach the disk");
}

} // namespace

void Database::Closer::operator()(sqlite3* database) const {
    sqlite3_close(database);
}
void Database::Closer::operator()(sqlite3_stmt* statement) const {
    sqlite3_finalize(statement);
}

Database::Database(const std::string& file, WhenDamaged whenDamaged) : file(file), whenDamaged(whenDamaged) {
    try {
        Open();
    } catch (const Damaged&) {
        MeetDamage();
        BeginAnew();
    }
}

void Database::MeetDamage() const {
    if (whenDamaged == WhenDamaged::BeginsAnew)
        return;
    std::fprintf(stderr, "orbrush-service: %s is damaged. Put a copy of the last nights in its place.\n",
                 file.c_str());
    _exit(1); // from whichever thread has met it
}

void Database::BeginAnew() {
    statements.clear();
    database = nullptr;
    SetAside(file);
    Open();
}

Database::Connection Database::Connect() const {
    sqlite3* opened = nullptr;
    const int code = sqlite3_open(file.c_str(), &opened);
    Connection connection(opened);
    Check(code);
    return connection;
}

Database::Statement Database::Prepare(sqlite3& database, const char* sql) {
    sqlite3_stmt* prepared = nullptr;
    Check(sqlite3_prepare_v2(&database, sql, -1, &prepared, nullptr));
    return Statement(prepared);
}

void Database::Open() {
    if (whenDamaged == WhenDamaged::EndsService && HasLostAll(file))
        throw Damaged("the file is empty");
    ForgetFileBefore(file);
    database = Connect();
    Run("PRAGMA journal_mode = WAL");
    // What has been answered is kept: the game takes it for safe and never sends it again.
    Run("PRAGMA synchronous = FULL");
    if (Run("PRAGMA quick_check(1)").at(0).Text(0) != "ok")
        throw Damaged("the file is damaged");
    TakeSteps();
}

void Database::TakeSteps() {
    const size_t taken = size_t(Run("PRAGMA user_version").at(0).Number(0));
    if (taken > STEPS.size())
        throw std::runtime_error(file + " is of a newer service");
    if (taken == STEPS.size())
        return;
    Run("BEGIN IMMEDIATE"); // what fails ends the service, and leaves the file as it was
    for (size_t step = taken; step < STEPS.size(); ++step)
        for (const char* change : STEPS[step])
            Run(change);
    Run(("PRAGMA user_version = " + std::to_string(STEPS.size())).c_str());
    Run("COMMIT");
}

std::vector<Database::Row> Database::Run(const char* sql, std::initializer_list<Value> values) {
    Statement& prepared = statements[sql];
    if (!prepared)
        prepared = Prepare(*database, sql);
    sqlite3_stmt* const statement = prepared.get();
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> afterwards(statement, sqlite3_reset);
    int place = 0;
    for (const Value& value : values)
        Bind(statement, ++place, value);
    std::vector<Row> rows;
    int code;
    while ((code = sqlite3_step(statement)) == SQLITE_ROW)
        rows.push_back(ReadRow(statement));
    Check(code);
    return rows;
}

void Database::Together(const std::function<void()>& work) {
    try {
        Run("BEGIN IMMEDIATE");
        work();
        Run("COMMIT");
    } catch (const Damaged&) {
        MeetDamage();
        BeginAnew();
        throw;
    } catch (...) {
        if (!sqlite3_get_autocommit(database.get()))
            Run("ROLLBACK");
        throw;
    }
}

void Database::Gather() {
    Run("PRAGMA wal_checkpoint(TRUNCATE)");
}

/// By a connection of its own, which sees the file as it is now and stops nobody.
void Database::CopyTo(const std::string& copy) const {
    const std::string draft = file + ".draft"; // the same each night: what a power cut has left goes here
    std::filesystem::remove(draft);
    // As much again is left for calls, which go on.
    if (std::filesystem::space(std::filesystem::path(file).parent_path()).available <
        2 * std::filesystem::file_size(file))
        throw std::runtime_error("there is no room for it");
    try {
        const Connection reader = Connect();
        const Statement vacuum = Prepare(*reader, "VACUUM INTO ?");
        Bind(vacuum.get(), 1, draft);
        Check(sqlite3_step(vacuum.get()));
        ReachDisk(draft); // or a power cut could leave nothing of the copy and of the one before
        std::filesystem::rename(draft, copy);
    } catch (const std::exception& error) {
        std::filesystem::remove(draft);
        if (dynamic_cast<const Damaged*>(&error))
            MeetDamage();
        throw;
    }
}

} // namespace orbrush::service
