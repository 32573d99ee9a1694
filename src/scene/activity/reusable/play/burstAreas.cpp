// The themes in which the item goes from its button to the boss, and coins burst out.
#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/BossBar.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "scene/activity/reusable/play/CoinBurst.h"
#include "scene/activity/reusable/play/themes.h"
#include "scene/activity/reusable/play/touches.h"
#include "ui/Figure.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace reusable {
namespace {
// What the themes share. The picture of the item is held by `holdItem`, handed over to the flight
// by `takeItem`, and removed when it arrives; then `burst` lets the coins out and asks for the
// award panel. A theme decides in `actOut` how the picture travels.
class BurstArea : public PlayArea {
protected:
    BurstArea(Arena lent, const BurstShape& shape, float scaleOfItem)
        : PlayArea(std::move(lent)), coins(add<CoinBurst>(shape, arena.itemPanel)), itemScale(scaleOfItem) {}

    // The boss is painted on the background. Where that is absent a figure stands in for him.
    void addBossUnless(const std::string& background, Point place, float scale) {
        if (hasArt("assets/unpack/bg/" + background + ".jpg")) return;
        boss = std::make_shared<Group>();
        boss->add<Image>("moon")->y = -30;
        boss->setXY(place.x, place.y);
        boss->setScale(scale);
        insert(boss, 1);
    }

    // Each boss has a face of his own.
    void showLevel(bool /*isChange*/) override {
        if (!boss) return;
        if (figure) figure->removeSelf();
        figure = boss->add<Figure>(faceOfFoe(arena.edition.mod().getReusableActivityBoss(level())["BossName"]));
    }

    // The picture that waits for a reply. After a failure it serves the next use.
    const DisplayPtr& holdItem(std::int64_t itemId) {
        // The same item keeps its picture, wherever that now is, so a failed use does not send it
        // back to the button. Another item replaces it with a new picture at the button.
        if (held && heldId == itemId) return held;
        if (held) held->removeSelf();
        heldId = itemId;
        held = arena.itemPanel.add<Image>(itemPicture(arena.edition, itemId));
        held->setXY(ItemPanel::itemPlace.x, ItemPanel::itemPlace.y);
        held->setScale(itemScale);
        return held;
    }

    // Stops the picture where it is while the reply is awaited. In `HoldArea` a finger that lifts
    // early leaves it partly drawn back.
    void sending(const Use& use) override { transition().cancel(*holdItem(use.itemId)); }

    // Each use flies with a picture of its own, also one that was sent before the reply to the last.
    DisplayPtr takeItem(const Use& use) {
        transition().cancel(*holdItem(use.itemId));
        // Leaves `held` empty, so the next `holdItem` makes a new picture and cannot disturb the
        // one in flight.
        return std::exchange(held, nullptr);
    }

    void strike(const Use& use, float rotation) {
        constexpr Point target{568, 300};
        const DisplayPtr item = takeItem(use);
        // The turn and the flight are two transitions on one picture. The turn is over after 50
        // ms, long before the hit at 300 ms, and the flight alone carries the callback.
        transition().to(item, {.rotation = rotation, .time = 50});
        transition().to(item, {.x = target.x, .y = target.y, .time = 300, .onComplete = [this, use, item] {
                                   musicMod().play("naval_battle", 9);
                                   if (boss) upAndDown({.target = boss, .time = 120});
                                   item->removeSelf();
                                   burst(use);
                               }});
    }

    void burst(const Use& use) {
        coins->burst(use.reply, [this, use] {
            // Does nothing if there is no mask, so a theme that never calls `mask` can end its use
            // here too.
            unmask();
            showAwards(use);
        });
    }

    // Over all but the buttons at the right edge.
    void mask() {
        // A use may be acted out while the mask of another is still up. They share one layer; a
        // second would overwrite the pointer to the first, which would then stay on the screen.
        if (maskLayer) return;
        maskLayer = uiCommon().createMaskLayer({.y = 420, .width = 800, .height = 780});
        arena.screen.insert(maskLayer);
    }

