#pragma once

#include "game/ui/loaders/character_themes.h"

#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace orbrush {

enum class ThemeTab { NONE, CHARACTER, BABY_BIRD, DRAGON, ANIMALS };
EnumNames NamesOf(ThemeTab);

/// Somebody whom the theme screen shows.
using ThemeItem = std::variant<CharacterTheme, RescueBirdTheme, EnemyTheme, Animals>;

/// All of a tab, in their order. Who has no figure yet, or never opens, isn't among them.
std::vector<ThemeItem> ItemsOf(ThemeTab tab);
/// Those whom "Random" chooses from.
std::vector<ThemeItem> OpenItemsOf(ThemeTab tab);

std::string NameOf(const ThemeItem& item);   // for the player
std::string ValueOf(const ThemeItem& item);  // for reports
std::string FigureOf(const ThemeItem& item); // empty for a random one
bool IsRandom(const ThemeItem& item);

std::optional<int> UnlockLevelOf(const ThemeItem& item);
bool IsOpen(const ThemeItem& item);
std::string LevelTextOf(const ThemeItem& item); // "Level 300", or "Coming Soon"

/// False for birds and animals, which only show themselves.
bool Choose(const ThemeItem& item);

} // namespace orbrush
