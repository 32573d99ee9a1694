/*
 * Starts each run with an empty file, appends every note as a line through the shared listener,
 * and lets go of that listener before reporting.
 */
#include "log/NoteFile.h"

#include "engine/files.h"
#include "log/log.h"

#include <cstdio>

namespace {
constexpr const char* file = "notes.log";
constexpr int mostKept = 10'000;
}

NoteFile::NoteFile() {
    files::remove(Folder::documents, file);
    noteListener() = [this](const std::string& what) {
        // Dropped notes are not counted either, so the reported number ends at 10,000.
        if (count == mostKept) return;
        count++;
        files::append(Folder::documents, file, what + "\n");
    };
}

NoteFile::~NoteFile() {
    noteListener() = {};
    if (count == 0) return;
    std::fprintf(stderr, "%d notes, mostly on absent art and sounds, are in %s\n", count,
        files::pathOf(Folder::documents, file).c_str());
}
