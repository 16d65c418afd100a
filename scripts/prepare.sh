# Sourced by the commands of this folder's parent: finds what they need, and installs it where it may.
#
# ./play, ./test and ./serve also run on a Mac and in Git Bash on Windows. Macs have bash 3.2 and the tools of BSD, for which
# an empty array counts as unset, and a list behind "local" is no list.

say() { printf '%s\n' "$*" >&2; }

with_commas() {
    local all
    all=$(printf ', %s' "$@")
    printf '%s\n' "${all:2}"
}

# This computer as .NET names it: what is built for it lies in folders of that name.
case "$(uname -s) $(uname -m)" in
    "Linux x86_64") system=linux-x64 ;;
    Linux*) system=linux-arm64 ;;
    "Darwin arm64") system=osx-arm64 ;;
    Darwin*) system=osx-x64 ;;
    *aarch64 | *ARM64*) system=win-arm64 ;;
    *) system=win-x64 ;;
esac

# This game speaks to nobody. .NET would tell its makers on which computer it runs, ask them for news, and put a certificate for
# developers among the family's keys.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_WORKLOAD_UPDATE_NOTIFY_DISABLE=true DOTNET_GENERATE_ASPNET_CERTIFICATE=false
# A network that connects and never answers is told after three minutes instead of ten.
export NUGET_ENHANCED_MAX_NETWORK_TRY_COUNT=2
export npm_config_fetch_timeout=20000 npm_config_fetch_retries=1 # For each package.

# Ctrl-C ends all of it. Some programs end as if nothing had happened, and others tell that they have failed.
trap 'exit 130' INT

# Some programs know the way into the internet only in small letters.
[ -z "${HTTP_PROXY:-}" ] || export http_proxy="${http_proxy:-$HTTP_PROXY}"
[ -z "${HTTPS_PROXY:-}" ] || export https_proxy="${https_proxy:-$HTTPS_PROXY}"
[ -z "${NO_PROXY:-}" ] || export no_proxy="${no_proxy:-$NO_PROXY}"

# Where the folder for what is needed for a moment has gone or is somebody else's, the usual one does.
[ -w "${TMPDIR:-}" ] || unset TMPDIR

# .NET where no list of packages has it: it is fetched into this folder, for this project alone.
own_dotnet=$PWD/build/dotnet
# Its makers' script puts it into the home, and forgets to tell the next terminal.
PATH=$PATH:${HOME:-}/.dotnet
use_dotnet() {
    local place
    [ ! -x "$own_dotnet/dotnet" ] || PATH=$own_dotnet:$PATH
    # The programs that are built here look for it only where packages put it, or where this says.
    place=$(dotnet --list-runtimes 2>/dev/null | sed -n 's/^Microsoft\.NETCore\.App .* \[\(.*\).shared.Microsoft\.NETCore\.App\].*/\1/p' | tail -n 1)
    [ -z "$place" ] || export DOTNET_ROOT=$place
}
use_dotnet

# has COMMAND-OR-LIBRARY
has() {
    case $1 in
        *.so.*)
            # The other systems bring their own. Debian leaves the folder of ldconfig out of an ordinary user's PATH. Not through
            # grep -q: it ends before ldconfig has written all, which counts as a failure of both.
            [[ $system != linux-* || $(PATH=$PATH:/usr/sbin:/sbin ldconfig -p 2>/dev/null) == *"$1"* ]]
            ;;
        # In this folder, it looks for the one that global.json asks for. Where the disk was full it is an empty file, which "runs", too.
        dotnet) [[ $(dotnet --version 2>/dev/null) == [1-9]* ]] ;;
        # Debian's npm brings 350 packages with it. corepack is enough: it fetches npm alone.
        npm) command -v npm >/dev/null 2>&1 || { command -v corepack >/dev/null 2>&1 && PATH=$PATH:$PWD/scripts/corepack; } ;;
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

# Of "one|other", the other one is for lists that don't have the first.
in_lists() { if apt-cache show "${1%|*}" >/dev/null 2>&1; then echo "${1%|*}"; else echo "${1#*|}"; fi; }

