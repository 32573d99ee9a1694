// A picture whose pixels are read beside the frames, as decoding a large one, or many, takes longer than a frame.
#pragma once
#include "engine/display/Awaited.h"
#include "engine/display/Picture.h"

#include <functional>

struct CardPixels;

class LatePicture : public Picture, public Awaited {
public:
    State state(int halvings, float& readAtOnce) const override;
    float pixelsSent() const override { return pixelsAcross() * pixelsAcross() * size.height / size.width; }

protected:
    using Picture::Picture;
    // What reads the pixels on another thread, so it touches nothing of the game.
    virtual std::function<std::optional<Pixels>()> reader() const = 0;
    virtual Region place(const CardPixels& pixels) const = 0;

private:
    struct Reading;
    Region upload(int halvings) const final;

    mutable std::array<std::shared_ptr<Reading>, mostHalvings + 1> readings;
};
