#include "engine/store/obscured_store.h"

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/store/sealed_rows.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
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
    const auto check = [](bool isDone) {
        if (!isDone)
            throw StoreError(StoreState::Unavailable, "no secret: " + std::string(std::strerror(errno)));
    };
    const std::filesystem::path fresh = file.string() + ".new";
    {
        struct Descriptor {
            int number;
            ~Descriptor() { close(number); }
        } descriptor{open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
        check(descriptor.number >= 0);
        check(write(descriptor.number, secret.data(), secret.size()) == ssize_t(secret.size()));
        check(fsync(descriptor.number) == 0);
    }
    check(rename(fresh.c_str(), file.c_str()) == 0);
}

bool CanRead(const RowCodec& seal, const std::vector<Row>& rows) {
    return std::any_of(rows.begin(), rows.end(), [&](const Row& row) { return seal.Read(row).has_value(); });
}

/// The secret that proves itself on the saved rows also takes the place of the other copy.
std::unique_ptr<RowCodec> OpenSeal(const std::filesystem::path& file, const std::vector<Row>& rows) {
    const std::filesystem::path copy = file.string() + ".copy";
    const std::string own = ReadSecret(file), copied = ReadSecret(copy);
    for (const std::string& secret : {own, copied}) {
        if (secret.empty())
            continue;
        auto seal = std::make_unique<SealedRows>(secret);
        if (!CanRead(*seal, rows))
            continue;
        try {
            if (secret != own)
                WriteSecret(file, secret);
            else if (secret != copied)
                WriteSecret(copy, secret);
        } catch (const StoreError& error) {
            LogWarning(error.what()); // one is enough
        }
        return seal;
    }
    if (!own.empty())
        return std::make_unique<SealedRows>(own);
    if (access(file.c_str(), R_OK) != 0 && errno != ENOENT)
        throw StoreError(StoreState::Unavailable,
                         "the secret can't be read: " + std::string(std::strerror(errno)));
    const std::string secret = SecureRandomBytes(SECRET_SIZE);
    WriteSecret(file, secret);
    return std::make_unique<SealedRows>(secret);
}

} // namespace

ObscuredStore::ObscuredStore(const std::filesystem::path& folder)
    : PreferenceStore(folder / "obscured.db", [&](auto& rows) { return OpenSeal(folder / "secret", rows); }) {
}

} // namespace orbrush
