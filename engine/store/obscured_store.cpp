#include "engine/store/obscured_store.h"

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/store/sealed_rows.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <unistd.h>

namespace orbrush {

namespace {

constexpr size_t SECRET_SIZE = 32;

[[noreturn]] void FailWithSecret() {
    throw StoreError(StoreState::Unavailable,
                     "The saved game can't be opened: " + std::string(std::strerror(errno)) + ".");
}

struct Descriptor {
    int number;
    ~Descriptor() { close(number); }
};

/// Nothing when there is no secret yet, or no whole one.
std::string ReadSecret(const std::filesystem::path& file) {
    Descriptor descriptor{open(file.c_str(), O_RDONLY | O_CLOEXEC)};
    if (descriptor.number < 0) {
        if (errno == ENOENT)
            return {};
        FailWithSecret();
    }
    std::string secret(SECRET_SIZE + 1, '\0');
    ssize_t size = read(descriptor.number, secret.data(), secret.size());
    if (size < 0)
        FailWithSecret();
    return size == SECRET_SIZE ? secret.substr(0, SECRET_SIZE) : std::string();
}

/// The secret must be on the disk before the first value that needs it.
void WriteSecret(const std::filesystem::path& file, const std::string& secret) {
    std::filesystem::path fresh = file.string() + ".new";
    {
        Descriptor descriptor{open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
        if (descriptor.number < 0 || write(descriptor.number, secret.data(), secret.size()) != SECRET_SIZE ||
            fsync(descriptor.number) != 0)
            FailWithSecret();
    }
    if (rename(fresh.c_str(), file.c_str()) != 0)
        FailWithSecret();
}

std::unique_ptr<RowCodec> OpenSeal(const std::filesystem::path& secretFile) {
    std::string secret = ReadSecret(secretFile);
    if (secret.empty()) {
        secret = SecureRandomBytes(SECRET_SIZE);
        WriteSecret(secretFile, secret);
    }
    return std::make_unique<SealedRows>(secret);
}

} // namespace

ObscuredStore::ObscuredStore(const std::filesystem::path& folder)
    : PreferenceStore(folder / "obscured.db", [&] { return OpenSeal(folder / "secret"); }) {}

} // namespace orbrush
