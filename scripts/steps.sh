# Sourced by the scripts in the project's root, to run long commands with one line of output each.

# step TITLE COMMAND...
# Shows the title, on a terminal with the command's progress. The command's output appears only if it fails.
step() {
    local title=$1 started=$SECONDS log status=0
    shift
    log=$(mktemp)
    "$@" 2>&1 | tee "$log" | show_progress "$title" || status=$?
    if [ $status -eq 0 ]; then
        echo "$title: $((SECONDS - started)) s"
    elif [ $status -eq 130 ]; then
        echo "$title: interrupted" >&2
    else
        grep -avE '^\[[0-9]+/[0-9]+\] ' "$log" >&2 || true
        echo "$title: FAILED" >&2
    fi
    rm "$log"
    return $status
}

# Reads the output of ninja or ctest, whose lines start with "done/total".
show_progress() {
    local line
    if [ ! -t 1 ]; then
        cat >/dev/null
        return
    fi
    printf '%s ...' "$1"
    while IFS= read -r line; do
        [[ $line =~ ^[\ \[]*([0-9]+/[0-9]+) ]] && printf '\r\033[K%s: %s' "$1" "${BASH_REMATCH[1]}"
    done
    printf '\r\033[K'
}

# build PRESET [TARGET...]
build() {
    local preset=$1
    shift
    cmake --preset "$preset" && ninja -C "build/$preset" "$@"
}

# rebuild PRESET [TARGET...]
# Like build, but configures only once, since that takes longer than finding that nothing has changed.
rebuild() {
    if [ -f "build/$1/build.ninja" ]; then
        ninja -C "build/$1" "${@:2}"
    else
        build "$@"
    fi
}
