#!/usr/bin/env bash
# What the people who make the game need; ./tool tells what there is.
source "$(dirname "$(realpath "$0")")/scripts/setup"

need game || true # most of it works without
build src/Tools
run=(dotnet "$root/artifacts/bin/Tools/debug/Tools.dll" "$@")
if [[ " $* " == *" --shot "* || " bench looks sheet " == *" ${1-} "* && -z ${DISPLAY-} ]]; then
  need virtual_screen
  unseen "${run[@]}"
else
  tidily "${run[@]}"
fi
