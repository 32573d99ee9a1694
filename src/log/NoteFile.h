// While it lives, notes go into a file of the documents folder and not to the error output. At its end one line says how
// many there were.
#pragma once

class NoteFile {
public:
    NoteFile();
    ~NoteFile();
    NoteFile(const NoteFile&) = delete;
    NoteFile& operator=(const NoteFile&) = delete;

private:
    int count = 0;
};
