/*
 * Makes the page of banquets: the player's own, those to attend at home and abroad, the shop and
 * the consorts. Each tab draws from what its fetch has left in the modules or in the sheet. The
 * OWN tab has two faces, offers while no banquet runs and its state once one does, and the end
 * time decides between them. Requests that change something hand on `done`, by which the page
 * learns of it.
 */
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/dinner/DinnerMod.h"
#include "modules/social/dinner/DinnerRequestMod.h"
#include "modules/social/dinner/DinnerShopMod.h"
#include "scene/dinner/DinnerUi.h"
#include "scene/dinner/dinnerPieces.h"
#include "scene/page/boxes.h"
#include "scene/page/fromNextDay.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/page/typedId.h"
#include "scene/placeMap/Entrance.h"

#include <algorithm>

using namespace page;
using namespace dinnerUi;

namespace {
// The host may let everybody know, and may keep out guests who bring only silver.
void hold(const Value& type, const Done& done) {
    // Numbered from 1 so that a wish can serve as an id in the picker's list.
    enum Wish { announce = 1, noSilver };
    const auto cellOf = [](const Value& wish) {
        return Cell{.icon = Icon::picture(wish == announce ? "mark_gong" : "mark_silver"),
            .label = text(wish == announce ? "ANNOUNCE" : "NO_SILVER")};
    };
    // No wish is needed: with `least` at 0 the player can confirm an empty choice.
    pickSeveral({.title = text("WISHES"), .among = Value::list({announce, noSilver}), .least = 0, .most = 2}, cellOf,
        [=](const Value& wishes) {
            // Each wish becomes a flag of its own. Picking just the second sends false, true;
            // picking none sends false twice.
            dinnerRequestMod().holdDinner(type, done, containsId(wishes, announce), containsId(wishes, noSilver));
        });
}

Row offerRow(const Value& row) {
    const Value gold = row["DinnerGoldCost"];
    std::string needs;
    // Every item needed gets a line of its own below the duration; its amount stands third in the
    // entry.
    for (const Value& item : row["DinnerItemCost"].items())
        needs += "\n" + text("NEEDS", {{"{num}", amount(item[3])}, {"{name}", itemName(item)}});
    // Missing items refuse the button, while gold is passed as the action's cost. A banquet that
    // takes no gold gets an empty cost rather than a price of 0.
    return {.icon = Icon::picture("glyph_wine"),
        .title = nameOf(row),
        .detail = text("LASTS", {{"{num}", row["DinnerTime"]}}) + needs,
        .actions = {{.label = text("HOLD"),
            .run = [type = row["DinnerType"]](const Done& done) { hold(type, done); },
            .refusal = lackOf(row["DinnerItemCost"]),
            .cost = gold[3].integer() > 0 ? gold : Value()}}};
}

void end(const Done& done) {
    const Value own = dinnerMod().getDinnerMyself();
    const Done ended = done.thenFetch().after([] { notice({.text = text("ENDED")}); });    // it brings points
    // The type of the player's own banquet decides which request ends it.
    if (isAcrossServers(own)) dinnerRequestMod().endCrossDinner(own["DinnerId"], ended);
    else dinnerRequestMod().endDinner(own["DinnerId"], ended);
}

bool isOwnOver() {
    const Value own = dinnerMod().getDinnerMyself(), until = dinnerMod().getMyDinnerEndTime();
    // Without an end time there is no banquet, hence nothing to end. Otherwise it is over when
    // finished, when full or when its time has passed, so it can be over before the end time. The
    // tab's dot and the END button both go by this.
    return until && (own["IsFinish"] == 1 || own["IsFull"] == 1 || hasPassed(until));
}

void showOwn(Sheet& sheet) {
    const Value own = dinnerMod().getDinnerMyself(), until = dinnerMod().getMyDinnerEndTime();
    sheet.status(text("BANQUET_POINTS"), amount(dinnerMod().getDinnerRoleInfo()["DinnerPoint"]));
    sheet.button(rankingButton());
    sheet.button(recordsButton(false));
    // No end time means that no banquet is held, so the types on offer are listed. Those across
    // servers appear only when getHasCrossDinner allows them.
    if (!until) {
        for (const Value& row : dataMod().getTcData("TcDinner").items())
            if (!isAcrossServers(row) || DinnerMod::getHasCrossDinner()) sheet.row(offerRow(row));
        return;
    }
    const bool isOver = isOwnOver();
    // A copy, because the merge below would otherwise write into the module's own record.
    // banquetRow needs the host's name, picture and server, and here the host is the player, so
    // they are taken from the role and the runtime.
    const Value hosted = own.copy();
    hosted.merge(picked(roleMod().getRoleInfo(), {"NickName", "SmallHeadId", "HeadFrameId", "ServiceId"}));
    hosted.set("ServerId", runtime().serverId);
    // A banquet that is full is over although time may be left, so the countdown is dropped and
    // END opens instead.
    if (!isOver) sheet.countdown(common("ENDS_IN"), until);
    sheet.row(banquetRow(hosted));
    sheet.button({.label = text("END"), .run = end, .refusal = isOver ? "" : text("NOT_OVER"), .hasDot = isOver});
}

void showOthers(Sheet& sheet) {
    const std::int64_t left = dataMod().getEnvCfg("DinnerHavingNums").integer() -
                              dinnerMod().getDinnerRoleInfo()["HavingDinnerNum"].integer();
    // Kept from falling below zero: a limit of 5 with 3 visits made shows 2, and with 6 made it
    // shows 0.
    sheet.status(text("VISITS_LEFT"), amount(std::max<std::int64_t>(left, 0)));
    sheet.whenEmpty(text("NO_BANQUETS"));
    // Both tabs of others' banquets come through here, each with a DinnerList from its own
    // request.
    sheet.rows(sheet.fetched["DinnerList"], banquetRow);
}

void search(const std::string& typed, const Done& done) {
    // What was typed is turned into an id first. The room opens when the reply is there, as
    // showRoom reads what was fetched.
    dinnerRequestMod().searchDinner(typedId(typed), done.after(showRoom));
}

void showNear(Sheet& sheet) {
    showOthers(sheet);
    sheet.button({text("OF_FRIENDS"), [](const Done& done) { dinnerRequestMod().openFriOrAliDinnerBox(done, done); },
        Action::plain});
    sheet.input({.placeholder = text("HOST_ID"), .label = text("SEARCH"), .send = search, .mostLetters = 20});
}

void showFar(Sheet& sheet) {
    // An empty list opens no box. The player is told so only when Stat is 0; with another Stat
    // nothing is shown.
    const auto show = [](const Value& reply) {
        if (reply["DinnerList"].size() > 0) createAllianceOrFriendAttendingBox(reply);
        else if (reply["Stat"] == 0) Module::toast(filled(textsOf("DINNER")["TIPS"][30]));
    };
    showOthers(sheet);
    sheet.button({text("OF_ALLIANCE"),
        [=](const Done& done) { dinnerRequestMod().getCrossAllianceFriendDinner(done.after(show)); }, Action::plain});
    sheet.button({text("OF_ALLIES"),
        [=](const Done& done) { dinnerRequestMod().getCrossAlliesOrFriendDinner(done.after(show)); }, Action::plain});
    sheet.button(recordsButton(true));
}

// The goods are {type, id, how many are left}, and are bought by their place.
void showGoods(Sheet& sheet) {
    // Goods without a price in points are skipped, and so are gifts, which are given on the
    // consorts' tab. The place is stored in the row because skipping shifts the positions.
    const Value rows = Value::table();
    for (const auto& [place, goods] : dinnerShopMod().getItemList().fields())
        if (const Value price = DinnerShopMod::getExchangeItemCfg(goods[1], goods[2])["Point"]; price && !isGift(goods))
            rows.push({{"place", place}, {"item", Value::list({goods[1], goods[2], 1})}, {"left", goods[3]},
                {"price", price}});
    const auto goodsOf = [](const Value& row) {
        // Goods that don't say how many are left count as one.
        return Goods{.awards = row["item"], .price = row["price"], .left = row["left"].integer(1)};
    };
    // The number to buy is ignored, which fits `sellsSeveral` being false: one press buys one.
    const auto buy = [](const Value& row, std::int64_t, const Done& done) {
        dinnerShopMod().exchangeItem(row["place"], done, row["item"]);
    };
    showShop(sheet, {.rows = rows,
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = text("BANQUET_POINTS"),
                        .held = dinnerMod().getDinnerRoleInfo()["DinnerPoint"].integer(),
                        .sellsSeveral = false});
    // Without a price for it, the goods can't be exchanged for others here and the button is
    // missing.
    if (const Value price = DinnerShopMod::getDinnerGoldRefresh())
        sheet.button({.label = text("OTHER_GOODS"),
            .run = [](const Done& done) { dinnerShopMod().updateItem(1, done); },
            .style = Action::plain,
            .cost = goldPrice(price)});
}

Page banquetsPage() {
    // Used twice: for the page as a whole and, wrapped in fromNextDay, for the OWN tab.
    const auto fetchOwn = [](Done done) { dinnerMod().getDinnerMainMenu(done); };
    // The shop and the consorts both ask for the goods themselves, so either can be opened first.
    // The list of new consorts, which sets the dots on their rows, is cleared with the page and
    // not with the tab.
    return {.title = text("TITLE"),
        .tabs = {{.label = text("OWN"),
                     .show = showOwn,
                     .fetch = fromNextDay(fetchOwn),    // a visit to another's banquet has brought points
                     .hasDot = isOwnOver},
            {.label = text("ATTEND"),
                .show = showNear,
                .fetch = [](Done done) { dinnerRequestMod().getDinnerMenus(0, done); },
                .hasDot = [] { return redDotMod().getDotFlag("dinner_attend_num"); }},
            {.label = text("ABROAD"),
                .show = showFar,
                .fetch = [](Done done) { dinnerRequestMod().getCrossDinnerMenus(0, done); },
                .isShown = DinnerMod::getHasCrossDinner},
            {.label = common("SHOP"),
                .show = showGoods,
                .fetch = [](Done done) { dinnerShopMod().enterExtrange(done); }},
            consortsTab()},
        .fetch = fetchOwn,
        .cleanUp = [] { dinnerShopMod().cleanNewConcubineList(); }};
}

constexpr const char* scene = "scene.dinner.dinnerScene";
// `name` ties the scene's string to banquetsPage and `entrance` leads there by the same string, so
// both must keep using the one constant. Nothing here calls them: building them at program start
// is all they need.
const PageName name(scene, banquetsPage);
const EntranceOf entrance({.label = {"DINNER", "TITLE"}, .glyph = "glyph_wine", .scene = scene, .redDot = "dinner"});
}
