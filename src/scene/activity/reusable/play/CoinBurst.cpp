/*
 * Turns the reply to a use into a rising score and a shower of award pieces. Each piece flies from
 * the origin to a random spot on a ring and bounces there. Silver also leaves a resting coin on
 * the floor, from a pool that reuses its images once it is past 300, while other pieces go into
 * the heap.
 */
#include "scene/activity/reusable/play/CoinBurst.h"

#include "engine/display/Transition.h"
#include "tools/random.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

#include <cmath>

namespace reusable {
namespace {
constexpr double riseTime = 200, hoverTime = 20, fallTime = 150, bounceTime = 100, coinStays = 1000;

// Half the width of an ellipse at height `dy`, which must stay within the half height, or the root
// is of a negative number.
float halfWidthAt(float dy, float halfWidth, float halfHeight) {
    return halfWidth * std::sqrt(halfHeight * halfHeight - dy * dy) / halfHeight;
}
}

void CoinBurst::burst(const Value& reply, const Callback<>& landed) {
    Callback<> untold = landed;    // all pieces land together, so the first one tells
    for (const Award& award : awardsOf(reply))
        for (int left = piecesOf(award, {.silverPerCoin = 1000}); left > 0; left--)
            launch(award, std::exchange(untold, {}));
    showScore(reply["AddScore"]);
    // Still set only if no piece was launched; otherwise it is empty by now, and the call does
    // nothing.
    untold();
}

void CoinBurst::showScore(const Value& score) {
    constexpr Point place{508, 340};
    constexpr double time = 400, stays = 1000;
    const DisplayPtr number = uiCommon().numberUsingPackImage("+" + score.text("0"), 40);
    scoreLayer.insert(number);
    number->setXY(place.x, place.y);
    number->alpha = 0.5f;
    number->setScale(0.5f);
    transition().to(number, {.xScale = 1, .yScale = 1, .alpha = 1, .time = time, .easing = Easing::outBack});
    removeAfter(number, {.y = place.y - 30, .alpha = 0, .time = time, .delay = stays});
}

// From the middle of the ring, y upwards. Its far side, behind the boss, stays empty.
Point CoinBurst::drawOffset() const {
    constexpr float outerHalfHeight = 86, innerHalfHeight = 43, farthest = 20;
    const float dy = anywhere(-outerHalfHeight, farthest);
    const float outer = halfWidthAt(dy, shape.outerHalfWidth, outerHalfHeight);
    // Below the inner ellipse the whole width is open. Higher up, x is drawn between the two edges
    // and then given a side: at dy 0 with `lowBurst`, 231 to 387 to the left or right.
    if (dy < -innerHalfHeight) return {anywhere(-outer, outer), dy};
    const float beside = anywhere(halfWidthAt(dy, shape.innerHalfWidth, innerHalfHeight), outer);
    return {randomNumber(0, 1) ? beside : -beside, dy};
}

void CoinBurst::launch(const Award& award, Callback<> landed) {
    // With `lowBurst` and an offset of 300, -60 the piece lands at 815, 560; the rise is 130, so
    // the path peaks at 665, 170.
    const Point from = shape.origin, offset = drawOffset();
    const Point spot{from.x + offset.x * 5 / 6, shape.floorY - offset.y};
    const float rise = (spot.y - from.y) / 2, scale = anywhere(6, 10) / 10;
    const bool isCoin = isSilver(award);
    if (isCoin) restCoin(spot, scale);
    const DisplayPtr piece = isCoin ? createCoin(scale) : createPiece(award);
    insert(piece);
    piece->setXY(from.x, from.y);

    const auto lie = [this, piece, isCoin, landed = std::move(landed)] {
        if (!isCoin) heap.add(piece);
        landed();
    };
    Bounce bounce{.target = piece, .time = bounceTime, .listener = lie};
    if (shape.bouncesByHeight) bounce.moveY = (from.y - rise) / 10;
    const auto land = [bounce, isCoin] {
        upAndDown(bounce);
        if (isCoin) bounce.target->performWithDelay(coinStays, [&coin = *bounce.target] { coin.removeSelf(); });
    };
    const Curve down{piece, {{from.x + offset.x / 2, from.y - rise / 2}, spot}, fallTime, land};
    curve({piece, {{from.x + offset.x / 9, from.y - rise / 2}, {from.x + offset.x / 3, from.y - rise}}, riseTime});
    // Moves nothing: it is a timer that starts the fall 220 ms after launch, when rise and hover
    // are over.
    transition().to(piece, {.time = riseTime + hoverTime, .onComplete = [down] { curve(down); }});
}

void CoinBurst::restCoin(Point spot, float scale) {
    constexpr std::size_t mostCoins = 300;
    constexpr double fadesAfter = 800;
    // At first no coin is free, so all are marked free and this one is still added. Later coins
    // take the oldest free image, each once per round, until none is left and the next round
    // begins.
    if (restingCoins.size() > mostCoins) {
        const auto oldest = std::ranges::find(restingCoins, true, &RestingCoin::isFree);
        if (oldest != restingCoins.end()) {
            oldest->isFree = false;
            // Refers to the image and not to the entry, which can move when the vector grows.
            const auto moved = [&coin = *oldest->image, spot, scale] {
                coin.setXY(spot.x, spot.y);
                coin.setScale(scale);
                coin.alpha = 1;
                coin.toFront();
            };
            transition().to(
                oldest->image, {.alpha = 0.01f, .time = shape.coinFadeTime, .delay = fadesAfter, .onComplete = moved});
            return;
        }
        for (RestingCoin& coin : restingCoins) coin.isFree = true;
    }
    const DisplayPtr coin = restingCoins.emplace_back(RestingCoin{createCoin(scale)}).image;
    insert(coin);
    coin->setXY(spot.x, spot.y);
    coin->isVisible = false;
    transition().to(coin, {.time = shape.coinShowsAfter, .onComplete = [&coin = *coin] { coin.isVisible = true; }});
}
}
