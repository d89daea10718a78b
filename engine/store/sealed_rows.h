#pragma once

#include "engine/store/preference_store.h"

struct evp_cipher_ctx_st;
struct evp_mac_ctx_st;

namespace orbrush {

/// Writes rows that only the holder of the secret can read or make: the key is a digest of the name, the
/// value holds name and value encrypted and authenticated, and bound to the key so that no two can be
/// swapped.
class SealedRows : public RowCodec {
public:
    explicit SealedRows(std::string_view secret);

    std::string KeyOf(std::string_view name) const override;
    Row Write(std::string_view name, const StoredValue& value) const override;
    std::optional<Entry> Read(const Row& row) const override;

private:
    struct Deleter {
        void operator()(evp_cipher_ctx_st* context) const;
        void operator()(evp_mac_ctx_st* context) const;
    };
    std::unique_ptr<evp_cipher_ctx_st, Deleter> encrypt, decrypt;
    std::unique_ptr<evp_mac_ctx_st, Deleter> digest;
};

} // namespace orbrush
