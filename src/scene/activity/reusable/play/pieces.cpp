/*
 * Turns the awards of a reply into pictures that fall, bounce and stay lying. `dropPieces` lays
 * all the pieces out in one list and gives each a timer; `drop` moves it, and after the bounce the
 * heap takes it over. The timers hold the floor and the heap by reference, so both must last until
 * the final piece lies.
 */
#include "scene/activity/reusable/play/pieces.h"

#include "engine/display/Transition.h"
#include "enum/ITEMTYPE.h"
#include "tools/random.h"
#include "ui/widgets/animations.h"

namespace reusable {
namespace {
void drop(Group& floor, Heap& heap, const Award& award, Fall fall, const Callback<>& landed) {
    constexpr double time = 100;
    const DisplayPtr piece = createPiece(award);
    floor.insert(piece);
    piece->setXY(fall.from.x, fall.from.y);
    piece->alpha = 0.3f;
    const auto lie = [&heap, piece, landed] {
        heap.add(piece);
        landed();
    };
    transition().to(piece, {.y = fall.floorY, .alpha = 1, .time = time, .onComplete = [piece, lie] {
                                upAndDown({.target = piece, .time = time, .listener = lie});
                            }});
}
}

bool isSilver(const Award& award) { return award.type == ITEMTYPE::SILVER; }

int piecesOf(const Award& award, const PieceRule& rule) {
    // Silver is rounded up, so a small rest still gets a coin: 4500 at 2000 a coin gives 6499 /
    // 2000 = 3. The limit below applies to the coins, not to the silver.
    const std::int64_t count =
        isSilver(award) ? (award.count + rule.silverPerCoin - 1) / rule.silverPerCoin : award.count;
    return int(std::clamp<std::int64_t>(count, 0, award.type == ITEMTYPE::GAME_GOLD ? rule.mostGold : PieceRule::most));
}

DisplayPtr createCoin(float scale) {
    constexpr float side = 60;
    auto coin = std::make_shared<Image>(PictureName("reusactivity", "reusable_silver"), side, side);
    coin->setScale(scale);
    return coin;
}

DisplayPtr createPiece(const Award& award) { return isSilver(award) ? createCoin(0.7f) : awardIcon(award, 50); }

float anywhere(float low, float high) { return float(randomNumber(low, high)); }

// The 301st piece pushes the first off the floor.
void Heap::add(const DisplayPtr& landed) {
    constexpr std::size_t most = 300;
    pieces.push_back(landed);
    if (pieces.size() <= most) return;
    pieces.front()->removeSelf();
    pieces.pop_front();
}

void dropPieces(Group& floor, Heap& heap, const Value& reply, const PieceRule& rule,
    const std::function<Fall()>& nextFall, const Callback<>& allLanded) {
    constexpr double apart = 30;
    std::vector<Award> pieces;
    for (const Award& award : awardsOf(reply)) pieces.insert(pieces.end(), std::size_t(piecesOf(award, rule)), award);
    // No timer would be set for an empty list, so the callback has to run here or the caller would
    // wait for good.
    if (pieces.empty()) return allLanded();
    for (std::size_t number = 0; number < pieces.size(); number++) {
        // The pieces start 30 ms apart and all take equally long, so the last to start is the last
        // to land and can report for all.
        const Callback<> landed = number + 1 == pieces.size() ? allLanded : nullptr;
        // `nextFall` is called now, while the timers are set, so it need not outlive this call.
        floor.performWithDelay(apart * double(number), [&floor, &heap, award = pieces[number], fall = nextFall(),
                                                           landed] { drop(floor, heap, award, fall, landed); });
    }
}
}
