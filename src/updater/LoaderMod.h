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
    std::string imageLoader(const std::string& name, const std::string& kind, const std::string& pack = "") const {
        return musicLoader(kind == "pack" ? "assets/pack/" + pack + "/" + name + ".png" : name);
    }

    // {script}: the tables that an update has replaced, such as "configs.settings.TcMemorial".
    Value getPatchFiles() const { return patchFiles; }
    void setPatchFiles(Value replaced) { patchFiles = std::move(replaced); }

private:
    Value lazyLoadFiles, patchFiles;
};

inline LoaderMod& loaderMod() { return module<LoaderMod>(); }
