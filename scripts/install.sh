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
root=(); [ "$(id -u)" = 0 ] || root=(sudo)
# Another program may be installing: its locks are waited for. For the lists' one apt has no option.
while ! said=$("${root[@]}" env LC_ALL=C apt-get -qq update 2>&1); do
    case $said in *"Could not get lock"*) sleep 2;; *) echo "$said" >&2; exit 1;; esac
done
"${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=600 install -y --no-install-recommends $missing >/dev/null
