#!/usr/bin/env bash
# packages.sh [--build | --drawing] [PACKAGE...]
# Installs the Debian packages that are missing of those that the game's build and the makers of its pictures need, or
# only one of the two need, and the packages named. Where they can't be installed it names what it needs, and succeeds
# if that is there.
set -euo pipefail
source "$(dirname "$0")/progress.sh"
packages="build-essential cmake ninja-build ccache mold pkg-config libsdl2-dev libepoxy-dev libfreetype-dev
  libvorbis-dev libtheora-dev libtinyxml-dev libutfcpp-dev libglm-dev libgl1-mesa-dri libegl1 libstb-dev xdg-utils"
art_packages="python3 python3-numpy python3-scipy python3-cairo python3-pil povray povray-includes vorbis-tools ffmpeg
  libfluidsynth3 fluidr3mono-gm-soundfont"
case "${1:-}" in
  --build) art_packages="" && shift ;;
  --drawing) packages="" && shift ;;
esac

# The same in words that hold on every system. What only makes the build faster isn't among them.
programs="c++ cmake ninja pkg-config povray oggenc ffmpeg"
libraries="sdl2 epoxy freetype2 vorbisfile vorbis vorbisenc ogg theoradec theoraenc stb"
[[ " $* " != *" libgmock-dev "* ]] || libraries="$libraries gtest gmock"
headers="tinyxml.h glm/glm.hpp"
modules="numpy scipy cairo PIL"

find_lacking() {
  local name
  for name in $programs; do command -v "$name" >/dev/null || echo "the program $name"; done
  for name in $libraries; do pkg-config --exists "$name" 2>/dev/null || echo "the library $name, with its headers"; done
  for name in $headers; do
    c++ -x c++ -M -include "$name" /dev/null >/dev/null 2>&1 || echo "the header $name, with its library"
  done
  /usr/bin/python3 -B - "$(dirname "$0")/art" $modules 2>/dev/null <<'PYTHON' || echo "the program /usr/bin/python3"
import importlib.util, sys
sys.path.insert(0, sys.argv[1])
from sound import sampler
for name in sys.argv[2:]:
    if not importlib.util.find_spec(name):
        print("the Python module", name)
for what in sampler.lacking():
    print(what)
PYTHON
}

go_on_without_installing() {
  local lacking
  lacking=$(find_lacking)
  [ -z "$lacking" ] && exit 0
  { echo "$1"; echo "Quorvex needs these; install them, then run this again:"; sed 's/^/  /' <<<"$lacking"; } >&2
  exit 1
}

command -v apt-get >/dev/null && command -v dpkg-query >/dev/null ||
  go_on_without_installing "There is no apt here, so nothing can be installed for you."

installed=$(dpkg-query -W -f='${Package} ${Status}\n' $packages $art_packages "$@" 2>/dev/null || true)
missing=""
for package in $packages $art_packages "$@"; do
  [[ $'\n'$installed == *$'\n'"$package install ok installed"* || $installed == *"$package hold ok installed"* ]] ||
    missing="$missing $package"
done
[ -n "$missing" ] || exit 0

as_root=""
if [ "$(id -u)" != 0 ]; then
  echo "Installing needs the administrator's rights:$missing"
  command -v sudo >/dev/null && sudo -v || go_on_without_installing "Without those rights nothing can be installed."
  as_root=sudo
else
  echo "Installing:$missing"
fi

log=$(mktemp)
trap 'rm -f "$log"' EXIT
tell_installing() {
  awk '/ newly installed/ { all = $1 + $3; fetched = 0 } /^Get:/ { fetched++ } /^Unpacking/ { unpacked++ }
    /^Setting up/ { ready++ }
    END { if (!all) print "reading the lists of packages"
          else if (ready && unpacked >= all) print "setting up package " ready " of " all
          else if (unpacked) print "unpacking package " unpacked " of " all
          else print "fetching package " fetched " of " all }' "$log"
}
apt="$as_root env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -q -o DPkg::Lock::Timeout=600"
# An update also fails when only somebody else's source is out of order.
{ $apt update || true; $apt install -y --no-install-recommends $missing; } >"$log" 2>&1 &
installing=$!
wait_showing tell_installing $installing
wait $installing || { tail -n 20 "$log" >&2; go_on_without_installing "The packages could not be installed; see above."; }
