#!/usr/bin/env bash
# What the people who make the game need; ./tool tells what there is.
source "$(dirname "$0")/scripts/setup"

configuration=debug
[[ ${1-} == bench ]] && configuration=release
build src/Tools $configuration
run=(dotnet "$root/artifacts/bin/Tools/$configuration/Tools.dll" "$@")

if [[ ${1-} == view && " $* " == *" --shot "* ]]; then
  need "${window[@]}" "${virtual_screen[@]}"
  unseen "${run[@]}"
else
  exec "${run[@]}"
fi
