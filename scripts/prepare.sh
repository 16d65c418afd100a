# Sourced by the commands of this folder's parent: finds what they need, and installs it where it may.

say() { printf '%s\n' "$*" >&2; }

# need "what it is for" COMMAND-OR-LIBRARY PACKAGE...
missing_packages=()
missing_reasons=()
need() {
    local reason=$1 thing=$2
    shift 2
    case $thing in
        # Not through grep -q: it ends before ldconfig has written all, which counts as a failure of both.
        *.so.*) [[ $(ldconfig -p 2>/dev/null) == *"$thing"* ]] && return ;;
        *) command -v "$thing" >/dev/null 2>&1 && return ;;
    esac
    missing_packages+=("$@")
    missing_reasons+=("$thing ($reason)")
}

install_missing() {
    [ ${#missing_packages[@]} -eq 0 ] && return 0
    local as_root=()
    if [ "$(id -u)" -ne 0 ]; then
        if command -v sudo >/dev/null 2>&1 && sudo -n true 2>/dev/null; then as_root=(sudo); else as_root=(false); fi
    fi
    if [ "${as_root[0]:-}" != false ] && command -v apt-get >/dev/null 2>&1; then
        say "Installing what is missing: ${missing_reasons[*]}"
        if { "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get update -qq &&
            "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing_packages[@]}"; } >/dev/null; then
            missing_packages=()
            missing_reasons=()
            return 0
        fi
    fi
    say "Missing: ${missing_reasons[*]}"
    say "Please install these packages and start again: ${missing_packages[*]}"
    return 1
}

need_dotnet() {
    if ! command -v dotnet >/dev/null 2>&1 || ! [[ $(dotnet --list-sdks 2>/dev/null) =~ (^|$'\n')1[0-9]\. ]]; then
        need "builds and runs the game; not in every package list, so see https://dotnet.microsoft.com/download" dotnet-sdk-of-version-10 dotnet-sdk-10.0
    fi
}

# What the game needs to be built and played.
need_to_play() {
    need_dotnet
    need "fetches pictures and fonts for the content" npm nodejs npm
    need "makes and plays videos" ffmpeg ffmpeg
    need "finds fonts" libfontconfig.so.1 libfontconfig1
}

# changed_since STAMP FOLDER... [CONDITION OF find]: whether a source in there is younger than the file, or the file is missing.
changed_since() {
    local stamp=$1
    shift
    [ ! -e "$stamp" ] || [ -n "$(find "$@" -type f -newer "$stamp" \
        -not -path '*/bin/*' -not -path '*/obj/*' -not -path '*/node_modules/*' -print -quit)" ]
}

# Makes build/content, which holds the lessons and what the game itself is built with. Does nothing while it is up to date.
make_lessons() {
    # The builder has some of the game in it: how its worlds look, and the pieces of its jigsaws.
    local sources=(content engine schemas game/ui/landscape game/learningpath/path/worlds/WorldThemes.cs game/learningpath/path/model/{Environment,UnitMap}.cs
        game/activities/puzzles/model/PuzzlePivotData.cs Directory.*.props)
    changed_since build/lessons "${sources[@]}" || return 0
    mkdir -p build
    touch build/lessons.new # What is changed from now on is for the next time.
    say "Making the lessons ..."
    local builder=content/bin/Release/net10.0/build-content
    # Words, drawings and sounds need no new builder.
    if [ ! -x "$builder" ] || changed_since build/builder "${sources[@]}" -not -name '*.yaml' -not -name '*.txt' -not -name '*.json' -not -name '*.svg' -not -name '*.ogg'; then
        touch build/builder.new
        build_quietly content/Content.csproj --configuration Release || return 1
        mv build/builder.new build/builder
    fi
    "$builder" build/content || return 1
    mv build/lessons.new build/lessons
}

build_quietly() {
    dotnet_quietly build "$@"
}

# Shows nothing but the errors of a build that fails.
dotnet_quietly() {
    local log
    log=$(mktemp)
    if ! dotnet "$@" -nologo -v quiet >"$log" 2>&1; then
        grep -E 'error|warning' "$log" | sed 's/ \[.*//' | sort -u >&2 || cat "$log" >&2
        rm -f "$log"
        return 1
    fi
    rm -f "$log"
}
