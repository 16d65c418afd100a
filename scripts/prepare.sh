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

# .NET where no list of packages has it: it is fetched into this folder, for this project alone.
own_dotnet=$PWD/build/dotnet
use_own_dotnet() {
    [ -x "$own_dotnet/dotnet" ] || return 0
    export DOTNET_ROOT=$own_dotnet PATH=$own_dotnet:$PATH
}
use_own_dotnet

# has COMMAND-OR-LIBRARY
has() {
    case $1 in
        *.so.*)
            # The other systems bring their own. Debian leaves the folder of ldconfig out of an ordinary user's PATH. Not through
            # grep -q: it ends before ldconfig has written all, which counts as a failure of both.
            [[ $system != linux-* || $(PATH=$PATH:/usr/sbin:/sbin ldconfig -p 2>/dev/null) == *"$1"* ]]
            ;;
        dotnet) [ -n "$(dotnet --list-sdks 2>/dev/null | grep '^1[0-9]\.')" ] ;;
        *) command -v "$1" >/dev/null 2>&1 ;;
    esac
}

# need "what it is for" COMMAND-OR-LIBRARY PACKAGE...
missing_things=()
missing_reasons=()
missing_packages=()
need() {
    local reason=$1 thing=$2
    shift 2
    has "$thing" && return
    missing_things+=("$thing")
    missing_reasons+=("$thing ($reason)")
    missing_packages+=("$*")
}

# What a person types to get the missing things, where their packages are called otherwise than on Debian.
installer() {
    local thing names=
    for thing in "${missing_things[@]}"; do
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

# By root, by whoever needs no password for it, and by whoever is there to type one.
can_install() {
    [[ $system == linux-* ]] && command -v apt-get >/dev/null 2>&1 || return 1
    [ "$(id -u)" -eq 0 ] || sudo -n true 2>/dev/null || { [ -t 0 ] && [ -t 2 ] && command -v sudo >/dev/null 2>&1; }
}

as_root() {
    if [ "$(id -u)" -eq 0 ]; then "$@"; else sudo -p "Your password, please (nothing is seen while you type): " "$@"; fi
}

# One by one: what the lists don't have doesn't stop the rest. All as one command, which asks for a password once.
install_packages() {
    as_root env DEBIAN_FRONTEND=noninteractive sh -c '
        apt-get update -qq
        for package; do apt-get install -y -qq --no-install-recommends "$package"; done' sh "$@"
}

# The script of its makers needs no rights, and changes nothing outside of that folder.
fetch_dotnet() {
    local script address=https://dot.net/v1/dotnet-install.sh
    say "Fetching .NET from its makers into build/dotnet, for this game alone ..."
    script=$(mktemp)
    if { curl -fsSL "$address" || wget -qO- "$address"; } >"$script" 2>/dev/null && [ -s "$script" ]; then
        bash "$script" --channel 10.0 --install-dir "$own_dotnet" --no-path >/dev/null 2>&1
    fi
    rm -f "$script"
    use_own_dotnet
}

# Forgets what is there by now.
look_again() {
    local i
    for i in "${!missing_things[@]}"; do
        has "${missing_things[i]}" && unset "missing_things[i]" "missing_reasons[i]" "missing_packages[i]"
    done
}

install_missing() {
    [ ${#missing_things[@]} -eq 0 ] && return 0
    local log
    log=$(mktemp)
    if can_install; then
        say "Installing what is missing: ${missing_reasons[*]}"
        say "The packages are: ${missing_packages[*]}"
        # Each is several words.
        install_packages ${missing_packages[*]} >/dev/null 2>"$log"
    fi
    if [[ $system == linux-* && " ${missing_things[*]}" == *" dotnet"* ]] && ! has dotnet; then
        fetch_dotnet
    fi

    look_again
    if [ ${#missing_things[@]} -gt 0 ]; then
        grep -E '^(E|sudo): ' "$log" | grep -v 'package by' >&2
        say "Missing: ${missing_reasons[*]}"
        installer
    fi
    rm -f "$log"
    [ ${#missing_things[@]} -eq 0 ]
}

need_dotnet() {
    has dotnet || has curl || has wget || need "fetches .NET" curl curl ca-certificates
    need "builds and runs the game, in version 10; not in every package list, so see https://dotnet.microsoft.com/download" dotnet dotnet-sdk-10.0
}

# What the game needs to be built and played.
need_to_play() {
    need_dotnet
    need "fetches pictures and fonts for the content" npm nodejs npm
    need "puts the voices of books together" ffmpeg ffmpeg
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
    if [ -e build/content ]; then say "Making the lessons ..."; else say "Making the lessons, which takes some minutes the first time ..."; fi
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

# In a terminal, the seconds that go by show that it works.
count_seconds() {
    local start=$SECONDS
    while sleep 1; do printf '\r%s s ' $((SECONDS - start)) >&2; done
}

run_dotnet() {
    local log code clock=
    log=$(mktemp)
    if [ -t 2 ]; then
        count_seconds &
        clock=$!
    fi
    dotnet "$@" -nologo -v quiet >"$log" 2>&1
    code=$?
    if [ -n "$clock" ]; then
        { kill "$clock" && wait "$clock"; } 2>/dev/null
        printf '\r      \r' >&2
    fi
    if [ $code -ne 0 ]; then
        grep -E 'error|warning' "$log" | sed 's/ \[.*//' | sort -u >&2 || cat "$log" >&2
        rm -f "$log"
        return 1
    fi
    rm -f "$log"
}
