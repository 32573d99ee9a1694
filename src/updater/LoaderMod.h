// Finds files that came after the package.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

#include <string>

class LoaderMod {
public:
    void setLazyLoadFiles(Value byPath) { lazyLoadFiles = std::move(byPath); }    // grows with each download

    // Where a downloaded copy lies below the documents; empty if there is none.
    std::string musicLoader(const std::string& path) const { return lazyLoadFiles[path] ? path : ""; }

private:
    Value lazyLoadFiles;
};

inline LoaderMod& loaderMod() { return module<LoaderMod>(); }
