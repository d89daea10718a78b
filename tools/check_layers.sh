#!/usr/bin/env bash
# Every folder sees only those above it in tools/layers.txt. Exceptions stand there too, each with its reason;
# one that nobody needs any more is a fault as well, so that their number only shrinks.
cd "$(dirname "$0")/.."
grep -rnE '^#include "(engine|platform|game)/' engine platform game --include=*.h --include=*.cpp |
    awk -v LIST=tools/layers.txt '
    function folder(file,    names, feature) {
        split(file, names, "/")
        if (names[1] != "game")
            return names[1]
        feature = names[1] "/" names[2] (names[2] == "events" ? "/" names[3] : "")
        if (!(feature in row))
            row[feature] = row["FEATURES"]
        return feature
    }
    BEGIN {
        while ((getline line < LIST) > 0) {
            sub(/ *#.*/, "", line)
            count = split(line, words, " ")
            if (words[2] == "->")
                allowed[words[1] " -> " words[3]] = 1
            else if (count && ++rows)
                for (i = 1; i <= count; ++i)
                    row[words[i]] = rows
        }
    }
    {
        split($0, parts, ":")
        split($0, quoted, "\"")
        user = folder(parts[1]); used = folder(quoted[2])
        if (parts[1] == "game/main.cpp" || user == used || row[used] < row[user])
            next
        pair = parts[1] " -> " quoted[2]
        if (pair in allowed)
            used_exception[pair] = 1
        else {
            print parts[1] ":" parts[2] ": " user " may not see " quoted[2]; failed = 1
        }
    }
    END {
        for (pair in allowed)
            if (!(pair in used_exception)) {
                print LIST ": nobody needs this exception any more: " pair; failed = 1
            }
        exit failed
    }'
