// A file of the art: one picture, or a sheet of many. It is read beside the frames, and its parts share a texture.
#pragma once
#include "engine/display/LatePicture.h"
#include "engine/display/Pictures.h"

class ArtFile : public LatePicture, public std::enable_shared_from_this<ArtFile> {
public:
    static std::shared_ptr<const ArtFile> open(const FoundFile& where);    // null for what is no picture

    ArtFile(FoundFile file, Size pixels);

    Bounds box() const { return {0, 0, size.width, size.height}; }
    PicturePtr part(const Bounds& pixels, const PictureShape& shape) const;    // the same one for all who show it
    float pixelsAcross() const override { return size.width; }

private:
    class Part;
    Pixels read() const override;
    std::function<std::optional<Pixels>()> reader() const override;
    Region place(const CardPixels& pixels) const override;
    void learnGrounds(const Pixels& pixels) const;
    Ground groundUnder(const Bounds& part) const;

    const FoundFile where;
    mutable Pixels sample;    // every eighth pixel of the file, once it was read
    mutable std::map<Bounds, std::weak_ptr<Part>> parts;
};
