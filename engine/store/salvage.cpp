#include "engine/store/salvage.h"

#include "engine/base/text.h"

#include <map>

namespace orbrush {

namespace {

// The layout of SQLite's files: https://www.sqlite.org/fileformat2.html

struct Broken {};

/// Reads numbers from bytes that may hold anything.
class Reader {
public:
    explicit Reader(std::string_view bytes, size_t place = 0) : bytes(bytes), place(place) {}

    std::string_view Take(size_t count) {
        if (place > bytes.size() || count > bytes.size() - place)
            throw Broken{};
        place += count;
        return bytes.substr(place - count, count);
    }
    uint32_t Number(size_t count) {
        uint32_t number = 0;
        for (uint8_t byte : Take(count))
            number = number << 8 | byte;
        return number;
    }
    uint64_t Varint() {
        uint64_t number = 0;
        for (int i = 0; i < 8; ++i) {
            uint32_t byte = Number(1);
            number = number << 7 | (byte & 127);
            if (byte < 128)
                return number;
        }
        return number << 8 | Number(1);
    }
    size_t Place() const { return place; }

private:
    std::string_view bytes;
    size_t place;
};

using Pages = std::map<uint32_t, std::string_view>;

struct Checksum {
    bool bigEndian;
    uint32_t first = 0, second = 0;

