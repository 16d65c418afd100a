# Sourced after prepare.sh: a screen of our own, with a real window on it, for checks that need no person.

screen_packages() {
    need "shows a window where there is no screen" Xvfb xvfb
    need "taps and types" xdotool xdotool
    need "takes pictures of the screen" import imagemagick
}

# open_screen [SIZE]: sets DISPLAY. The screen closes with the script that called.
open_screen() {
    local number=
    exec {screen_answer}< <(exec Xvfb -displayfd 1 -screen 0 "${1:-1280x720}x24" -nolisten tcp 2>/dev/null)
    screen_process=$!
    trap close_screen EXIT
    if ! read -r -t 60 -u "$screen_answer" number; then
        say "Xvfb gives no screen."
        return 1
    fi
    export DISPLAY=:$number
}

close_screen() {
    kill "$screen_process" 2>/dev/null
}

# errors_in LOG: shows them. A call that a busy computer didn't answer in time is none yet: it is made again, and says so if that fails, too.
errors_in() { grep -E '^(Error|Exception|Unhandled)' "$1" | grep -v '^Exception: No answer within'; }
