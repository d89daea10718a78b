#!/usr/bin/env bash
# The engine knows nothing of the platform and the game, the platform nothing of the game.
cd "$(dirname "$0")/.."
! { grep -rnE '#include "(platform|game)/' engine; grep -rnE '#include "game/' platform; }
