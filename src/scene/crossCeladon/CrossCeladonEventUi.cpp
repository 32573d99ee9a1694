/*
 * Opens the boxes for what a spin of the celadon event turns up. Finds that are given at once go
 * straight to an award box or a short effect. Affairs that wait go through openAffair, which pairs
 * the affair with a function that draws its box and hands it the state the event module holds by
 * then. The buttons call the affair module, and small wrappers around `done` decide whether the
 * box closes and which awards or fight follow. The look and the event's playing times are shared
 * by them all.
 */
#include "scene/crossCeladon/CrossCeladonEventUi.h"

#include "enum/CROSS_CELADON_ACTIVITY.h"
#include "modules/expeditions/crossCeladon/CeladonAffairMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/gains.h"
#include "modules/expeditions/crossCeladon/tables.h"
#include "modules/timed/shownAwards.h"
#include "scene/crossCeladon/look.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/page/hours.h"
#include "scene/page/price.h"
#include "scene/store/buyButton.h"
#include "tools/firstOf.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace CROSS_CELADON_ACTIVITY;
using namespace crossCeladon;
using namespace page;

namespace {
using dailyEvent::shared;
using dailyEvent::showPrizes;

// Empty once the affair is no longer among those that wait. openAffair and dig both rely on that.
Value waiting(const Value& affairId) { return crossCeladonMod().role()["AffairDict"][affairId]; }

// `show` gets the affair as it is by now.
void openAffair(const Value& opened, void (*show)(Sheet&, const Value& id, const Value& affair),
    std::vector<std::string> closeOn = {}) {
    const auto showNow = [opened, show](Sheet& sheet) {
        // Looked up at each drawing, so a dug spot or a changed status shows without opening the
        // box anew. When the affair has left the dictionary, the one it was opened with stands in,
        // and the text and buttons still have something to read.
        const Value affair = firstOf({waiting(opened["AffairId"]), opened});
        sheet.paragraph(affairText(affair));
        show(sheet, opened["AffairId"], affair);
    };
    dailyEvent::openAffairBox(look(), affairName(opened["AffairClass"]), showNow, std::move(closeOn));
}

void showFind(const Value& affair, Callback<> closed = {}) {
    // Items, score and vitality are joined into one list. The empty third place is the alliance's
    // score, which a single find does not show.
    const Value awards = getCeladonExtraAwardList(
        tableOr(affair["ItemAwardList"]), affair["AddScore"], {}, affair["AffairContent"]["AddVit"]);
    dailyEvent::showAwards(
        look(), {.title = affairName(affair["AffairClass"]), .awards = awards, .closed = std::move(closed)});
}

// For actions that finish an affair: the box closes and the awards are shown. `list` names the
// field of the reply that holds them, as it is not the same for each action.
Done ended(const Done& done, const char* list = "AwardList") {
    return dailyEvent::showing(look(), done.thenClose(), list);
}

Done fought(const Done& done, const Value& affair, int team) {
    // The affair is kept as it was when the button was drawn, since the fight may change or remove
    // it before the reply is shown.
    return done.thenClose().after([affair, team](const Value& reply) { showFight(reply, affair, team); });
}

Done asked(const Done& done) {
    return done.thenClose().after([] { Module::toast(shared("HELP_ASKED")); });
}

void showBandits(Sheet& sheet, const Value& id, const Value& affair) {
    constexpr int ownFight = 1;
    // The enemies are worked out by the team module from the affair. The id list gives their
    // order, and the details are looked up by id.
    const Value enemies =
        celadonTeamMod().getCrossCeladonFightData({{"AffairInfo", affair}}, TEAM_ENUM::PVE)["EnemyData"];
    sheet.cells(enemies["EnemyMinisterIdList"], [enemies](const Value& enemy) {
        const Value info = enemies["EnemyMinisterInfo"][enemy];
        return Cell{Icon::foe(info["Name"]), info["Name"].text(text("UNKNOWN")), amount(info["HP"])};
    });
    dailyEvent::showSpoils(sheet, getCrossCeladonPveNpcTbCfg(affair["AffairType"])["AwardList"]);
    // With status 1 the bandits are beaten and the reward waits. Returning here leaves out the
    // help and the fight, which would make no sense any more.
    if (affair["AffairStatus"] == 1)
        return sheet.button(claimButton([id](Done done) { celadonAffairMod().getPveAward(id, ended(done)); }));
    const auto mark = [id](Done done) { celadonAffairMod().markPveNpc(id, asked(done)); };
    dailyEvent::offerHelp(sheet, look(), affair, mark);
    sheet.button(dailyEvent::fightButton(look(), [id, affair](Done done) {
        celadonAffairMod().attackPveNpc(id, ownFight, fought(done, affair, TEAM_ENUM::PVE));
    }));
}

void showRivals(Sheet& sheet, const Value& id, const Value& affair) {
    const Value rivals = affair["AffairContent"]["EnemyList"];
    // The row's number does double duty: it finds the rival in the list and is sent as the choice,
    // so the list must not be sorted or filtered for display.
    sheet.numberedRows(rivals.size(), [=](int number) {
        return dailyEvent::rivalRow(look(), rivals[number], [=](Done done) {
            // The attack names the affair but not the rival, so the choice has to be answered
            // first. `done` is passed on to the fight and is not called for the choice alone.
            celadonAffairMod().selectPvpPlayer(id, number,
                [=](const Value&) { celadonAffairMod().attackPvpPlayer(id, fought(done, affair, TEAM_ENUM::PVP)); });
        });
    });
    constexpr bool ofRaids = true;
    // Raids have one set of spoils, whatever the affair's type, so the type is left empty and the
    // flag is set.
    dailyEvent::showSpoils(sheet, getCrossCeladonPveNpcTbCfg({}, ofRaids)["AwardList"]);
    sheet.button({.label = shared("OTHER_RIVALS"),
        .run = [id](Done done) { celadonAffairMod().refreshPvpPlayer(id, done); },
        .style = Action::plain,
        .refusal = dailyEvent::whyNotNow(look()),
        .cost = getCrossCeladonPvpTcCfg(affair["AffairType"])["ConsumeItemList"][1]});
}

void dig(const Value& id, int spot, const Done& done) {
    celadonAffairMod().miningTreasureMap(id, spot, [id, done](const Value& reply) {
        // Whether the affair still waits is asked after the reply, not before. If it does, the box
        // stays for the next spot; if this was the last dig, it closes. The awards are shown both
        // ways.
        dailyEvent::showing(look(), waiting(id) ? done : done.thenClose(), "DigAwardList")(reply);
    });
}

void showTreasureMap(Sheet& sheet, const Value& id, const Value& affair) {
    constexpr int spots = 6, columns = 3;
    // Six spots in two rows of three. If the list holds 2 and 5, those two are drawn as done and
    // cannot be tapped, and 1, 3, 4 and 6 remain to dig.
    sheet.numberedCells(
        spots,
        [id, dug = affair["AffairContent"]["DigList"]](int spot) {
            if (containsId(dug, spot)) return Cell{.icon = Icon::picture("mark_unknown"), .isDone = true};
            return Cell{.icon = Icon::picture("mark_unknown"),
                .label = text("DIG"),
                .tap = [id, spot](Done done) { dig(id, spot, done); },
                .refusal = dailyEvent::whyNotNow(look())};
        },
        columns);
    showPrizes(sheet, getTbCrossCeladonTreasureCfg(affair["AffairType"]), text("BURIED"));
}

void showLockedChest(Sheet& sheet, const Value& id, const Value& affair) {
    // The chest's own id comes first, and the affair's type serves where there is none. Prizes and
    // price stand in two different tables, so both have to be asked with this same id.
    const Value chestId = firstOf({affair["AffairContent"]["ChestId"], affair["AffairType"]});
    showPrizes(sheet, getTbCrossCeladonLockedChestCfg(chestId)["AwardList"]);
    sheet.button({.label = shared("OPEN"),
        .run = [id](Done done) { celadonAffairMod().openCeladonUnlockChest(id, ended(done, "ChestAwardList")); },
        .refusal = dailyEvent::whyNotNow(look()),
        .cost = getTcCrossCeladonLockChest(chestId)["ConsumeItemList"][1]});
}

void showHeavyChest(Sheet& sheet, const Value& id, const Value& affair) {
    constexpr int ownersAward = 1;
    const Value chestId = firstOf({affair["AffairContent"]["ChestId"], affair["AffairType"]});
    // Status 1 means that helpers have lifted the chest. Without an alliance there is nobody to
    // ask.
    const bool isLifted = affair["AffairStatus"] == 1, canAsk = !crossCeladonMod().role()["AlliesId"].text().empty();
    showPrizes(sheet, getCrossCeladonAssistChestCfg(chestId)["AwardList"]);    // an unknown one has no such list
    const auto mark = [id](Done done) { celadonAffairMod().markCrossCeladonAssistChest(id, asked(done)); };
    if (!isLifted) dailyEvent::offerHelp(sheet, look(), affair, mark);
    sheet.button({.label = shared("OPEN"),
        .run = [id](Done done) { celadonAffairMod().openCrossCeladonAssistChest(id, ownersAward, ended(done)); },
        .refusal = canAsk && !isLifted ? text("TOO_HEAVY") : ""});
}

Row giftRow(const Value& affairId, const Value& gift) {
    constexpr int forGold = 1;    // `GiftType`
    // A gift without a name of its own takes that of the affair.
    Row row{
        .title = getGiftName(gift["GiftId"]).text(affairName(BUILD_EVENT::ALLIES_GIFT)), .awards = gift["AwardList"]};
    const auto buy = [affairId, gift](Done done) {
        celadonAffairMod().buyCrossCeladonAlliesGiftForGold(affairId, gift["GiftId"], ended(done));
    };
    // Gold gifts are bought from the affair module directly and refused once the time is over.
    // Others with an amount go through the store. A gift with neither is shown without a button.
    if (gift["GiftType"] == forGold)
        row.actions = {{.label = common("BUY"),
            .run = buy,
            .style = Action::danger,
            .refusal = whyTooLate(crossCeladonMod().playTimes()),
            .cost = goldPrice(gift["GoldPrice"])}};
    else if (gift["Amount"])
        row.actions = {store::buyButton({[affairId, gift, name = row.title] {
                                             // The product carries the event, the gift and the
                                             // affair, so that the purchase can be traced to this
                                             // one offer. The second function closes the sale when
                                             // the event's time is over.
                                             return Product{CeladonAffairMod::giftProductKind, gift["Amount"],
                                                 {crossCeladonMod().eventId(), gift["GiftId"], affairId}, name};
                                         },
            [] { return !crossCeladonMod().playTimes().areOver(); }, store::once})};
    return row;
}

void showGifts(Sheet& sheet, const Value& id, const Value& affair) {
    sheet.rows(
        getCrossCeladonAlliesGiftCfg(affair["AffairType"]), [id](const Value& gift) { return giftRow(id, gift); });
}
}

