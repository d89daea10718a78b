#!/usr/bin/env bash
# precompile.sh COMPILER ARGUMENTS...: compiles without ccache, since a precompiled file names the folder it was made
# in. Beside it goes a checksum of all that it was made from, which is the same in each checkout: ccache asks for that.
set -euo pipefail
"$@"
while [ "$1" != -o ]; do shift; done
[[ $2 == *.pch ]] || exit 0
# The names stand as in a Makefile; xargs also takes quotation marks for its own.
sed "s/^[^ ]*: *//; s/\\\\$//; s/['\"]/\\\\&/g" "$2.d" | xargs cat | sha256sum >"$2.sum"
