#!/usr/bin/env bash
# What the people who make the game need; ./tool tells what there is.
source "$(dirname "$0")/scripts/setup"

configuration=debug
[[ ${1-} == bench ]] && configuration=release
build src/Tools $configuration
exec dotnet "$root/artifacts/bin/Tools/$configuration/Tools.dll" "$@"