void CrossCeladonEventUi::createCeladonHammerDialog(const Value& affair) {
    // Items get a box, which shows the score as well. Score alone is worth a short effect, and
    // with neither nothing appears.
    if (affair["ItemAwardList"].size() > 0) return showFind(affair);
    if (affair["AddScore"].number() > 0)
        gameUi().showNewGettAwardEffect({.itemList = Value::list({scoreEffect(affair["AddScore"])})});
}

void CrossCeladonEventUi::createCeladonVitDialog(const Value& affair) {
    // Vitality goes into the box when items or score come with it. Alone, say 5 vitality and
    // nothing else, it gets its own short display.
    if (affair["ItemAwardList"].size() > 0 || affair["AddScore"].number() > 0) return showFind(affair);
    showVitalityGain(affair["AffairContent"]["AddVit"].number());
}

void CrossCeladonEventUi::createCeladonConversionAwardBox(const Value& affair, Callback<> closed) {
    // Opens the box whatever was found, because the caller waits for `closed` to go on.
    showFind(affair, std::move(closed));
}

void CrossCeladonEventUi::createCeladonMinimumRewardBox(const Value& awards, Callback<> closed) {
    // The awards come as a finished list, with no affair behind them, so there is no title to take
    // from one.
    dailyEvent::showAwards(look(), {.awards = awards, .closed = std::move(closed)});
}

