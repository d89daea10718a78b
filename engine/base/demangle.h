#pragma once

#include <string>

namespace orbrush {

/// A C++ type's readable name, without our namespace.
std::string Demangle(const char* typeName);

/// The calls that led here, a line each; the first `skip` are left out.
std::string StackTrace(int skip = 1);

/// The calls that led to the exception that this thread threw last.
std::string StackOfLastException();

} // namespace orbrush
