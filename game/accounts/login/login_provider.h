#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// By what a player signs in. Saves keep the names.
enum class MyLoginProvider { ANONYMOUS, FACEBOOK, PLAYGAMES, GOOGLE, APPLE, EMAIL };
EnumNames NamesOf(MyLoginProvider);
std::string NameOf(MyLoginProvider provider);
/// The service calls them by other names.
MyLoginProvider GetMyLoginProvider(const std::string& providerId);

} // namespace orbrush