# What a person types to get the missing things. .NET is fetched as soon as nothing else is missing, except for Windows.
installer() {
    local i names= packages=
    for i in "${!missing_things[@]}"; do
        case $system-${missing_things[i]} in
            osx-*-npm) names="$names node" ;;
            win-*-npm) names="$names OpenJS.NodeJS.LTS" ;;
            win-*-ffmpeg) names="$names Gyan.FFmpeg" ;;
            win-*-dotnet) names="$names Microsoft.DotNet.SDK.10" ;;
            *-dotnet) ;;
            *)
                names="$names ${missing_things[i]}"
                packages="$packages $(in_lists "${missing_packages[i]}")"
                ;;
        esac
    done
    if [ -z "$names" ]; then
        say "Please install .NET 10 from https://dotnet.microsoft.com/download, and start again."
        return
    fi
    case $system in
        osx-*) say "Please install them with Homebrew (https://brew.sh), and start again: brew install$names" ;;
        win-*) say "Please install them, open a new window of Git Bash and start again: winget install$names" ;;
        *)
            if command -v apt-get >/dev/null 2>&1; then
                say "Please have this line typed by somebody who may install programs here (root), and start again:"
                say "apt-get update; apt-get install -y --no-install-recommends$packages"
            else
                say "Please install these packages, which are called so on Debian, and start again:$packages"
            fi
            ;;
    esac
}

can_write() { mkdir -p build && true >>build/lock; } 2>/dev/null

# forbidden_place "what was said"
forbidden_place() { sed -n -e "s/.*Access to the path '\(.*\)' is denied.*/\1/p" -e "s/.*Read-only file system : '\(.*\)'.*/\1/p" <<<"$1" | head -n 1; }

is_full() { [ "$(df -Pk "$1" 2>/dev/null | awk 'NR == 2 { print $4 }')" -lt 50000 ] 2>/dev/null; }

# What builds takes such a path for several, or for another one. A finished game may lie there.
has_odd_path() {
    [[ $PWD == *[\;:\"\|\*\?\\]* || $PWD == *%[0-9A-Fa-f][0-9A-Fa-f]* ]] &&
        say "The game can't be built in a folder with one of these in its path: ; : \" | * ? \\ %. Please rename or move this one, and start again: $PWD"
}

# explain "what was said" "what doesn't work": tells it in a sentence, where the disk or the internet is the reason.
explain() {
    local place
    ! has_odd_path || return 0
    # Not everybody says it, or finds room to.
    if grep -qiE 'no space left|not enough space|enough free space|disk is full|ENOSPC' <<<"$1" || is_full .; then
        for place in "${TMPDIR:-/tmp}" ~; do
            is_full . || ! is_full "$place" || { say "The disk with $place is full, so $2. Please make room there, and start again."; return; }
        done
        say "The disk is full, so $2. Please make room for 3 GB, and start again."
    elif ! can_write || [[ $1 == *"Access to the path '$PWD/"* ]]; then # Somebody else's, or begun with sudo.
        say "This folder can't be written to, so $2. Please copy it into a folder of your own, and start the copy."
    elif place=$(forbidden_place "$1") && [ -n "$place" ]; then # In the home, which also keeps what builds need.
        say "$place can't be written to, so $2. Please make it writable, and start again."
    elif grep -qE 'Could not (resolve|connect)|Temporary failure|Unable to connect|Connection (failed|refused)|timed out|NU1301|unable to resolve|EAI_AGAIN|ENOTFOUND|ETIMEDOUT|SOCKET_TIMEOUT|ECONN|UNREACH|network timeout|performing the request' <<<"$1"; then
        say "The internet can't be reached, so $2. Please connect this computer, and start again."
    else
        return 1
    fi
}

# By root, by whoever needs no password for it, and by whoever is there to type one.
can_install() {
    [[ $system == linux-* ]] && command -v apt-get >/dev/null 2>&1 || return 1
    [ "$(id -u)" -eq 0 ] || sudo -n true 2>/dev/null || { [ -t 0 ] && [ -t 2 ] && command -v sudo >/dev/null 2>&1; }
}

as_root() {
    if [ "$(id -u)" -eq 0 ]; then "$@"; else sudo -p "Your password, please (nothing is seen while you type): " "$@"; fi
}

# All as one command, which asks for a password once. The way into the internet would be lost with the rest of what the user has set.
install_packages() {
    as_root env ${http_proxy:+"http_proxy=$http_proxy"} ${https_proxy:+"https_proxy=$https_proxy"} ${no_proxy:+"no_proxy=$no_proxy"} \
        LC_ALL=C DEBIAN_FRONTEND=noninteractive bash -c "$(declare -f say start_clock count_seconds stop_clock in_lists ask_apt install_as_root); install_as_root \"\$@\"" bash "$@"
}

# One by one: what the lists don't have doesn't stop the rest. What can't be fetched does, as nothing else could be, either. So do lists
# of which none can be fetched: some networks connect and never answer, and apt would wait for each package.
install_as_root() {
    local package
    trap 'exit 130' INT # It would go on with the next one.
    start_clock
    ask_apt update -q=1 -o Acquire::http::Timeout=15 -o Acquire::Retries=0 || set --
    for package; do
        ask_apt install -y --no-install-recommends "$(in_lists "$package")" || break
    done
    stop_clock
}

# Computers install things by themselves, for minutes after they were switched on. There are three locks, and apt waits for one of them.
ask_apt() {
    local answer other= mended=
    until answer=$(apt-get -qq "$@" -o APT::Keep-Downloaded-Packages=false 2>&1); do
        case $answer in
            *"Could not get lock"* | *"locked by another process"*)
                if [ -z "$other" ]; then
                    other=${answer#*held by process *\(}
                    [ "$other" = "$answer" ] && other="another program" || other=${other%%\)*}
                    say "Waiting until something else is installed on this computer, by $other ..."
                fi
                sleep 2
                ;;
            *"dpkg --configure -a"*) # Somebody has switched off the computer, or closed the window, while it installed.
                [ -z "$mended" ] || break
                mended=yes
                dpkg --configure -a 2>&1
                ;;
            *) break ;;
        esac
    done
    printf '%s\n' "$answer"
    [[ $answer != *"Failed to fetch"* || $answer == *Hit:* || $answer == *Get:* ]]
}

