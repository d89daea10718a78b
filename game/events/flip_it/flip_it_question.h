#pragma once

#include <functional>
#include <string>

namespace orbrush {

enum class rowIds;

/// The magician asks, with one answer; the cross means no.
void AskAtTable(const std::string& text, rowIds answer, const std::string& icon,
                std::function<void()> onAnswer);

} // namespace orbrush
