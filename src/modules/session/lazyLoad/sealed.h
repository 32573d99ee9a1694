// Records that nobody but the client may change, and the digest by which downloaded files are known.
#pragma once
#include "value/value.h"

#include <string>

std::string keyedDigest(const std::string& content);

// Each lies enciphered in one file, and its digest in another.
struct SealedFile {
    const char *list, *check;

    void write(const Value& record) const;
    Value read() const;    // none if it is missing, or if anything about it was changed
};
