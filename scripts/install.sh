#!/usr/bin/env bash
# Installs those packages of packages.txt that are missing. With nothing missing it is silent and needs no network.
set -eu
cd "$(dirname "$0")"
if ! command -v dpkg-query >/dev/null; then
    echo "This is no Debian system: please install what scripts/packages.txt lists yourself." >&2
    exit 0
fi
installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u)
missing=$(sort -u packages.txt | comm -23 - <(echo "$installed"))
[ -n "$missing" ] || exit 0
echo "Installing" $missing
wait=(-o DPkg::Lock::Timeout=600)      # another program may be installing
root=(); [ "$(id -u)" = 0 ] || root=(sudo)
"${root[@]}" apt-get -qq "${wait[@]}" update
"${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq "${wait[@]}" install -y --no-install-recommends $missing >/dev/null
