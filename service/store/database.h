#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace orbrush::service {

/// All that the service keeps, in one file. Nobody else opens it, and calls come one at a time.
class Database {
public:
    using Value = std::variant<int64_t, std::string>;
    class Row {
    public:
        explicit Row(std::vector<Value> values) : values(std::move(values)) {}
        int64_t Number(size_t column) const { return std::get<int64_t>(values[column]); }
        const std::string& Text(size_t column) const { return std::get<std::string>(values[column]); }

    private:
        std::vector<Value> values;
    };

    /// What becomes of a damaged file, also when it turns out later. A player alone keeps his progress and
    /// signs in again. Where many have accounts, only a copy helps, and somebody who puts it in place.
    enum class WhenDamaged { BeginsAnew, EndsService };
    Database(const std::string& file, WhenDamaged whenDamaged);

    /// Values only ever go in by question marks.
    std::vector<Row> Run(const char* sql, std::initializer_list<Value> values = {});
    /// All that the function does is on the disk when this returns, or none of it when it throws.
    void Together(const std::function<void()>& work);
    /// Writes a copy beside the file, while calls go on. From any thread.
    void CopyTo(const std::string& copy) const;
    /// So that the file alone holds everything. Calls may go on.
    void Gather();

private:
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Connection = std::unique_ptr<sqlite3, Closer>;
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;
    Connection Connect() const;
    static Statement Prepare(sqlite3& database, const char* sql);
    void Open();
    void TakeSteps();
    void MeetDamage() const;
    void BeginAnew();

    const std::string file;
    const WhenDamaged whenDamaged;
    Connection database;
    std::map<std::string, Statement> statements;
};

} // namespace orbrush::service
