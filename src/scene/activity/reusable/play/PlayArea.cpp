/*
 * Runs the part of an item use that the themes share: checking the stock, sending the request,
 * counting uses under way and linking them into an automatic chain. The theme supplies the visible
 * steps: begin calls sending, a good reply goes to actOut, and the theme then calls showAwards,
 * which lowers the count and may start the next use. The count must go up once and down once for
 * each use.
 */
#include "scene/activity/reusable/play/PlayArea.h"

#include "event/EventManager.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/AwardPanels.h"
#include "scene/activity/reusable/inside/BossBar.h"
#include "scene/activity/reusable/inside/ItemPanel.h"
#include "scene/activity/reusable/inside/looks.h"
#include "ui/widgets/UiCommon.h"

namespace reusable {
std::int64_t PlayArea::level() const { return arena.edition.mod().getReusableActivity()["BossId"].integer(); }

void PlayArea::update(const Value& bossState) {
    const std::int64_t now = level();
    const std::optional<std::int64_t> before = std::exchange(levelSeen, now);
    // An empty `before` differs from any level, so the first update also shows the level and name,
    // but without the event.
    if (before != now) {
        if (before) eventManager().dispatchEvent(arena.edition.event("reusable_activity_get_box_award"));
        showLevel(before.has_value());
        arena.bossBar.updateName(now);
    }
    if (!bossState["BossHp"]) return;
    // With a maximum of 1000 and BossHp 300, the bar is given 700.
    const std::int64_t max = arena.edition.mod().getReusableActivityBoss(now)["BossMaxHp"].integer();
    arena.bossBar.updateBar(max - bossState["BossHp"].integer(), max, before.has_value());
}

bool PlayArea::startAutomaticUse() {
    // No new use is needed: showAwards goes on with the chain when the current one ends.
    if (isUnderWay()) return true;
    if (!checkItems()) return false;
    setItemToPos();
    return true;
}

void PlayArea::endChain() const { arena.edition.mod().setReusableActivityAutoUseItem(false); }

bool PlayArea::isAutomatic() const { return arena.edition.mod().getReusableActivityAutoUseItem(); }

std::int64_t PlayArea::chosenItem() const { return arena.edition.mod().getChooseItem().integer(); }

bool PlayArea::checkItems() const {
    const auto& mod = arena.edition.mod();
    // The stock must cover the whole choice: 9 items do not do for ten at a time.
    if (chosenItem() > 0 && mod.getItemNum(chosenItem()) >= mod.getReusableActivityChooseTimes()) return true;
    uiCommon().prompt(texts()["NOT_ITEM"].text());
    return false;
}

bool PlayArea::use() {
    if (!checkItems()) return endChain(), false;
    const Use sent{chosenItem(), arena.edition.mod().getReusableActivityChooseTimes()};
    // The box of an ended event can send a refused use again, which is then answered a second time.
    const auto wasRefused = std::make_shared<bool>();
    const auto agreed = [this, sent, wasRefused](const Value& reply) {
        if (*wasRefused && isUnderWay()) return arena.itemPanel.update(true);
        // The refusal already lowered the count, so a late success has to begin again before
        // actOut.
        if (*wasRefused) begin(sent);
        actOut({sent.itemId, sent.times, reply});
        arena.itemPanel.update(true);
    };
    const auto refused = [this, wasRefused] {
        if (std::exchange(*wasRefused, true)) return;
        usesUnderWay--;
        endChain();
        failed();
    };
    // Comes before the request, so that the use is counted and the theme set up whenever an answer
    // arrives.
    begin(sent);
    arena.edition.mod().useReusableActivityItem(sent.itemId, whileAlive(agreed), whileAlive(refused));
    return true;
}

void PlayArea::begin(const Use& use) {
    usesUnderWay++;
    sending(use);
}

void PlayArea::showAwards(const Use& use) {
    const auto end = [this] {
        usesUnderWay--;
        ended();
    };
    const auto goOn = whileAlive([this, end] {
        // Must come first, or startAutomaticUse would find this use still under way and start
        // nothing.
        end();
        if (isAutomatic() && !startAutomaticUse()) endChain();
    });
    AwardPanels& panels = arena.awardPanels;
    if (use.times == 1 ? panels.showOnceAward(use.reply, goOn) : panels.showTenTimesAward(use.reply, goOn)) return;
    end();    // the last panel is still open
    if (!isUnderWay()) endChain();
}
}