void CrossCeladonEventUi::createPveDialog(const Value& affair) { openAffair(affair, showBandits); }
void CrossCeladonEventUi::createPvpDialog(const Value& affair) { openAffair(affair, showRivals); }
void CrossCeladonEventUi::createCeladonTreasureDialog(const Value& affair) { openAffair(affair, showTreasureMap); }
void CrossCeladonEventUi::createUnlockChestDialog(const Value& affair) { openAffair(affair, showLockedChest); }
void CrossCeladonEventUi::createSocialContactChestDialog(const Value& affair) { openAffair(affair, showHeavyChest); }
void CrossCeladonEventUi::createCeladonGiftDialog(const Value& affair) {
    // A purchase through the store does not pass through `ended`, so this box listens for an event
    // that closes it.
    openAffair(affair, showGifts, {"close_gift_view_for_recharge"});
}

void CrossCeladonEventUi::createCeladonGiftRedPopups(
    const Value& awards, std::int64_t vitalityForAlliance, Callback<> closed) {
    // The line about the alliance is left out when it gained nothing. The awards are shown
    // regardless.
    const std::string told =
        vitalityForAlliance > 0 ? text("ALLIANCE_GAINS", {{"{num}", amount(vitalityForAlliance)}}) : "";
    dailyEvent::showAwards(look(), {.text = told, .awards = awards, .closed = std::move(closed)});
}
