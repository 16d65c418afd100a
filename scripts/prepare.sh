# Sourced by the commands of this folder's parent: finds what they need, and installs it where it may.
#
# ./play, ./test and ./serve also run on a Mac and in Git Bash on Windows. Macs have bash 3.2 and the tools of BSD, for which
# an empty array counts as unset, and a list behind "local" is no list.

say() { printf '%s\n' "$*" >&2; }

# This computer as .NET names it: what is built for it lies in folders of that name.
case "$(uname -s) $(uname -m)" in
    "Linux x86_64") system=linux-x64 ;;
    Linux*) system=linux-arm64 ;;
    "Darwin arm64") system=osx-arm64 ;;
    Darwin*) system=osx-x64 ;;
    *aarch64 | *ARM64*) system=win-arm64 ;;
    *) system=win-x64 ;;
esac

# need "what it is for" COMMAND-OR-LIBRARY PACKAGE...
missing_packages=()
missing_reasons=()
missing_things=
need() {
    local reason=$1 thing=$2
    shift 2
    case $thing in
        *.so.*)
            # The other systems bring their own. Not through grep -q: it ends before ldconfig has written all, which counts as a failure of both.
            [[ $system != linux-* || $(ldconfig -p 2>/dev/null) == *"$thing"* ]] && return
            ;;
        *) command -v "$thing" >/dev/null 2>&1 && return ;;
    esac
    missing_packages+=("$@")
    missing_reasons+=("$thing ($reason)")
    missing_things="$missing_things $thing"
}

# What a person types to get the missing things, where their packages are called otherwise than on Debian.
installer() {
    local thing names=
    for thing in $missing_things; do
        case $system-$thing in
            osx-*-npm) names="$names node" ;;
            osx-*-dotnet*) names="$names dotnet-sdk" ;;
            osx-*) names="$names $thing" ;;
            win-*-npm) names="$names OpenJS.NodeJS.LTS" ;;
            win-*-ffmpeg) names="$names Gyan.FFmpeg" ;;
            win-*-dotnet*) names="$names Microsoft.DotNet.SDK.10" ;;
            *) names="$names $thing" ;;
        esac
    done
    case $system in
        osx-*) say "Please install them with Homebrew (https://brew.sh), and start again: brew install$names" ;;
        win-*) say "Please install them, open a new window of Git Bash and start again: winget install$names" ;;
        *) say "Please install these packages and start again: ${missing_packages[*]}" ;;
    esac
}

as_root() {
    if [ "$(id -u)" -eq 0 ]; then "$@"; else sudo -n "$@"; fi
}

install_missing() {
    [ -z "$missing_things" ] && return 0
    if [[ $system == linux-* ]] && command -v apt-get >/dev/null 2>&1 && as_root true 2>/dev/null; then
        say "Installing what is missing: ${missing_reasons[*]}"
        if { as_root env DEBIAN_FRONTEND=noninteractive apt-get update -qq &&
            as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing_packages[@]}"; } >/dev/null; then
            missing_packages=()
            missing_reasons=()
            missing_things=
            return 0
        fi
    fi
    say "Missing: ${missing_reasons[*]}"
    installer
    return 1
}

need_dotnet() {
    if [ -z "$(dotnet --list-sdks 2>/dev/null | grep '^1[0-9]\.')" ]; then
        need "builds and runs the game; not in every package list, so see https://dotnet.microsoft.com/download" dotnet-sdk-of-version-10 dotnet-sdk-10.0
    fi
}

# What the game needs to be built and played.
need_to_play() {
    need_dotnet
    need "fetches pictures and fonts for the content" npm nodejs npm
    need "puts the voices of books together" ffmpeg ffmpeg
    need "finds fonts" libfontconfig.so.1 libfontconfig1
}

# sources FOLDER... [CONDITION OF find]
sources() { find "$@" -type f -not -path '*/bin/*' -not -path '*/obj/*' -not -path '*/node_modules/*'; }

# stamp FILE FOLDER... [CONDITION OF find]: notes which sources there are now. Made before what is made of them, it also tells
# what was changed meanwhile.
stamp() {
    local file=$1
    shift
    sources "$@" | sort | cksum >"$file"
}

# changed_since STAMP FOLDER... [CONDITION OF find]: whether a source in there is new, younger or gone, or the stamp is missing.
changed_since() {
    local file=$1
    shift
    [ ! -e "$file" ] || [ -n "$(sources "$@" -newer "$file" | head -n 1)" ] || [ "$(sources "$@" | sort | cksum)" != "$(cat "$file")" ]
}

# alone COMMAND...: runs it while no other window makes anything in this folder. Whoever comes second waits.
alone() {
    if [ -n "${is_alone:-}" ]; then
        "$@"
        return
    fi

    local is_alone=yes code
    mkdir -p build
    # The lock goes with this script, however it ends. Compilers that stay awake for the next build must not keep it.
    exec 9>build/lock
    if command -v perl >/dev/null; then # Of all systems, only Linux has flock.
        perl -e 'open(my $lock, ">&=9"); flock($lock, 6) or print(STDERR "Waiting for another window that builds here ...\n"), flock($lock, 2)'
    fi
    "$@" 9>&-
    code=$?
    exec 9>&-
    return $code
}

# Makes build/content, which holds the lessons and what the game itself is built with. Does nothing while it is up to date.
make_lessons() {
    # The builder has some of the game in it, as its project names it: files, and folders with a star behind them.
    local used
    used=(content engine schemas server/hearing/words.tsv Directory.*.props $(sed -n 's/.*<GameSource Include="\.\.\/\([^"*]*\).*/\1/p' content/Content.csproj))
    ! changed_since build/lessons "${used[@]}" || alone make_changed_lessons
}

make_changed_lessons() {
    changed_since build/lessons "${used[@]}" || return 0 # Another window has made them meanwhile.
    stamp build/lessons.new "${used[@]}"
    say "Making the lessons ..."
    local builder ready code
    builder=$(program content build-content Release)
    ready=$(dirname "$builder")/ready
    # Words, drawings and sounds need no new builder.
    code=("${used[@]}" -not -name '*.yaml' -not -name '*.txt' -not -name '*.json' -not -name '*.svg' -not -name '*.ogg')
    if [ ! -x "$builder" ] || changed_since "$ready" "${code[@]}"; then
        stamp build/builder.new "${code[@]}"
        build_quietly content/Content.csproj --configuration Release || return 1
        mv build/builder.new "$ready"
    fi
    "$builder" build/content || return 1
    mv build/lessons.new build/lessons
}

# program PROJECT-FOLDER NAME [Release]: where the build leaves it for this computer.
program() { printf '%s\n' "$1/bin/${3:-Debug}/net10.0/$system/$2"; }

build_quietly() {
    dotnet_quietly build "$@"
}

# Shows nothing but the errors of a build that fails.
dotnet_quietly() { alone run_dotnet "$@"; }

run_dotnet() {
    local log
    log=$(mktemp)
    if ! dotnet "$@" -nologo -v quiet >"$log" 2>&1; then
        grep -E 'error|warning' "$log" | sed 's/ \[.*//' | sort -u >&2 || cat "$log" >&2
        rm -f "$log"
        return 1
    fi
    rm -f "$log"
}
