#!/usr/bin/env bash
# Names each place that `clang-format -i` would write otherwise.
set -euo pipefail
cd "$(dirname "$0")/.."
find engine platform game service tools tests -name '*.h' -o -name '*.cpp' |
    xargs -P "$(nproc)" -n 100 clang-format --dry-run -Werror
