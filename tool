#!/usr/bin/env bash
# What the people who make the game need; ./tool tells what there is.
source "$(dirname "$0")/scripts/setup"

configuration=debug
[[ ${1-} == bench ]] && configuration=release
need game || true # most of it works without
build src/Tools $configuration
run=(dotnet "$root/artifacts/bin/Tools/$configuration/Tools.dll" "$@")
if [[ " $* " == *" --shot "* || " bench sheet " == *" ${1-} "* && -z ${DISPLAY-} ]]; then
  need virtual_screen
  unseen "${run[@]}"
else
  exec "${run[@]}"
fi
