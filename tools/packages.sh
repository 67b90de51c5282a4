#!/usr/bin/env bash
# Installs the Debian packages that the build and the picture makers need and that are missing. Sourced with a list of extra packages.
set -euo pipefail
packages="build-essential cmake ninja-build ccache mold pkg-config libsdl2-dev libepoxy-dev libfreetype-dev
  libvorbis-dev libtheora-dev libtinyxml-dev libutfcpp-dev libglm-dev libgtest-dev libgmock-dev
  libgl1-mesa-dri libegl1 libstb-dev xdg-utils"
art_packages="python3 python3-numpy python3-scipy python3-cairo python3-pil povray povray-includes vorbis-tools ffmpeg"
missing=""
for package in $packages $art_packages "$@"; do
  dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
done
if [ -n "$missing" ]; then
  echo "Installing:$missing"
  as_root=""
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || { echo "Missing packages:$missing. Install them as root, then run this again." >&2; exit 1; }
    as_root=sudo
  fi
  { $as_root apt-get update -q && DEBIAN_FRONTEND=noninteractive $as_root apt-get install -y -q --no-install-recommends $missing; } >/tmp/quorvex-packages.log 2>&1 ||
    { tail -n 20 /tmp/quorvex-packages.log; echo "The packages could not be installed; see above." >&2; exit 1; }
fi
