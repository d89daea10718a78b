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

    /// A damaged file is set aside, and a new one begun; also when it turns out later.
    explicit Database(const std::string& file);

    /// Values only ever go in by question marks.
    std::vector<Row> Run(const char* sql, std::initializer_list<Value> values = {});
    /// All that the function does is on the disk when this returns, or none of it when it throws.
    void Together(const std::function<void()>& work);

private:
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    void Open();
    void BeginAnew();
    sqlite3_stmt* Prepared(const char* sql);

    const std::string file;
    std::unique_ptr<sqlite3, Closer> database;
    std::map<std::string, std::unique_ptr<sqlite3_stmt, Closer>> statements;
};

} // namespace orbrush::service
