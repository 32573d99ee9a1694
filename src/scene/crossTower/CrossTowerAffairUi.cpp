/*
 * Fills the boxes in which single affairs of the tower are played: guards, rivals, bosses, chests,
 * stones, the finger game, altars, blessings and traps. Each public method hands an affair and one
 * `show` function to `openAffair`, which looks the affair up anew whenever the box is drawn and
 * then lets that function add rows and buttons. The buttons send requests through
 * `towerAffairMod`, and the `Done` they pass on decides what follows the reply: close the box,
 * show awards, show the fight or open a further box. Fights that allies have already won take
 * another path, where just the claim remains.
 */
#include "scene/crossTower/CrossTowerAffairUi.h"

#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerAffairMod.h"
#include "modules/expeditions/crossTower/TowerHelpMod.h"
#include "modules/expeditions/crossTower/TowerMapMod.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/timed/shownAwards.h"
#include "scene/crossTower/look.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_TOWER_ACTIVITY;
using namespace crossTower;
using namespace page;

namespace {
// `show` gets the affair as it is by now.
void openAffair(const Value& opened, void (*show)(Sheet&, const Value& affair)) {
    // `opened` is used for the title, for the id to look up, and as a last resort when the affair
    // is in neither list any more, so the box still has something to draw. An affair with a
    // `BuffId` gets no general text, since `showBuff` describes the blessing itself.
    dailyEvent::openAffairBox(look(), affairName(opened), [opened, show](Sheet& sheet) {
        const Value all = joined({towerMapMod().currentAffairs(), towerMapMod().nextAffairs()});
        const Value affair = firstOf({findRecord(all, {{"AffairId", opened["AffairId"]}}), opened});
        if (!affair["AffairContent"]["BuffId"]) sheet.paragraph(affairText(affair));
        show(sheet, affair);
    });
}

// What no longer counts once the day's play is over can't be pressed, in a box that is still open either.
Action playing(const std::string& label, Deed run, Action::Style style = Action::main) {
    return {.label = label, .run = std::move(run), .style = style, .refusal = dailyEvent::whyNotNow(look())};
}

// For deeds that finish the affair: the box closes, and the reply goes through
// `dailyEvent::showing`.
Done ended(const Done& done) { return dailyEvent::showing(look(), done.thenClose()); }
// 1 for an affair on the step ahead, 0 for one on the present step. Requests that can be made from
// either side pass this on.
int isForward(const Value& affair) { return towerMapMod().checkForwardType(affair) == FORWARD_TYPE::NEXT; }

// The box closes first, so the fight isn't shown over a box about an affair that may be settled.
// The affair is copied when the button is pressed, so the fight is told with the affair as it was
// then, even if the reply has changed the module's data. The `false` says that this is the
// player's own fight and not help for an ally.
Done fought(const Done& done, const Value& affair, const Value& rival = {}) {
    return done.thenClose().after(
        [affair = affair.copy(), rival](const Value& reply) { showFight(reply, affair, false, rival); });
}

// Marking an affair calls for allies and closes the box; the called fight is then found among the
// marks on the help tab. The class goes along with the id because the marks of guards, rivals and
// bosses are told apart by it.
void offerHelp(Sheet& sheet, const Value& affair) {
    const auto mark = [affair](Done done) {
        towerAffairMod().markCrossTowerData(affair["AffairId"], affair["AffairClass"], done.thenClose());
    };
    dailyEvent::offerHelp(sheet, look(), affair, mark);
}

// The prizes hang on both class and type of the affair. Bosses are the exception and use
// `spoilsOfBoss`, which goes by the floor.
Value prizesOf(const Value& affair) {
    return distinctAwards(getTbCrossTowerFightAwardCfg(affair["AffairClass"], affair["AffairType"])["AwardList"]);
}

// Only the claim is left.
void showWonByAllies(Sheet& sheet, const Value& affair) {
    dailyEvent::showPrizes(sheet, prizesOf(affair));
    sheet.button(claimButton([affair](Done done) {
        towerAffairMod().takeTowerFightAwardInHelpBox(affair["AffairId"], ended(done), {}, affair["AffairClass"]);
    }));
}

void showNpcs(Sheet& sheet, const Value& affair) {
    const Value content = affair["AffairContent"];
    sheet.cells(content["NpcRankList"], [content](const Value& rank) {
        const Value name = guardName(content, rank);
        return Cell{Icon::foe(name), name.text(text("UNKNOWN")), amount(content["NpcInfo"][rank]["HP"])};
    });
}

void showGuards(Sheet& sheet, const Value& affair) {
    // Must come before anything else is drawn, or a fight that is over would be offered again.
    if (TowerHelpMod::isOver(affair)) return showWonByAllies(sheet, affair);
    const auto attack = [affair](Done done) {
        towerAffairMod().attackPveNpc(affair["AffairId"], TowerAffairMod::plain, fought(done, affair));
    };
    showNpcs(sheet, affair);
    dailyEvent::showSpoils(sheet, prizesOf(affair));
    offerHelp(sheet, affair);
    sheet.button(dailyEvent::fightButton(look(), attack));
}

void showRivals(Sheet& sheet, const Value& affair) {
    if (TowerHelpMod::isOver(affair)) return showWonByAllies(sheet, affair);
    const Value id = affair["AffairId"], content = affair["AffairContent"];
    // Some affairs have a list of rivals and others a single one. The single one is wrapped in a
    // list, so the rows below need no second case; it becomes number 1.
    const Value rivals = content["EnemyList"] ? content["EnemyList"] : Value::list({content["EnemyInfo"]});
    sheet.numberedRows(rivals.size(), [=](int number) {
        const Value rival = rivals[number];
        const auto attack = [=](Done done) {
            // `number` counts from 1 and goes to the server as it is, so the rows have to keep the
            // order of the list.
            towerAffairMod().attackPvpPlayer(id, number, TowerAffairMod::plain, fought(done, affair, rival));
        };
        return dailyEvent::rivalRow(look(), rival, attack);
    });
    dailyEvent::showSpoils(sheet, prizesOf(affair));
    // The price is that of the coming refresh, not of the last: after two refreshes row 3 of the
    // table is read, and before the first one, when the count is 0, row 1.
    const Value price = getTcCrossTowerPvpRefresh(content["RefreshTimes"].integer() + 1)["ConsumeItemList"][1];
    // `done` is passed on without `thenClose`, so the box stays open, and since `openAffair` looks
    // the affair up again it can show the new rivals.
    const auto refresh = [affair, id](Done done) { towerAffairMod().refreshPvpPlayer(id, isForward(affair), done); };
    offerHelp(sheet, affair);
    Action others = playing(dailyEvent::shared("OTHER_RIVALS"), refresh, Action::plain);
    others.cost = price;
    sheet.button(std::move(others));
}

// This box doesn't go through `openAffair`; it keeps the id alone and reads the opened chests from
// the player's record on each draw. That way a chest opened a moment ago turns into a done cell,
// which has no tap and so can't be opened twice.
void openSecretFloor(const Value& affairId) {
    constexpr int boxes = 3;
    dailyEvent::openAffairBox(look(), text("SECRET_FLOOR"), [affairId](Sheet& sheet) {
        sheet.paragraph(text("ALL_YOURS"));
        const Value opened = crossTowerMod().role()["NextAffairDict"][affairId]["AffairContent"]["OpenList"];
        sheet.numberedCells(boxes, [affairId, opened](int box) {
            const auto open = [=](Done done) {
                towerAffairMod().getBossSecretAwardPort(affairId, box, dailyEvent::showing(look(), done));
            };
            if (containsId(opened, box)) return Cell{.icon = Icon::picture("mark_chest"), .isDone = true};
            return Cell{.icon = Icon::picture("mark_chest"), .label = dailyEvent::shared("OPEN"), .tap = open};
        });
        // Leaving asks for consent while chests are still closed: with 2 of 3 opened the question
        // comes up, with 3 the text is empty and the player goes on at once.
        sheet.button({.label = text("GO_ON"),
            .run = [affairId](Done done) { towerAffairMod().exitBossSecretPort(affairId, done.thenClose()); },
            .question = opened.size() < boxes ? text("LEAVE_CHESTS") : ""});
    });
}

// The boss follows from the floor on which the player stands, and a record without a floor counts
// as floor 1. The functions for bosses therefore hold for the present floor, whatever affair they
// are given.
Value bossHere() { return getTcCrossTowerFloorCfg(crossTowerMod().role()["Floor"].integer(1))["BossId"]; }
Value spoilsOfBoss() { return getTbCrossTowerBossAwardCfg(bossHere())["AwardList"]; }

void showBeatenBoss(Sheet& sheet, const Value& affair) {
    const Value id = affair["AffairId"], content = affair["AffairContent"];
    // Two conditions: this boss has a secret floor at all, and the player hasn't left it yet. The
    // reward and the secret floor are independent, so a claimed reward doesn't take the way down
    // with it.
    const bool hasSecret = getTcCrossTowerBossCfg(bossHere())["IsSecret"].integer() > 0 && content["IsSecretLeft"] != 1;
    if (content["HasGetAward"] != 1) {
        dailyEvent::showPrizes(sheet, spoilsOfBoss());
        sheet.button(claimButton([id, hasSecret](Done done) {
            // With a secret floor still to visit the box stays open after the claim, because its
            // button below is the way in. Without one nothing is left to do here, and the box
            // closes.
            towerAffairMod().getBossKillAwardPort(id, dailyEvent::showing(look(), hasSecret ? done : done.thenClose()));
        }));
    }
    if (hasSecret)
        sheet.button({text("SECRET_FLOOR"), [id](Done done) {
                          // The secret box is opened from the reply, after this one has been
                          // closed, so that it shows what the server has on entering and the two
                          // don't lie over each other.
                          towerAffairMod().enterBossSecretPort(
                              id, done.thenClose().after([id] { openSecretFloor(id); }));
                      }});
}

void showBoss(Sheet& sheet, const Value& affair) {
    if (TowerHelpMod::isOver(affair)) return showBeatenBoss(sheet, affair);
    const auto attack = [affair](Done done) {
        towerAffairMod().attackPveBoss(affair["AffairId"], TowerAffairMod::plain, fought(done, affair));
    };
    showNpcs(sheet, affair);
    dailyEvent::showSpoils(sheet, spoilsOfBoss());
    offerHelp(sheet, affair);
    sheet.button(dailyEvent::fightButton(look(), attack));
}

void showPrizes(Sheet& sheet, const Value& affair) { dailyEvent::showPrizes(sheet, prizesOf(affair)); }

void showChest(Sheet& sheet, const Value& affair) {
    showPrizes(sheet, affair);
    sheet.button(playing(dailyEvent::shared("OPEN"),
        [affair](Done done) { towerAffairMod().openCrossTowerChest(affair["AffairId"], ended(done)); }));
}

void showStone(Sheet& sheet, const Value& affair) {
    showPrizes(sheet, affair);
    sheet.button(
        playing(text("CUT"), [affair](Done done) { towerAffairMod().gamblingStone(affair["AffairId"], ended(done)); }));
}

void showFingerGuess(Sheet& sheet, const Value& affair) {
    const auto tell = [](const Value& reply) {
        // The draw has to be asked first. The awards tell a win from a loss, and a draw without
        // awards would otherwise be called a loss.
        const char* outcome = towerMapMod().checkFingerGuessIsDraw() ? "DRAW"
                              : reply["AwardList"].size() > 0        ? "GAME_WON"
                                                                     : "GAME_LOST";
        dailyEvent::showAwards(look(), {.text = text(outcome), .awards = reply["AwardList"]});
    };
    showPrizes(sheet, affair);
    sheet.button(playing(text("PLAY"), [affair, tell](Done done) {
        towerAffairMod().fingerGuess(affair["AffairId"], isForward(affair), done.thenClose().after(tell));
    }));
}

void showAltar(Sheet& sheet, const Value& affair) {
    // The reply itself isn't read: what was drawn is taken from the map module, and with nothing
    // there no second box opens. The draw may be a blessing or a trap, which
    // `createTowerSelectBuffPop` sorts out.
    const auto showDrawn = [] {
        if (const Value drawn = towerMapMod().getBuffCurAffairData())
            crossTowerAffairUi().createTowerSelectBuffPop(drawn);
    };
    sheet.button(playing(text("DRAW_LOT"), [affair, showDrawn](Done done) {
        towerAffairMod().selectCrossTowerBuff(affair["AffairId"], done.thenClose().after(showDrawn));
    }));
}

void showTrap(Sheet& sheet, const Value& affair) {
    // The record holds one mark of a trap, and it may belong to another trap than this one. The
    // ids are therefore compared before its state is trusted; without that, rescue from an earlier
    // trap would count for this one.
    const Value call = crossTowerMod().role()["TrapMark"];
    if (isSameId(call["AffairId"], affair["AffairId"]) && TowerHelpMod::isOver(call))
        return showRescue(sheet, affair["AffairId"]);
    sheet.paragraph(text("WAYS_OUT"));
    offerHelp(sheet, affair);
    sheet.button(playing(
        text("BREAK_FREE"),
        [affair](Done done) { towerAffairMod().crossTowerUseVitLeaveTrap(affair["AffairId"], done.thenClose()); },
        Action::danger));
}

void showBuff(Sheet& sheet, const Value& affair) {
    const Value id = affair["AffairId"], buffId = affair["AffairContent"]["BuffId"], buff = getTcCrossTowerBuff(buffId);
    sheet.row(blessingRow(buffId));
    // Leaving the blessing carries no refusal and stays possible after the day's play, while
    // taking it goes through `playing` and can be refused.
    sheet.button({text("LEAVE_IT"), [id](Done done) { towerAffairMod().giveUptCrossTowerBuff(id, done.thenClose()); },
        Action::plain});
    Action take = playing(text("TAKE_IT"),
        [id, buffId](Done done) { towerAffairMod().exchangeCrossTowerBuff(id, buffId, done.thenClose()); });
    take.cost = buff["ConsumeItemList"][1];
    sheet.button(std::move(take));
}
}

void CrossTowerAffairUi::createTowerPvePreviewPop(const Value& affair) { openAffair(affair, showGuards); }
void CrossTowerAffairUi::createPvpDialog(const Value& affair) { openAffair(affair, showRivals); }
void CrossTowerAffairUi::createBossPop(const Value& affair) { openAffair(affair, showBoss); }
void CrossTowerAffairUi::createTowerChestPop(const Value& affair) { openAffair(affair, showChest); }
void CrossTowerAffairUi::createFingerGuessPop(const Value& affair) { openAffair(affair, showFingerGuess); }
void CrossTowerAffairUi::createTowerGamblingStonePop(const Value& affair) { openAffair(affair, showStone); }
void CrossTowerAffairUi::createTowerBuffPreviewPop(const Value& affair) { openAffair(affair, showAltar); }

void CrossTowerAffairUi::createTowerSelectBuffPop(const Value& affair) {
    // `TrapTime` is what tells a trap from a blessing; zero or missing means a blessing.
    openAffair(affair, affair["AffairContent"]["TrapTime"] ? showTrap : showBuff);
}
