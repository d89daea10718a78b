#include "game/services/billing/product.h"

#include "game/core/tuned_value.h"

namespace orbrush {

static const TunedValue<std::map<std::string, Product>> PRODUCTS("Products");

void ProductContents::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, ProductContents, Gold, Diamond, Bomb, Colorful, Lightning, Fireball, Hearts,
                    InfiniteLifeHours);
}

void Product::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, Product, tier, contents, title, picture);
}

const Product* Product::Find(const std::string& productId) {
    const auto found = PRODUCTS.Get().find(productId);
    return found == PRODUCTS.Get().end() ? nullptr : &found->second;
}

} // namespace orbrush
