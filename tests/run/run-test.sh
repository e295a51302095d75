#!/usr/bin/env bash
# Starts the game as a person does, with ./run: what cannot work ends with one clear line, the rest leaves a picture.
# usage: run-test.sh [OPTION...]   the options go to every ./run
set -uo pipefail
cd "$(dirname "$0")/../.."
place=$(mktemp -d)
folder="$place/Bäcker's Eck"
mkdir "$folder"
trap 'kill "${taken_PID:-}" 2>/dev/null; rm -rf "$place"' EXIT
failures=0

# What was built before somebody copied the project knows its old place.
if [[ $* != *--sanitize* ]]; then
  copy="$folder/copy"
  mkdir -p "$copy/build/release"
  cp -r CMake* bench demo engine host src tests tools "$copy"
  cp build/release/{CMakeCache.txt,build.ninja} "$copy/build/release"
  if "$copy/tools/build" release world && [ -s "$copy/build/release/world/package.zip" ]; then
    echo "builds where it was copied to"
  else
    echo "FAILED: a copy of the project doesn't build its own world"
    failures=$((failures + 1))
  fi
fi

export LC_ALL=C  # as on a machine that was told no language
ln -s "$PWD/run" "$folder/sunny-corner"
play() { "$folder/sunny-corner" --headless --data="$folder/data" --pictures="$folder/pictures" "$@" </dev/null; }

refuses() { # WORDS RUN-OPTION...: exit code not 0, and one line that contains the words
  local words=$1 complaint code
  shift
  complaint=$(play "$@" 2>&1 >/dev/null)
  code=$?
  if [ $code -ne 0 ] && [ "$(wc -l <<<"$complaint")" -eq 1 ] && [[ $complaint == *"$words"* ]]; then
    echo "refuses $*: $complaint"
  else
    echo "FAILED: ./run $* ended with $code and said: $complaint"
    failures=$((failures + 1))
  fi
}

coproc taken { exec python3 -c 'import socket, sys
taken = socket.create_server(("127.0.0.1", 0))
print(taken.getsockname()[1], flush=True)
sys.stdin.read()'; }
read -r port <&"${taken[0]}"
mkdir -p "$folder/broken" "$folder/half" "$folder/mine/tour/photos"
echo "no archive" >"$folder/broken/package.zip"
python3 -m zipfile -c "$folder/half/package.zip" README.md

refuses "unknown option '--fast'" --fast
refuses "--size needs a size" --size=big
refuses "up to 4096x4096" --size=9999x9999
refuses "no demo world" --world="$folder/nowhere" "$@"
refuses "package.zip is broken" --world="$folder/broken" "$@"
refuses "no $folder/half/package/EN" --world="$folder/half" "$@"
refuses "$port" --port="$port" "$@"
refuses "cannot be made" --data="$folder/broken/package.zip" "$@"
refuses "holds something else" --tour --data="$folder/mine" "$@"
if [ ! -d "$folder/mine/tour/photos" ]; then
  echo "FAILED: a tour deleted what was not its own"
  failures=$((failures + 1))
fi

preset=release
[[ $* == *--sanitize* ]] && preset=sanitize
{ flock 9; read -rt 60 words < <(exec timeout 60 tools/build $preset host 9>&-); kill $!; } 9>build/$preset/lock
if [[ $words == *"waits for it"* ]]; then
  echo "leaves a build alone that is under way"
else
  echo "FAILED: two builds went on at once"
  failures=$((failures + 1))
fi

if play --seconds=6 "$@" && [ -s "$folder/pictures/play-005.png" ] && [ "$(stat -c %a "$folder/data/bakery")" = 700 ]; then
  echo "plays, leaves a picture, and shows its data to nobody else"
else
  echo "FAILED: ./run left no picture of the game, or its data open to all"
  failures=$((failures + 1))
fi
# Only a disk of its own can be filled.
onSmallDisk() { # RUN-OPTION...: plays, and the disk is full once it does
  unshare --user --map-root-user --mount bash -c 'mount -t tmpfs -o size=100m small "$0" || exit
    (while kill -0 $$ && [ ! -e "$0-pictures/play-005.png" ]; do sleep 1; done
      head -c 200m /dev/zero >"$0/rest") 2>/dev/null &
    ./run --headless --seconds=20 --data="$0" --pictures="$0-pictures" "$@"' "$folder/mine" "$@" </dev/null 2>&1 >/dev/null
}
if ! unshare --user --map-root-user --mount true 2>/dev/null; then
  echo "has no disk that it may fill, and leaves that out"
elif complaint=$(onSmallDisk "$@") && [ "$(grep -c "disk is full" <<<"$complaint")" -eq 1 ]; then
  echo "tells once that the disk is full while it plays"
else
  echo "FAILED: a disk was full, and ./run said: $complaint"
  failures=$((failures + 1))
fi
# However the game ends, its server ends with it.
kill "$taken_PID"
listens() { (: <>"/dev/tcp/127.0.0.1/$port") 2>/dev/null; }
waits() { # COMMAND...: for a minute at most, until the command succeeds
  for _ in {1..600}; do "$@" && return; sleep 0.1; done
  return 1
}
silent() { ! listens; }
waits silent
for signal in TERM KILL; do
  ./run --headless --data="$folder/data" --pictures="$folder/pictures" --port="$port" "$@" </dev/null >/dev/null 2>&1 &
  game=$!
  if waits listens && { [ $signal = KILL ] || refuses "open already" "$@"; } && kill -$signal $game && waits silent; then
    echo "leaves no server behind after SIG$signal"
  else
    echo "FAILED: the server outlived SIG$signal"
    failures=$((failures + 1))
  fi
  wait $game 2>/dev/null
done
# A server that hangs is replaced.
# Other processes may end while they are read, which grep takes for an error.
server() { { grep -lsx "PPid:"$'\t'"$game" /proc/[0-9]*/status || true; } | cut -d/ -f3 | grep .; }
isOther() { local now; now=$(server) && [ "$now" != "$hangs" ] && listens; }
./run --headless --seconds=600 --data="$folder/data" --pictures="$folder/pictures" --port="$port" "$@" </dev/null >/dev/null 2>&1 &
game=$!
if waits listens && hangs=$(server) && kill -STOP "$hangs" && waits isOther; then
  echo "replaces a server that hangs"
else
  echo "FAILED: the game waits for a server that hangs"
  failures=$((failures + 1))
  kill -KILL ${hangs:-} 2>/dev/null  # it would stay for ever
fi
kill $game
wait $game 2>/dev/null
exit $((failures > 0))
