#!/bin/sh
# compile.sh COMPILER ARGUMENT... -o OBJECT -c SOURCE: compiles, and sees to it that Ninja compiles again in time. Ninja
# does so when a file that the object depends on is newer than the object.
start=$(date +%s.%N)
"$@" || exit
shift $(($# - 3))  # from here on, $1 is the object

# An update of the system gives changed headers old dates, but their folders new ones. So a precompiled header also
# depends on the folders; clang writes some of them as /usr/bin/../lib/. Other folders in /usr don't count: /usr/src may
# hold the project itself, whose folders change with each build.
case $1 in
*.?ch) echo "$1: $(grep -aoE ' /usr/(bin|include|lib)[^ ]*/' "$1.d" | sort -u | tr '\n' ' ')" >>"$1.d" ;;
esac

# Dates the object to the compiler's start: a source that was saved since then is newer.
touch -d "@$start" "$1"
