#include "scene/activity/reusable/play/pieces.h"

#include "engine/display/Transition.h"
#include "enum/ITEMTYPE.h"
#include "tools/random.h"
#include "ui/widgets/animations.h"

namespace reusable {
namespace {
void drop(Group& floor, const Award& award, Fall fall, Callback<> landed) {
    constexpr double time = 100;
    const DisplayPtr piece = createPiece(award);
    floor.insert(piece);
    piece->setXY(fall.from.x, fall.from.y);
    piece->alpha = 0.3f;
    transition().to(piece, {.y = fall.floorY, .alpha = 1, .time = time, .onComplete = [piece, landed] {
                                upAndDown({.target = piece, .time = time, .listener = landed});
                            }});
}
}

bool isSilver(const Award& award) { return award.type == ITEMTYPE::SILVER; }

int piecesOf(const Award& award, const PieceRule& rule) {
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

void dropPieces(Group& floor, const Value& reply, const PieceRule& rule, const std::function<Fall()>& nextFall,
    const Callback<>& allLanded) {
    constexpr double apart = 30;
    std::vector<Award> pieces;
    for (const Award& award : awardsOf(reply)) pieces.insert(pieces.end(), std::size_t(piecesOf(award, rule)), award);
    if (pieces.empty()) return allLanded();
    for (std::size_t number = 0; number < pieces.size(); number++) {
        const Callback<> landed = number + 1 == pieces.size() ? allLanded : nullptr;
        floor.performWithDelay(apart * double(number),
            [&floor, award = pieces[number], fall = nextFall(), landed] { drop(floor, award, fall, landed); });
    }
}
}
