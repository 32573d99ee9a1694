// Downloads the art and sounds that the package leaves out.
#pragma once
#include "engine/registry.h"
#include "value/unbuilt.h"
#include "value/value.h"

class LazyLoadMod {
public:
    // {status, progress} of a file; none for one that is part of the package.
    Value getLazyLaodFileInfo(const std::string& /*path*/) { return unbuilt(); }
};

inline LazyLoadMod& lazyLoadMod() { return module<LazyLoadMod>(); }
