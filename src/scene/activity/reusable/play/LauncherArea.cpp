// The theme in which the item goes up as fireworks, and the awards rain down. Only a touch sets it off.
#include "engine/display/Transition.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "scene/activity/reusable/play/fireworks.h"
#include "scene/activity/reusable/play/pieces.h"
#include "scene/activity/reusable/play/themes.h"
#include "scene/activity/reusable/play/touches.h"
#include "tools/random.h"

namespace reusable {
namespace {
constexpr Point launcherPlace{568, 490};

// Starts a piece just above the screen in one of three lanes and picks its floor: between 570 and
// 600 in the middle lane, between 530 and 600 in the outer ones.
Fall rainDrop() {
    struct Lane {
        float left, right, floorTop;
    };
    static constexpr std::array<Lane, 3> lanes{{{300, 500, 530}, {500, 700, 570}, {700, 900, 530}}};
    const Lane& lane = lanes[std::size_t(randomNumber(0, lanes.size() - 1))];
    return {{anywhere(lane.left, lane.right), -15}, anywhere(lane.floorTop, 600)};
}

// A hold on the launcher leads to use; the reply runs actOut, which lifts and fades the item, and
// then fire, which starts the salvo, the rain and the delayed awards. `ready` is off from the
// reply until ended.
class LauncherArea : public PlayArea {
public:
    explicit LauncherArea(Arena lent) : PlayArea(std::move(lent)) {
        auto launcher = add<Image>(artOr({"reusactivity", "fireworks"}, "prop_launcher"));
        launcher->setXY(launcherPlace.x, launcherPlace.y);
        // Touches count only while `ready` is off; one turned away for another reason is not
        // counted.
        const auto notTaken = [this] {
            if (!ready) ready.countTouch();
        };
        onHold(*launcher, {[this] { return ready && !isAutomatic(); }, [this] { use(); }, notTaken});
    }

private:
    void setItemToPos() override {}

    void actOut(const Use& use) override {
        ready.set(false);
        arena.itemPanel.disappear();
        auto item = add<Image>(itemPicture(arena.edition, use.itemId));
        item->setXY(launcherPlace.x, launcherPlace.y + 10);
        transition().to(item, {.y = launcherPlace.y, .alpha = 0.01f, .time = 80, .onComplete = [this, use, item] {
                                   item->removeSelf();
                                   fire(use);
                               }});
    }

    void fire(const Use& use) {
        // Item 17 gets salvo 1.
        constexpr std::int64_t beforeFirstItem = 16;
        constexpr double rainsAfter = 500;
        musicMod().play("reusable_activity", 1);
        insert(createSalvo(use.itemId - beforeFirstItem, launcherPlace), 1);
        arena.itemPanel.appear();
        performWithDelay(rainsAfter, [this, use] { dropPieces(*this, heap, use.reply, {.mostGold = 10}, rainDrop); });
        // The awards come 1500 ms after firing for a single use and 2000 ms for ten, so the rain
        // has begun before them.
        performWithDelay(rainsAfter + (use.times == 1 ? 1000 : 1500), [this, use] { showAwards(use); });
    }

    // A refusal needs no such step, since `ready` is cleared only once a reply has come.
    void ended() override { ready.set(true); }

    ReadyFlag ready;
    Heap heap;
};
}

std::shared_ptr<PlayArea> createLauncherArea(Arena arena) { return std::make_shared<LauncherArea>(std::move(arena)); }
}
