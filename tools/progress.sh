# Sourced by scripts that wait for long steps whose output goes to a log.

# By itself bash overlooks a Ctrl-C that comes just as a program ends for which it waits.
trap 'exit 130' INT

# goes_on PROCESS: whether this process of the script's own still runs. When it has ended, another may get its id.
goes_on() { jobs -pr | grep -qx "$1"; }

# wait_showing TELL PROCESS...: waits for the processes, and meanwhile shows what the function TELL prints, with the
# script's time. A terminal gets one line that changes, anything else a new line every ten seconds.
# The first seconds show nothing.
wait_showing() {
  local tell=$1 shown=$SECONDS drawn="" every=10 process
  shift
  [ -t 1 ] && every=1
  for process in "$@"; do
    while goes_on "$process"; do
      sleep 0.1
      if [ $SECONDS -gt 2 ] && [ $((SECONDS - shown)) -ge $every ]; then
        shown=$SECONDS
        [ -t 1 ] && drawn=yes && printf '\r\033[K'
        printf '  %d:%02d  %s' $((SECONDS / 60)) $((SECONDS % 60)) "$($tell)"
        [ -t 1 ] || echo
      fi
    done
  done
  [ -z "$drawn" ] || printf '\r\033[K'
}
