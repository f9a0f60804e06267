# What ./play, ./test, ./bench and .ci/run share. Sourced from the repository's root.
set -euo pipefail

# UpdatePackageLists [sudo]. A fresh system may be updating itself, and apt-get waits for others only when it installs.
UpdatePackageLists() {
    local attempt said
    for attempt in {1..60}; do
        said=$("$@" env LC_ALL=C apt-get update -qq 2>&1) && return
        [[ $said == *"Could not get lock"* || $said == *"Unable to lock"* ]] || break
        [ "$attempt" != 1 ] || echo "Waiting for the system to finish its own update"
        sleep 5
    done
    echo "$said" >&2
    return 1
}

# Installs what packages.txt names and this machine lacks.
InstallPackages() {
    local missing root=()
    missing=$(comm -13 <(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' | sed -n 's/^ii //p' | sort) <(sort packages.txt))
    [ -n "$missing" ] || return 0
    echo "Installing" $missing
    [ "$(id -u)" = 0 ] || root=(sudo)
    UpdatePackageLists "${root[@]}"
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qq --no-install-recommends \
        -o DPkg::Lock::Timeout=300 $missing >/dev/null
}

# Build FOLDER TARGET [OPTION ...]: the options go to CMake. Shows progress on a terminal, elsewhere only what went wrong.
Build() {
    InstallPackages
    # What another compiler has begun is begun anew; all else in the folder stays.
    grep -qs '^CMAKE_CXX_COMPILER:.*clang++-16$' "$1/CMakeCache.txt" && [ -f "$1/build.ninja" ] ||
        cmake --fresh -S . -B "$1" -G Ninja "${@:3}" >/dev/null
    if [ -t 1 ]; then
        cmake --build "$1" --target "$2"
    else
        cmake --build "$1" --target "$2" >"$1/build.log" 2>&1 || { grep -A 20 -E 'error|undefined|FAILED' "$1/build.log"; exit 1; }
    fi
}

# RunTests FOLDER [NAME [FLAG ...]]: all test programs of a build side by side, or one of them with flags of its own.
# Prints the tests that failed, then the sum.
RunTests() {
    local program log shard shards run runs=() passed=0 failed=0 skipped=0 missed=0 status failures sum
    shards=$(nproc)
    for program in "$1"/${2:-*}-tests; do
        for ((shard = 0; shard < shards; ++shard)); do
            log=$program-$shard.log
            GTEST_TOTAL_SHARDS=$shards GTEST_SHARD_INDEX=$shard RunShard "$program" "$log" "${@:3}" &
            runs+=("$! $log")
        done
    done
    for run in "${runs[@]}"; do
        status=0
        wait "${run%% *}" || status=$?
        log=${run#* }
        passed=$((passed + $(grep -c '\[       OK \]' "$log" || true)))
        skipped=$((skipped + $(grep -c '\[  SKIPPED \].*ms)$' "$log" || true)))
        failures=$(ShowFailures "$log" $status)
        [ -z "$failures" ] || echo "$failures"
        failed=$((failed + $(grep -c '^FAILED: ' <<<"$failures" || true)))
        missed=$((missed + $(awk '/^\[=+\] Running/ { n += $3 } /\[ RUN      \]/ { --n } END { print n + 0 }' "$log")))
    done
    sum="$passed passed, $failed failed"
    [ $skipped = 0 ] || sum+=", $skipped skipped"
    [ $missed = 0 ] || sum+=", $missed never ran"
    echo "$sum"
    [ "$failed" = 0 ]
}

# RunShard PROGRAM LOG [FLAG ...]. Once in a hundred runs the leak checker itself breaks down; then a second run decides.
RunShard() {
    local status=0 memory=/tmp
    # Tests make many small files. In memory nobody waits for them, and each program has its own.
    [ ! -w /dev/shm ] || memory=/dev/shm
    export TMPDIR
    TMPDIR=$(mktemp -d "$memory/lantern-post-XXXXXX")
    chmod 755 "$TMPDIR"
    # Hundreds of slow-motion pictures, and measurements, are taken only when somebody asks for them by name.
    export GTEST_FILTER='-*Pictures.Take:*Table.Take'
    # Without a name the play tests leave no pictures at all: the driver hears what is to be drawn and fills no pixels.
    # That one leaks, so the sanitizers get the real one.
    [[ $1 != */play-tests || $1 == *sanitize* || "${*:3}" == *--gtest_filter=[!-]* ]] || export GALLIUM_NOOP=true
    timeout 1500 "$1" "${@:3}" </dev/null >"$2" 2>&1 || status=$?
    if [ $status != 0 ] && grep -q 'LeakSanitizer has encountered a fatal error' "$2"; then
        status=0
        timeout 1500 "$1" "${@:3}" </dev/null >"$2" 2>&1 || status=$?
    fi
    rm -rf "$TMPDIR"
    return $status
}

# ShowFailures LOG STATUS: what each failed test printed, with a line "FAILED: ..." behind it. A test that never ended
# and a program that failed after its last test (a leak, say) count as well.
ShowFailures() {
    awk -v status="$2" -v log_file="$1" '
        /\[ RUN      \]/ { text = ""; name = $NF }
        { text = text $0 "\n" }
        /\[       OK \]|\[  SKIPPED \]/ { name = "" }
        /\[  FAILED  \].*ms\)$/ && name { printf "%sFAILED: %s\n", text, name; name = ""; found = 1 }
        END {
            if (name) printf "%sFAILED: %s did not end\n", text, name
            else if (status != 0 && !found) printf "%sFAILED: %s ended with %d\n", text, log_file, status
        }' "$1"
}
