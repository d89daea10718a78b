/*
 * Looks up what the game sells in the tuned table "Products", a map from the game's own ids to
 * tier, contents, title and picture.
 */
#include "game/services/billing/product.h"

#include "game/core/tuned_value.h"

namespace orbrush {

static const TunedValue<std::map<std::string, Product>> PRODUCTS("Products");

void ProductContents::Describe(Members& m) {
    m.Add("Gold", &ProductContents::Gold);
    m.Add("Diamond", &ProductContents::Diamond);
    m.Add("Bomb", &ProductContents::Bomb);
    m.Add("Colorful", &ProductContents::Colorful);
    m.Add("Lightning", &ProductContents::Lightning);
    m.Add("Fireball", &ProductContents::Fireball);
    m.Add("Hearts", &ProductContents::Hearts);
    m.Add("InfiniteLifeHours", &ProductContents::InfiniteLifeHours);
}

void Product::Describe(Members& m) {
    m.Add("tier", &Product::tier);
    m.Add("contents", &Product::contents);
    m.Add("title", &Product::title);
    m.Add("picture", &Product::picture);
}

const Product* Product::Find(const std::string& productId) {
    const auto found = PRODUCTS.Get().find(productId);
    // The row isn't copied: the pointer leads into the table. Award relies on null to tell a
    // product nobody knows from one that merely has no giver yet.
    return found == PRODUCTS.Get().end() ? nullptr : &found->second;
}

} // namespace orbrush
