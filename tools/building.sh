# Sourced by ./play and ./test, in the game's folder: what can spoil a build from outside.

# Ends the script where nothing can be built.
check_place() {
  local place
  if [[ $PWD == *[]\'\"\`\&^\?*\<\>\#\;[\|\\]* ]]; then
    echo "The game can't be built in the folder $PWD" >&2
    echo "The build tools can't read paths with one of these signs: ' \" \` & ^ ? * < > # ; [ ] | \\" >&2
    echo "Move or rename the folder, then run this again." >&2
    exit 1
  fi
  for place in . build content; do
    [ ! -e $place ] || [ -w $place ] || {
      echo "The game is built in its own folder, and you may not write to $(realpath $place)." >&2
      echo "Make a clone of your own, and run this there." >&2
      exit 1
    }
  done
}

# remove_empty_files FOLDER: removes from a build's folder, and names, what a power cut has left empty. By its time it
# looks finished, and would never be made again.
remove_empty_files() {
  find "$1" -mindepth 1 -path build/play -prune -o -type f -empty ! -name lock ! -name '*.log' -print -exec rm {} +
  find content -name '*.har' -empty -print -delete
}