# The script of its makers needs no rights, and changes nothing outside of that folder. It reports success also where the disk is full.
fetch_dotnet() {
    local address=https://dot.net/v1/dotnet-install.sh new=$own_dotnet.new answer
    use_dotnet
    has dotnet && return # Another window has fetched it meanwhile.
    say "Fetching .NET from its makers into build/dotnet, for this game alone ..."
    trap 'rm -rf "$new"; exit 130' INT
    start_clock
    answer=$({
        rm -rf "$new" && mkdir -p "$new/dotnet" &&
            if has curl; then curl -fsSL --max-time 60 "$address"; else wget -nv --timeout=30 --tries=2 -O - "$address"; fi >"$new/install.sh" &&
            TMPDIR=$new bash "$new/install.sh" --channel 10.0 --install-dir "$new/dotnet" --no-path
    } 2>&1) && [[ $answer != *"No space left"* ]] && sync && rm -rf "$own_dotnet" && mv "$new/dotnet" "$own_dotnet"
    stop_clock
    rm -rf "$new"
    printf '%s\n' "$answer"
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
    local said=
    # For .NET alone nobody has to type a password: its makers ask for none.
    if [ "${missing_things[*]}" != dotnet ] && can_install; then
        say "Installing what is missing: $(with_commas "${missing_reasons[@]}")"
        say "The packages are: $(with_commas "${missing_packages[@]//|/ or }")"
        # Each is several words. In a terminal of sudo's own, Ctrl-C reaches nobody else.
        said=$(install_packages ${missing_packages[*]}) || [ $? -ne 130 ] || exit 130
        look_again
    fi
    if [ "${missing_things[*]:-}" = dotnet ] && [[ $system != win-* ]] && can_write; then
        said=$(LC_ALL=C alone fetch_dotnet)
    fi
    use_dotnet
    look_again
    [ ${#missing_things[@]} -eq 0 ] && return

    if ! explain "$said" "this is still missing: $(with_commas "${missing_things[@]}")"; then
        grep '^E: ' <<<"$said" | grep -v 'package by' >&2
        say "Missing: $(with_commas "${missing_reasons[@]}")"
        installer
    fi
    return 1
}

# What the game needs to be built and played.
need_to_play() {
    [ -e "build/ready-$system" ] || ! has_odd_path || exit 1
    if [ ! -d "${HOME:-}" ]; then
        say "There is no home ${HOME:-}, in which the game and what builds it keep their things. Please have it made, and start again."
        exit 1
    fi
    [ -e build/content ] || say "The first start takes some minutes. It fetches up to 700 MB from the internet, and needs 3 GB of room on this disk."
    has dotnet || has curl || has wget || need "fetches .NET" curl curl ca-certificates
    need "builds and runs the game, in version 10" dotnet dotnet-sdk-10.0
    need "fetches pictures, letters and what hears children" npm "node-corepack|npm"
}

# sources FOLDER... [CONDITION OF find]
sources() { find "$@" -type f -not -path '*/bin/*' -not -path '*/obj/*' -not -path '*/node_modules/*'; }

# stamp FILE FOLDER... [CONDITION OF find]: notes which sources there are now. Made before what is made of them, it also tells
# what was changed meanwhile.
stamp() {
    local file=$1
    shift
    [ ! -e "$file" ] || remove_emptied # The last time was broken off.
    sources "$@" | LC_ALL=C sort | cksum >"$file"
}

# keep STAMP NAME: from now on it counts. What it speaks of is on the disk by then, also if the computer is switched off.
keep() { sync && mv "$1" "$2"; }

# Of what was written just before a computer was switched off, only empty files may be left, which builds take for whole.
remove_emptied() {
    local packages=${NUGET_PACKAGES:-${HOME:-}/.nuget/packages} file version
    find . -type f -size 0 \( -path '*/obj/*' -o -path '*/bin/*' -o -path './build/*/node_modules/*' \) -exec rm -f {} +
    # Another project may be unpacking one now.
    find "$packages" -type f -size 0 -mmin +1 \( -name '*.dll' -o -name '*.so' -o -name '*.dylib' -o -name '*.props' -o -name '*.targets' \) 2>/dev/null |
        while read -r file; do
            file=${file#"$packages/"}
            version=${file#*/}
            rm -rf "${packages:?}/${file%%/*}/${version%%/*}"
        done
}

# changed_since STAMP FOLDER... [CONDITION OF find]: whether a source in there is new, younger or gone, or the stamp is missing.
changed_since() {
    local file=$1
    shift
    [ ! -e "$file" ] || [ -n "$(sources "$@" -newer "$file" | head -n 1)" ] || [ "$(sources "$@" | LC_ALL=C sort | cksum)" != "$(cat "$file")" ]
}

# alone COMMAND...: runs it while no other window makes anything in this folder. Whoever comes second waits.
alone() {
    if [ -n "${is_alone:-}" ]; then
        "$@"
        return
    fi

    local is_alone=yes code
    if ! can_write; then
        explain "" "the game can't be built"
        return 1
    fi
    # The lock goes with this script, however it ends. Compilers that stay awake for the next build must not keep it.
    exec 9>build/lock
    if command -v perl >/dev/null; then # Of all systems, only Linux has flock.
        LC_ALL=C perl -e 'open(my $lock, ">&=9"); flock($lock, 6) or print(STDERR "Waiting for another window that builds here ...\n"), flock($lock, 2)'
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
        # The rules of style are for ./test, which builds all of it.
        build_quietly content/Content.csproj --configuration Release -p:RunAnalyzers=false || return 1
        keep build/builder.new "$ready"
    fi
    "$builder" build/content || return 1
    keep build/lessons.new build/lessons
}

# Makes the lessons and build/game, which ./play opens. Does nothing while both are up to date.
make_game() { make_lessons && { ! game_has_changed || alone make_changed_game; }; }

game_sources=(app game engine server schemas Directory.*.props build/content/shipped build/content/icons)
game_has_changed() { changed_since "build/ready-$system" "${game_sources[@]}"; }

make_changed_game() {
    game_has_changed || return 0 # Another window has built it meanwhile.
    stamp build/ready.new "${game_sources[@]}"
    # It may be that of another system; and files that are older than those of before would not replace them.
    rm -rf build/game
    say "Building the game, which takes about a minute ..."
    # Ready to run: the first picture comes in half the time.
    dotnet_quietly publish app/App.csproj --configuration Release --use-current-runtime --self-contained false \
        -p:PublishReadyToRun=true -p:RunAnalyzers=false --output "$(for_build "$PWD/build/game")" || return 1
    rm -f build/ready-*
    keep build/ready.new "build/ready-$system"
}

# program PROJECT-FOLDER NAME [Release]: where the build leaves it for this computer.
program() { printf '%s\n' "$1/bin/${3:-Debug}/net10.0/$system/$2"; }

# for_build PATH: as builds take it, to which some of its letters mean something else.
for_build() { sed "s/%/%25/g; s/'/%27/g; s/,/%2C/g; s/;/%3B/g" <<<"$1"; }

build_quietly() {
    dotnet_quietly build "$@"
}

# Shows nothing but the errors of a build that fails.
dotnet_quietly() { alone run_dotnet "$@"; }

# In a terminal, the seconds that go by show that it works. What is said meanwhile is written over them.
start_clock() {
    clock=
    [ -t 2 ] || return 0
    count_seconds &
    clock=$!
}

count_seconds() {
    local start=$SECONDS
    while sleep 1 && kill -0 $$ 2>/dev/null; do printf '%s s \r' $((SECONDS - start)) >&2; done
}

stop_clock() {
    [ -n "$clock" ] || return 0
    { kill "$clock" && wait "$clock"; } 2>/dev/null
    printf '      \r' >&2
}

run_dotnet() {
    local said code
    start_clock
    said=$(DOTNET_CLI_UI_LANGUAGE=en dotnet "$@" -nologo -v quiet 2>&1) # What explain looks for is English.
    code=$?
    stop_clock
    [ $code -eq 0 ] || explain "$said" "the game can't be built" || grep -E 'error|warning' <<<"$said" | sed 's/ \[.*//' | sort -u >&2 || say "$said"
    return $code
}
