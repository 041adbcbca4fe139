#!/usr/bin/env bash
# Compiles through the compiler's cache. The build folder's own files go by relative names, so that all checkouts share it.
exec ccache "${@//"$PWD"\//}"
