#pragma once

#include <string>

namespace orbrush::service {

/// Texts that only this service can make, always the same for the same purpose and text. So it stores no
/// password.
class Secrets {
public:
    /// Makes the key's file where there is none, or a damaged one.
    explicit Secrets(const std::string& file);

    /// Of 64 letters and digits.
    std::string Of(const std::string& purpose, const std::string& text) const;
    /// Takes as long wherever they differ.
    static bool AreSame(const std::string& one, const std::string& other);

private:
    std::string key;
};

} // namespace orbrush::service
