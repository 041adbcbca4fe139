#!/usr/bin/env bash
# Builds into build/ (for play) or, with --tests, into build-tests/ (with sanitizers). Further words are targets.
set -eu
cd "$(dirname "$0")/.."
folder=build; options=(-DCMAKE_BUILD_TYPE=Release)
if [ "${1:-}" = --tests ]; then
    shift
    folder=build-tests; options=(-DCMAKE_BUILD_TYPE=None -DSANITIZE=ON)
fi
export CXX=clang++-19           # takes a third of GCC's time
grep -qs "$CXX" "$folder/CMakeCache.txt" || rm -rf "$folder"
[ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja "${options[@]}" >/dev/null
targets=()
for target in "$@"; do targets+=(--target "$target"); done
cmake --build "$folder" -j "${JOBS:-$(nproc)}" "${targets[@]}"
