#include "game/ui/loaders/spine_loader.h"

#include "engine/motion/skeleton/figures.h"
#include "game/core/store/json_convert.h"
#include "game/services/seasonal_pack_manager.h"

namespace orbrush {
namespace {

const ComponentName<SpineLoader> SPINE_LOADER("SpineLoader");

template <class Theme> std::string Of(Theme theme, const std::vector<std::string>& names) {
    const size_t place = size_t(theme) - 1;
    return place < names.size() ? names[place] : "";
}

::orbrush::Figures& AllFigures() {
    return App().Service<::orbrush::Figures>();
}

} // namespace

void SpineLoader::Figures::Describe(Members& m) {
    m.Add("players", &Figures::players);
    m.Add("enemies", &Figures::enemies);
    m.Add("birds", &Figures::birds);
    m.Add("animals", &Figures::animals);
}

void SpineLoader::Init() {
    figures = ZibJsonConvert::ReadResource<Figures>("settings/skeletons.json").value_or(Figures());
    // Nobody has to wait for the first one.
    AllFigures().Find(GetSkeletonData(CharacterTheme::PlrCharacter_1));
}

std::string SpineLoader::FigureOf(CharacterTheme theme) const {
    return Of(theme, figures.players);
}

std::string SpineLoader::GetSkeletonData(CharacterTheme theme) const {
    const std::string name = FigureOf(theme);
    const bool isChristmas =
        SeasonalPackManager::HasInstance() && SeasonalPackManager::Instance()->IsChristmas;
    if (isChristmas && theme != CharacterTheme::PlrCharacter_8 && AllFigures().Has(name + "_xmas"))
        return name + "_xmas";
    return name;
}

std::string SpineLoader::GetSkeletonData(EnemyTheme theme) const {
    return Of(theme, figures.enemies);
}
std::string SpineLoader::GetSkeletonData(RescueBirdTheme theme) const {
    return Of(theme, figures.birds);
}
std::string SpineLoader::GetSkeletonData(Animals theme) const {
    return Of(theme, figures.animals);
}

} // namespace orbrush
