/*
 * Pixels are read on the side thread, one reading for each number of halvings. state() starts a
 * reading or asks after it without waiting, and upload() takes the result and places it.
 */
#include "engine/display/LatePicture.h"

#include "engine/SideThread.h"
#include "engine/display/CardPixels.h"

struct LatePicture::Reading {
    std::future<std::optional<CardPixels>> result;
};

LatePicture::State LatePicture::state(int halvings, float& readAtOnce) const {
    if (isUploaded(halvings)) return State::shown;
    auto& reading = readings[std::size_t(halvings)];
    if (!reading) {
        // Small pictures skip the thread while the caller's allowance lasts: of 40000 pixels, one
        // of 30000 leaves 10000, and a second such picture is read aside.
        if (pixelsSent() <= readAtOnce) {
            readAtOnce -= pixelsSent();
            return State::shown;
        }
        const auto make = [halvings, read = reader()]() -> std::optional<CardPixels> {
            auto pixels = read();
            if (!pixels) return std::nullopt;
            return CardPixels(halved(std::move(*pixels), halvings));
        };
        reading = std::make_shared<Reading>(Reading{sideThread().run(make)});
    }
    const bool isRead = reading->result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    return isRead ? State::read : State::unread;
}

Region LatePicture::upload(int halvings) const {
    // Taken out of its slot, since a future gives its result only once. If it is not ready yet,
    // get() waits.
    const auto reading = std::exchange(readings[std::size_t(halvings)], nullptr);
    auto pixels = reading ? reading->result.get() : std::nullopt;
    if (!pixels) pixels.emplace(halved(read(), halvings));    // which tells of a damaged file
    return place(*pixels);
}
