#!/bin/sh
# compile.sh COMPILER ARGUMENT... -o OBJECT -c SOURCE: compiles, and dates the object to the compiler's start. Ninja
# compares the dates of objects and sources: a source that was saved while it compiled must be the newer one.
start=$(date +%s.%N)
"$@" || exit
shift $(($# - 3))
touch -d "@$start" "$1"