    void Add(std::string_view bytes) {
        for (size_t i = 0; i + 8 <= bytes.size(); i += 8) {
            first += Word(bytes, i) + second;
            second += Word(bytes, i + 4) + first;
        }
    }
    uint32_t Word(std::string_view bytes, size_t place) const {
        uint32_t word = Reader(bytes, place).Number(4);
        return bigEndian ? word : __builtin_bswap32(word);
    }
};

constexpr size_t LOG_HEADER = 32, FRAME_HEADER = 24, FRAME = FRAME_HEADER + STORE_PAGE_SIZE;

Checksum HeaderSum(std::string_view log) {
    Checksum sum{bool(Reader(log).Number(4) & 1)};
    sum.Add(log.substr(0, 24));
    return sum;
}

bool IsHeaderWhole(std::string_view log) {
    const Checksum sum = HeaderSum(log);
    Reader stored(log, 24);
    return stored.Number(4) == sum.first && stored.Number(4) == sum.second;
}

/// Lays the committed pages of the write-ahead log over those of the file. Returns the place up to which the
/// log can be read, which is where SQLite stops, too.
size_t AddLoggedPages(std::string_view log, Pages& pages) {
    if (log.size() < LOG_HEADER)
        return log.size();
    Checksum sum = HeaderSum(log);
    if (!IsHeaderWhole(log))
        return LOG_HEADER;
    std::string_view salts = log.substr(16, 8);
    Pages uncommitted;
    size_t place = LOG_HEADER;
    for (; place + FRAME <= log.size(); place += FRAME) {
        std::string_view header = log.substr(place, FRAME_HEADER);
        std::string_view page = log.substr(place + FRAME_HEADER, STORE_PAGE_SIZE);
        sum.Add(header.substr(0, 8));
        sum.Add(page);
        Reader fields(header);
        uint32_t number = fields.Number(4);
        bool commits = fields.Number(4) != 0;
        bool current =
            fields.Take(8) == salts && fields.Number(4) == sum.first && fields.Number(4) == sum.second;
        if (!current)
            break;
        uncommitted[number] = page;
        if (commits) {
            for (auto& [key, value] : uncommitted)
                pages[key] = value;
            uncommitted.clear();
        }
    }
    return place;
}

/// A cell's bytes; what doesn't fit into its page goes on in a chain of others.
std::string ReadPayload(const Pages& pages, Reader cell) {
    constexpr size_t LARGEST = (STORE_PAGE_SIZE - 12) * 64 / 255 - 23;
    constexpr size_t SMALLEST = (STORE_PAGE_SIZE - 12) * 32 / 255 - 23;
    constexpr size_t CHAINED = STORE_PAGE_SIZE - 4;
    size_t size = cell.Varint();
    if (size <= LARGEST)
        return std::string(cell.Take(size));
    if (size > pages.size() * STORE_PAGE_SIZE)
        throw Broken{};
    size_t local = SMALLEST + (size - SMALLEST) % CHAINED;
    std::string payload(cell.Take(local <= LARGEST ? local : SMALLEST));
    uint32_t next = cell.Number(4);
    while (payload.size() < size) {
        auto page = pages.find(next);
        if (page == pages.end())
            throw Broken{};
        Reader overflow(page->second);
        next = overflow.Number(4);
        payload += overflow.Take(std::min(size - payload.size(), CHAINED));
    }
    return payload;
}

/// A row is a record of two blobs.
Row ReadRow(std::string_view payload) {
    Reader header(payload);
    size_t headerSize = header.Varint();
    auto blobSize = [&] {
        uint64_t type = header.Varint();
        if (type < 12 || type % 2 != 0)
            throw Broken{};
        return size_t((type - 12) / 2);
    };
    size_t keySize = blobSize(), valueSize = blobSize();
    if (header.Place() != headerSize || keySize + valueSize != payload.size() - headerSize)
        throw Broken{};
    return {std::string(header.Take(keySize)), std::string(header.Take(valueSize))};
}

constexpr std::string_view FILE_START = "SQLite format 3";

constexpr size_t VERSION_PLACE = 60, SECOND_VERSION_PLACE = 68;

int Version(std::string_view firstPage, size_t place = VERSION_PLACE) {
    return int32_t(Reader(firstPage, place).Number(4));
}

bool IsOfLaterGame(std::string_view firstPage) {
    return firstPage.starts_with(FILE_START) && Version(firstPage) > STORE_VERSION &&
           Version(firstPage) == Version(firstPage, SECOND_VERSION_PLACE);
}

void ReadPage(const Pages& pages, std::string_view page, std::vector<Row>& rows) {
    constexpr uint32_t INNER = 2, LEAF = 10;
    Reader header(page);
    uint32_t kind = header.Number(1);
    if (kind != INNER && kind != LEAF)
        return;
    header.Take(2);
    uint32_t cellCount = header.Number(2);
    header.Take(kind == INNER ? 7 : 3);
    for (uint32_t i = 0; i < cellCount; ++i) {
        size_t place = header.Number(2) + (kind == INNER ? 4 : 0);
        try {
            rows.push_back(ReadRow(ReadPayload(pages, Reader(page, place))));
        } catch (const Broken&) {
            // This row is lost; its neighbours needn't be.
        }
    }
}

} // namespace

std::vector<Row> SalvageRows(const std::filesystem::path& file) {
    const std::string content = ReadFile(file).value_or(""),
                      log = ReadFile(file.string() + "-wal").value_or("");
    Pages pages;
    for (size_t place = 0; place + STORE_PAGE_SIZE <= content.size(); place += STORE_PAGE_SIZE)
        pages[uint32_t(place / STORE_PAGE_SIZE + 1)] =
            std::string_view(content).substr(place, STORE_PAGE_SIZE);
    AddLoggedPages(log, pages);
    if (!pages.empty() && IsOfLaterGame(pages.begin()->second))
        throw StoreError(StoreState::Newer, "a later version of the game wrote the file");

    std::vector<Row> rows;
    for (auto& [number, page] : pages) {
        try {
            ReadPage(pages, page, rows);
        } catch (const Broken&) {
        }
    }
    return rows;
}

/// The first page that can't be read may be one that a killed game had half written. Then the file ends
/// within it, or goes on with pages of an older log, which have another salt than the header.
bool IsLogWhole(const std::filesystem::path& file) {
    const std::string log = ReadFile(file.string() + "-wal").value_or("");
    if (log.size() < LOG_HEADER + FRAME)
        return true;
    if (!IsHeaderWhole(log))
        return false;
    const std::string_view salt = std::string_view(log).substr(16, 8);
    Pages pages;
    const size_t unreadable = AddLoggedPages(log, pages);
    const bool isLast = unreadable + FRAME == log.size();
    for (size_t place = unreadable + (isLast ? 0 : FRAME); place + FRAME <= log.size(); place += FRAME)
        if (std::string_view(log).substr(place + 8, 8) == salt)
            return false;
    return true;
}

std::optional<int> VersionOfWholeFile(const std::filesystem::path& file) {
    constexpr size_t PAGE_COUNT_PLACE = 28;
    const std::string content = ReadFile(file).value_or("");
    if (content.size() < STORE_PAGE_SIZE || !content.starts_with(FILE_START) ||
        Reader(content, PAGE_COUNT_PLACE).Number(4) * STORE_PAGE_SIZE != content.size())
        return {};
    return Version(content);
}

} // namespace orbrush
