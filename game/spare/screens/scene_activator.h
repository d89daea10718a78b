#pragma once

#include "engine/object/object.h"
#include "engine/reflect/describe.h"

#include <vector>

namespace orbrush {

class Scene;

enum class LevelEnum { MENU, MAP, GAME };
EnumNames NamesOf(LevelEnum);

/// Shows objects that live as long as the game in their own scene only. Put nothing important into one for
/// the map: each world that is added hides it again.
class ZibSceneActivator final : public Component {
public:
    LevelEnum myLevel = LevelEnum::MENU;
    std::vector<Ref<Object>> content;

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void OnSceneLoaded(Scene& scene, bool isAdded);
    void Show(bool on);
};

} // namespace orbrush
