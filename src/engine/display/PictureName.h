// Names a picture: a file, a part of one, or a frame of a packed sheet.
#pragma once
#include "engine/display/geometry.h"

#include <string>

struct PictureName {
    PictureName(const char* path) : file(path) {}
    PictureName(std::string path) : file(std::move(path)) {}
    PictureName(std::string packName, std::string frameName) : file(std::move(frameName)), pack(std::move(packName)) {}

    PictureName cut(Bounds pixels) && {
        part = pixels;
        return std::move(*this);
    }

    std::string file, pack;
    Bounds part;    // empty: all of it
    bool operator==(const PictureName&) const = default;
};
