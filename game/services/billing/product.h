#pragma once

#include "game/text/localization.h"

#include <string>

namespace orbrush {

/// What a product holds.
struct ProductContents {
    int Gold = 0, Diamond = 0;
    int Bomb = 0, Colorful = 0, Lightning = 0, Fireball = 0; // boosters
    int Hearts = 0, InfiniteLifeHours = 0;

    static void Describe(Members& members);
    bool operator==(const ProductContents&) const = default;
};

/// A row of "Products" in resources/settings/AppConfig.json.
struct Product {
    int tier = 0; // the class of its price, about what it costs in dollars
    ProductContents contents;
    rowIds title{};
    std::string picture;

    /// None for what the game doesn't sell.
    static const Product* Find(const std::string& productId);
    static void Describe(Members& members);
};

} // namespace orbrush
