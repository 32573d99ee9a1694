// The theme in which items are thrown onto a tree as ornaments, and an elf may bring an award down.
#include "engine/display/Transition.h"
#include "enum/ITEMTYPE.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "scene/activity/reusable/play/Hand.h"
#include "scene/activity/reusable/play/TreeLights.h"
#include "scene/activity/reusable/play/pieces.h"
#include "scene/activity/reusable/play/themes.h"
#include "scene/activity/reusable/play/touches.h"
#include "tools/random.h"
#include "ui/widgets/animations.h"

#include <deque>

namespace reusable {
namespace {
constexpr float trunkX = 560;

// In the triangle of the tree, most often near its trunk.
Point drawTarget() {
    // The upper limit of y sinks with the distance from the trunk, which gives the slanting sides.
    // At the trunk y runs from 120 to 500. At x 660, 100 away, it starts at 120 + 100 * 380 / 200
    // = 310, and at x 760 only the foot, 500, is left.
    constexpr float halfWidth = 200, deviation = 100, top = 120, foot = 500;
    const auto x = float(getNumberInNormalDistribution(trunkX, deviation, trunkX - halfWidth, trunkX + halfWidth));
    return {x, anywhere(top + std::abs(x - trunkX) * (foot - top) / halfWidth, foot)};
}

bool isFromElf(const Award& award) {
    return award.type == ITEMTYPE::PACKAGE_ITEM && award.id.integer() >= 192 && award.id.integer() <= 194;
}

class TreeArea : public PlayArea {
public:
    explicit TreeArea(Arena lent) : PlayArea(std::move(lent)) {
        const auto released = [this] {
            if (isAiming()) use();
        };
        const auto slippedOff = [this] {
            if (isAiming()) hand.withdraw();
        };
        const GroupPtr tree =
            createTouchLight({.image = artOr("assets/unpack/reusable_activity/christmas_tree.png", "prop_tree"),
                .onBegan = [this] { touched(); },
                .onEndedInside = released,
                .onEndedOutside = slippedOff});
        tree->setXY(treePlace.x, treePlace.y);
        insert(tree);
        lights = add<TreeLights>();
    }

private:
    // The items are checked when the finger goes down, and the result is kept for its end. Both
    // ways of ending go through `isAiming`, so a touch that was refused here neither throws nor
    // withdraws the hand.
    void touched() {
        if (isAutomatic()) return;
        if (!ready) return ready.countTouch();
        hasItems = checkItems();
        if (hasItems) hand.clench();
    }

    bool isAiming() const { return !isAutomatic() && hasItems && ready; }
    bool isLit() const { return arena.edition.mod().ifBossLevelIsMax(); }

    std::int64_t level() const override {
        // Once every boss is beaten the level is one past their number, so ten bosses give 11.
        // `TreeLights` limits what it is given to the steps of its mask.
        return isLit() ? arena.edition.mod().getReusableActivityBoss().size() + 1 : PlayArea::level();
    }

    void showLevel(bool isChange) override {
        lights->showLevel(level());
        if (!isLit()) return;
        if (arena.isOpenPhase()) musicMod().play("reusable_activity", 3);
        lights->celebrate(level(), isChange);
    }

    // Throws one ornament for each time the item was used, whatever the number of awards. With 10
    // uses and 3 awards, throws 0 to 2 carry an award and the others an empty one. Throw 9 alone
    // carries `finish`, so the award panel is asked for once.
    void actOut(const Use& use) override {
        const std::vector<Award> awards = awardsOf(use.reply);
        ready.set(false);
        arena.itemPanel.disappear();
        hand.swing();
        const auto finish = [this, use] {
            showAwards(use);
            ready.set(true);
            arena.itemPanel.appear();
        };
        for (std::size_t number = 0; number < std::size_t(use.times); number++) {
            const Award award = number < awards.size() ? awards[number] : Award{};
            hang(use.itemId, award, number + 1 == std::size_t(use.times) ? Callback<>(finish) : nullptr);
        }
    }

    void hang(std::int64_t itemId, const Award& award, Callback<> done) {
        constexpr std::size_t tooMany = 150;
        const Point target = drawTarget();
        const auto landed = [this, award, target, done = std::move(done)] {
            musicMod().play("reusable_activity", 2);
            performWithDelay(30, [this, award, target, done] { showAward(award, target, done); });
        };
        // The ornament is counted as soon as it is thrown. The 150th takes the oldest off the
        // tree, so 149 stay.
        ornaments.push_back(hand.throwItem(*this, itemPicture(arena.edition, itemId), target, landed));
        if (ornaments.size() < tooMany) return;
        ornaments.front()->removeSelf();
        ornaments.pop_front();
    }

    void showAward(const Award& award, Point at, Callback<> done) {
        // The first hop takes `done` away with it and the others get an empty one, so it runs
        // once, when that first piece has come to rest. Without an elf the loop is skipped and
        // `done` runs at once below. Empty callbacks are called here as well, and the code counts
        // on that doing nothing.
        for (int left = isFromElf(award) ? piecesOf(award) : 0; left > 0; left--)
            hop(award, at, std::exchange(done, {}));
        done();
    }

    // Away from the trunk.
    void hop(const Award& award, Point at, Callback<> landed) {
        constexpr double time = 500, pause = 20;
        // The path bends away from the trunk on the side of the hit. From x 600 it goes by 650 to
        // 700, and from x 500 by 450 to 400, ending at a y between 570 and 630.
        const float step = at.x > trunkX ? 50 : -50;
        const SpritePtr elf = sprite().create({.sprName = "christmas_tree_elf", .autoRemove = false});
        insert(elf);
        elf->setXY(at.x, at.y - 20);
        elf->xScale = step > 0 ? -1 : 1;
        elf->play();
        const DisplayPtr piece = createPiece(award);
        insert(piece);
        piece->setXY(anywhere(at.x - 50, at.x + 50), at.y + 15);
        curve({piece, {at, {at.x + step, at.y - 50}, {at.x + 2 * step, anywhere(570, 630)}}, time});
        const auto lie = [this, elf, piece, landed = std::move(landed)] {
            // The elf and the piece take a place each in the heap, so one hop uses up two of them.
            heap.add(elf);
            heap.add(piece);
            landed();
        };
        const Bounce bounce{.target = piece, .time = 100, .listener = lie};
        // This transition moves nothing. It serves as a timer that starts the bounce 20 ms after
        // the curve has ended, so that the two do not pull at the piece together.
        transition().to(piece, {.time = time + pause, .onComplete = [bounce] { upAndDown(bounce); }});
    }

    // `ready` needs no change, since only `actOut` puts it down.
    void failed() override { hand.withdraw(); }

    Hand hand{arena.screen};
    ReadyFlag ready;
    bool hasItems = true;    // when the touch began, so that its end does not tell of the lack again
    std::shared_ptr<TreeLights> lights;
    Heap heap;
    std::deque<DisplayPtr> ornaments;    // the oldest first
};
}

std::shared_ptr<PlayArea> createTreeArea(Arena arena) { return std::make_shared<TreeArea>(std::move(arena)); }
}
