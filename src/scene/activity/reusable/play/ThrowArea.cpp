// The theme in which the item is thrown at the boss, and the awards drop from where it hits.
#include "modules/session/music/MusicMod.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "scene/activity/reusable/play/Hand.h"
#include "scene/activity/reusable/play/pieces.h"
#include "scene/activity/reusable/play/themes.h"
#include "scene/activity/reusable/play/touches.h"
#include "ui/Face.h"

namespace reusable {
namespace {
// Without the art he looks as his name says.
std::shared_ptr<Image> createBoss(const Edition& edition, std::int64_t level) {
    const PictureName art = "assets/unpack/reusable_activity/boss_3.png";
    const Value name = edition.mod().getReusableActivityBoss(level)["BossName"];
    auto boss = std::make_shared<Image>(hasArt(art) ? art : PictureName(faceOfFoe(name).figure()));
    boss->setXY(583, 232);
    return boss;
}

class ThrowArea : public PlayArea {
public:
    explicit ThrowArea(Arena lent) : PlayArea(std::move(lent)) {
        boss = add<Group>();
        // The order of the checks matters. `checkItems` comes last because it speaks to the
        // player, so a touch during a show or an automatic chain passes without a message. The
        // hand clenches only once the hold has been accepted.
        const auto takes = [this] {
            if (isAutomatic() || !ready || !checkItems()) return false;
            hand.clench();
            return true;
        };
        // Counts just the touches refused because a throw is still being shown. One refused for
        // lack of items finds `ready` set and is not counted.
        const auto notTaken = [this] {
            if (!isAutomatic() && !ready) ready.countTouch();
        };
        onHold(*boss, {takes, [this] { use(); }, notTaken});
    }

private:
    void showLevel(bool /*isChange*/) override {
        boss->clear();
        boss->insert(createBoss(arena.edition, level()));
    }

    // `ready` stays down from here until the last piece has landed in `hit`, so a new hold is
    // refused for the whole show.
    void actOut(const Use& use) override {
        const Point target{anywhere(280, 850), anywhere(30, 300)};
        ready.set(false);
        arena.itemPanel.disappear();
        hand.swing();
        hand.throwItem(
            *this, itemPicture(arena.edition, use.itemId), target, [this, use, target] { hit(use, target); });
    }

    void hit(const Use& use, Point at) {
        musicMod().play("hunt", 1);
        // Each call draws a new way. For a hit at (600, 200) a piece starts at y 215 with x
        // between 550 and 650, and falls to a floor between 530 and 600.
        const auto nextFall = [at] { return Fall{{anywhere(at.x - 50, at.x + 50), at.y + 15}, anywhere(530, 600)}; };
        // Without any pieces the callback runs at once, so the panel and `ready` come back after
        // an empty reply too.
        dropPieces(*this, heap, use.reply, {}, nextFall, [this, use] {
            showAwards(use);
            ready.set(true);
            arena.itemPanel.appear();
        });
    }

    void failed() override {
        ready.set(true);
        hand.withdraw();
    }

    GroupPtr boss;
    Hand hand{arena.screen};
    ReadyFlag ready;
    Heap heap;
};
}

std::shared_ptr<PlayArea> createThrowArea(Arena arena) { return std::make_shared<ThrowArea>(std::move(arena)); }

DisplayPtr createDimmedBoss(const Edition& edition) {
    const auto boss = createBoss(edition, edition.mod().getReusableActivity()["BossId"].integer());
    boss->brightness = 0.62f;
    boss->saturation = 0.36f;
    return boss;
}
}
