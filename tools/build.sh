# Sourced by play, check and .ci/run: installs what is missing and builds. Each step is quick when there is
# nothing to do.
ROOT=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd -P)

# Each of these characters in the project's path makes a tool of the build fail, or compile everything anew each time.
unbuildable="\"'\`#\$&*,:;<>?[\\]^|"
if [[ $ROOT == *["$unbuildable"]* ]]; then
    echo "This folder's name can't be built in: $ROOT" >&2
    echo "No folder on the way to the project may have any of these in its name: $unbuildable" >&2
    exit 1
fi

say() { printf '\033[1m%s\033[0m\n' "$*"; }

# install_packages [release]: installs missing packages; with "release", not those that only tests need
install_packages() {
    local wanted missing as_root=() until=${1:+/^# To test/q}
    mapfile -t wanted < <(sed "$until" "$ROOT/tools/packages.txt" | grep -v '^#')
    missing=$(comm -23 <(printf '%s\n' "${wanted[@]}" | sort -u) \
        <(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' "${wanted[@]}" 2>/dev/null |
            sed -n 's/^ii *//p' | sort -u))
    # A program that came another way will do: a nodejs from elsewhere, say.
    missing=$(for name in $missing; do command -v "$name" >/dev/null || echo "$name"; done)
    [ -z "$missing" ] && return
    say "Installing" $missing
    echo "On a new machine these are hundreds of MB, which takes a few minutes."
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || { echo "Without root rights: install these packages first." >&2; exit 1; }
        as_root=(sudo)
    fi
    "${as_root[@]}" apt-get update -qq
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

# build release|check [TARGET...]
build() {
    install_packages "${1#check}"
    local folder="$ROOT/build/$1" targets=("${@:2}")
    # A build folder names the project's place, so it is set up again if the project has moved.
    if [ ! -f "$folder/build.ninja" ] ||
        ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$ROOT" "$folder/CMakeCache.txt"; then
        say "Setting up build/$1"
        (cd "$ROOT" && cmake --fresh --preset "$1" >/dev/null)
    fi
    cmake --build "$folder" -j "$(nproc)" ${targets:+--target "${targets[@]}"}
}