    void unmask() {
        if (maskLayer) std::exchange(maskLayer, nullptr)->removeSelf();
    }

private:
    const std::shared_ptr<CoinBurst> coins;
    const float itemScale;
    GroupPtr boss;
    FigurePtr figure;
    DisplayPtr held, maskLayer;
    std::int64_t heldId = 0;
};

// The item is drawn back while the finger is down, and strikes when it lifts.
class HoldArea : public BurstArea {
public:
    explicit HoldArea(Arena lent) : BurstArea(std::move(lent), {{573, 280}, 490, 450, 310, 1900, 1000}, 0.7f) {
        addBossUnless("reusable_activity_inside_bg_1_open", {568, 280}, 0.85f);
        auto area = add<TouchArea>(550.f, 450.f);
        area->setXY(568, 222);
        // A hold is taken only if `drawBack` found enough items, so a lack is told once, when the
        // finger goes down.
        onHold(*area, {.takes = [this] { return !isAutomatic() && drawBack(); }, .released = [this] { use(); }});
    }

private:
    // Serves both the finger and the automatic chain. The chain draws in 200 ms instead of 500 and
    // sends the use as soon as the picture is back; by hand the picture waits there for the finger
    // to lift. Whether the use is automatic is asked again at the end of the way, not remembered
    // from its start.
    bool drawBack() {
        constexpr Point drawn{618, 620};
        if (!checkItems()) return false;
        const DisplayPtr item = holdItem(chosenItem());
        transition().cancel(*item);
        transition().to(item, {.x = drawn.x, .y = drawn.y, .time = isAutomatic() ? 200. : 500., .onComplete = [this] {
                                   if (isAutomatic()) use();
                               }});
        return true;
    }

    // The inherited version sends at once. Here the use is sent by the end of the drawing, so the
    // item is seen going back first.
    void setItemToPos() override { drawBack(); }

    void actOut(const Use& use) override {
        mask();
        strike(use, 0);
    }

    void showLevel(bool isChange) override {
        BurstArea::showLevel(isChange);
        if (!isChange) return;
        auto flash = arena.bossBar.add<Image>(PictureName("reusactivity", "lv_up_progress_bar1"), 372.f, 28.f);
        removeAfter(flash, {.alpha = 0, .time = 300});
    }
};

// The item drops into a canister, which is shaken before the coins burst out. There is no figure
// of a boss here, so `showLevel` has nothing to hand on to `BurstArea`.
class CanisterArea : public BurstArea {
public:
    explicit CanisterArea(Arena lent)
        : BurstArea(std::move(lent), {{568, 340}, 550, 400, 320, 1190, 1000, false}, 0.7f) {
        canister->setXY(place.x, place.y);
        insert(canister, 1);
        addTapArea(*this, {568, 370}, {500, 400}, [this](Point) {
            if (!isAutomatic()) use();
        });
    }

private:
    static constexpr Point place{568, 420};

    void actOut(const Use& use) override {
        arena.itemPanel.disappear();
        mask();
        const DisplayPtr item = takeItem(use);
        // Runs when the shaking ends. The panel comes back before the coins start, but the mask
        // stays until `burst` has finished or the level changes.
        const auto shaken = [this, use, item] {
            arena.itemPanel.appear();
            item->removeSelf();
            burst(use);
        };
        transition().to(item, {.x = place.x, .y = place.y, .time = 200, .onComplete = [this, shaken] {
                                   canister->setScale(1);    // the last use may be shaking it still
                                   apply1({.target = canister, .listener = shaken});
                               }});
    }

    void showLevel(bool isChange) override {
        // A new level lifts the mask early. The later `unmask` at the end of the burst then finds
        // none and does nothing.
        if (isChange) unmask();
    }

    const DisplayPtr canister = std::make_shared<Image>(artOr({"reusactivity", "pray_canister"}, "prop_pot"));
};

// Tapping is held off by `ready` instead of a mask. It goes down when the item flies and comes
// back in `ended`, which is after the award panel and not just after the coins. Taps in between
// are counted, except during an automatic chain, where they are ignored.
class TossArea : public BurstArea {
public:
    explicit TossArea(Arena lent) : BurstArea(std::move(lent), lowBurst, 0.9f) {
        addBossUnless("reusable_activity_inside_bg_4", {568, 374}, 0.76f);
        addTapArea(*this, screenMiddle, {300, 350}, [this](Point) {
            if (isAutomatic()) return;
            if (ready) use();
            else ready.countTouch();
        });
    }

private:
    void actOut(const Use& use) override {
        ready.set(false);
        strike(use, 180);
    }
    void failed() override { ready.reset(); }
    void ended() override { ready.reset(); }

    ReadyFlag ready;
};
}

std::shared_ptr<PlayArea> createHoldArea(Arena arena) { return std::make_shared<HoldArea>(std::move(arena)); }
std::shared_ptr<PlayArea> createCanisterArea(Arena arena) { return std::make_shared<CanisterArea>(std::move(arena)); }
std::shared_ptr<PlayArea> createTossArea(Arena arena) { return std::make_shared<TossArea>(std::move(arena)); }
}
