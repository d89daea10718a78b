#include "engine/store/obscured_store.h"

#include "engine/base/crypto.h"
#include "engine/base/keep_aside.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/store/sealed_rows.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <unistd.h>

namespace orbrush {

namespace {

constexpr size_t SECRET_SIZE = 32;

/// Nothing when there is none, or no whole one.
std::string ReadSecret(const std::filesystem::path& file) {
    const std::string secret = ReadFile(file).value_or("");
    return secret.size() == SECRET_SIZE ? secret : "";
}

/// The secret must be on the disk before the first value that needs it.
void WriteSecret(const std::filesystem::path& file, const std::string& secret) {
    std::error_code problem;
    if (std::filesystem::file_size(file, problem) > 0 && !problem) // may yet open something
        std::filesystem::copy_file(file, NameForKeeping(file, "unused"), problem);
    else
        problem.clear();
    if (problem || !WriteWhole(file, secret, problem, 0600))
        throw StoreError(StoreState::Unavailable, "no secret: " + problem.message());
}

bool CanRead(const RowCodec& seal, std::span<const Row> rows) {
    return std::any_of(rows.begin(), rows.end(), [&](const Row& row) { return seal.Read(row).has_value(); });
}

/// One that reads what was locked comes first: somebody has brought it back.
std::string FindSecret(const std::vector<std::string>& secrets,
                       const std::vector<std::span<const Row>>& sets) {
    for (const std::span<const Row> rows : sets)
        for (const std::string& secret : secrets)
            if (!secret.empty() && CanRead(SealedRows(secret), rows))
                return secret;
    return "";
}

/// The secret that proves itself on the saved rows also takes the place of the other copy.
std::unique_ptr<RowCodec> OpenSeal(const std::filesystem::path& file,
                                   const std::vector<std::span<const Row>>& sets) {
    const std::filesystem::path copy = file.string() + ".copy";
    const std::string own = ReadSecret(file), copied = ReadSecret(copy);
    if (const std::string proven = FindSecret({own, copied}, sets); !proven.empty()) {
        try {
            if (proven != own)
                WriteSecret(file, proven);
            if (proven != copied)
                WriteSecret(copy, proven);
        } catch (const StoreError& error) {
            LogWarning(error.what()); // one is enough
        }
        return std::make_unique<SealedRows>(proven);
    }
    if (!own.empty())
        return std::make_unique<SealedRows>(own);
    if (access(file.c_str(), R_OK) != 0 && errno != ENOENT)
        throw StoreError(StoreState::Unavailable,
                         "the secret can't be read: " + std::string(std::strerror(errno)));
    const std::string secret = SecureRandomBytes(SECRET_SIZE);
    WriteSecret(file, secret);
    if (copied.empty())
        WriteSecret(copy, secret);
    return std::make_unique<SealedRows>(secret);
}

/// The secret is made after the file, which is never empty then.
bool IsFileLost(const std::filesystem::path& folder) {
    std::error_code missing;
    const auto size = std::filesystem::file_size(folder / "obscured.db", missing);
    return (missing || size == 0) && std::filesystem::exists(folder / "secret", missing);
}

} // namespace

ObscuredStore::ObscuredStore(const std::filesystem::path& folder)
    : PreferenceStore(
          folder / "obscured.db", [&](auto& sets) { return OpenSeal(folder / "secret", sets); },
          IsFileLost(folder)) {}

} // namespace orbrush
