#!/usr/bin/env bash
# Compiles through the compiler's cache. The build folder's own files go by relative names, so that all checkouts share it.
# A precompiled header stays out of it: it names files of its own checkout.
[[ " $* " == *" -x c++-header "* ]] && exec "$@"
exec ccache "${@//"$PWD"\//}"
