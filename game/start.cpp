#include "game/start.h"

namespace orbrush {

void StartGame(Application& application) { application.scenes.Load("Gallery"); }

} // namespace orbrush
