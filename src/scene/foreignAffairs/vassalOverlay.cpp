/*
 * Builds the page of the vassal states, with one tab for the states and one for the gem shop.
 * `askVassalData` fetches what both tabs show, and the rows are then read from `vassalMod`. The
 * status of a state decides which row and which actions it gets: locked, maids waiting, tribute
 * ready, or tribute to be demanded with tokens. Actions send a request and chain their news to its
 * completion. The constants at the end tie the page and its entrance to one shared scene name.
 */
#include "enum/ITEMTYPE.h"
#include "modules/court/vassal/VassalMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"
#include "ui/GameUi.h"

using namespace page;

namespace {
constexpr int tributeToken = 24;    // a special item

std::string text(const char* key, const Value& values = {}) { return words("VASSAL", key, values); }

// A state without a configured name is called by its number: id 7 gives the `STATE` text with 7
// filled in.
std::string stateName(const Value& id) {
    return vassalMod().getVassalStateCfg(id)["Name"].text(text("STATE", {{"{num}", id}}));
}

// Tribute

void tellGemstones(const Value& reply) {
    Module::toast(text("GEMS_GAINED", {{"{num}", amount(reply["AddGemstoneNum"])}}));
}

// The dot is set without a test because `stateRow` builds this action only for a tribute that is
// ready.
Action accepting(const Value& id) {
    return {.label = text("TRIBUTE"),
        .run = [id](const Done& done) { vassalMod().acceptVassalTribute(id, done.after(tellGemstones)); },
        .hasDot = true};
}

// With ten tokens the player may demand as many tributes at once.
Action demanding(const Value& id) {
    // The call is the one used for accepting; the last argument, 1, marks the tribute as demanded.
    const auto one = [id](const Done& done) { vassalMod().acceptVassalTribute(id, done.after(tellGemstones), 1); };
    const auto ten = [id](const Done& done) { vassalMod().forceTenVassalTribute(id, done.after(tellGemstones)); };
    // Each choice runs its demand with `thenClose`, so that the box goes away afterwards and its
    // token count cannot be used again when stale.
    const auto rowOf = [](int count, Deed demand) -> Row {
        const Action action{text("DEMAND"), [demand](const Done& done) { demand(done.thenClose()); }};
        return {.title = text(count == 1 ? "ONE_TRIBUTE" : "TEN_TRIBUTES"),
            .actions = {priced(action, ITEMTYPE::SPECIAL_ITEM, tributeToken, count)}};
    };
    // The tokens are counted at the tap, not when the row is drawn. With 9 tokens a single tribute
    // is demanded straight away; with 10 the player chooses between one and ten.
    const auto demand = [=](const Done& done) {
        if (itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, tributeToken) < 10) one(done);
        else choiceBox({.title = stateName(id), .rows = {rowOf(1, one), rowOf(10, ten)}});
    };
    // The button names the price of one tribute, the least that can be demanded; the choice for
    // ten carries its own price.
    return priced({text("DEMAND"), demand}, ITEMTYPE::SPECIAL_ITEM, tributeToken, 1);
}

Action acceptingAll() {
    const std::int64_t vip = vassalMod().getOnekeyVassalNeedVip().integer();
    // Each maid in the reply adds a line below the gemstones, so two maids make a notice of three
    // lines.
    const auto tell = [](const Value& reply) {
        std::string news = text("GEMS_GAINED", {{"{num}", amount(reply["AddGemstoneNum"])}});
        for (const Value& maid : reply["AwardConcubine"].items())
            news += "\n" +
                    text("MAID_WENT", {{"{name}", consortName(maid["CfgId"])}, {"{num}", amount(maid["TitleExpAdd"])}});
        notice({.text = news});
    };
    // The missing VIP level is named first. If it suffices, the action is open only while some
    // state has a tribute to accept.
    return {.label = text("ACCEPT_ALL"),
        .run = [tell](const Done& done) { vassalMod().onekeyVassalTribute(done.after(tell)); },
        .refusal = roleMod().getVipLv() < vip               ? text("NEEDS_VIP", {{"{num}", vip}})
                   : vassalMod().getRecentTributeVassalId() ? ""
                                                            : text("NO_TRIBUTE")};
}

// The maids of a tribute

// No game is played for a lesson, so none is reported as won.
Action teaching(const Value& id) {
    const auto tell = [](const Value& reply) { Module::toast(text("TAUGHT", {{"{num}", amount(reply["AddNum"])}})); };
    // One lesson is the limit: a `TeachTimes` of 1 already refuses the next.
    return {.label = text("TEACH"),
        .run = [=](const Done& done) { vassalMod().teachVassalMaid(id, 0, done.after(tell)); },
        .style = Action::plain,
        .refusal = vassalMod().getVassalStateInfo(id)["TeachTimes"].integer() > 0 ? text("TAUGHT_ALL") : ""};
}

// `areSeveral` must match the number of maids waiting, as it picks between the request for a whole
// group and that for a single maid.
Action bestowing(const Value& id, bool areSeveral) {
    const auto experienceOf = [](const Value& consort) {
        return text("TITLE_EXP", {{"{num}", amount(haremMod().getConcubineInfo(consort)["TitleExp"])}});
    };
    // Nothing is sent until a consort has been picked. Her present title experience stands beside
    // her name to help the choice.
    const auto bestow = [=](const Done& done) {
        pickConsort({.noteOf = experienceOf}, [=](const Value& consort) {
            const Done thanked = done.after([] { Module::toast(text("THANK_LARGESS")); });
            if (areSeveral) vassalMod().tenVassalTributeAward(id, consort, thanked);
            else vassalMod().largessVassalMaid(id, consort, thanked);
        });
    };
    return {.label = text("BESTOW"), .run = bestow, .hasDot = true};
}

// States

Action upgrading(const Value& id) {
    // The entry at index 3 of the price is the amount; it is compared with the foreign points held
    // and also fills the question. Without a price the question is worded without one.
    const Value price = priceOf(VassalMod::raiseVassal);
    const bool isEnough = vassalMod().getForeignPoint().integer() >= price[3].integer();
    return withPrice({.label = text("UPGRADE"),
                         .run = [id](Done done) { vassalMod().upgradeVassal(id, done); },
                         .style = Action::plain,
                         .refusal = isEnough ? "" : common("LACK", {{"{name}", text("FOREIGN_POINTS")}}),
                         .question = text(price ? "UPGRADE_FOR" : "UPGRADE_QUESTION",
                             {{"{name}", stateName(id)}, {"{num}", amount(price[3])}})},
        price);
}

// Each status that ends the row early does so before the upgrade and tribute actions are added, so
// a new status must be placed with that in mind.
Row stateRow(const Value& listed) {
    using namespace VASSAL_TRIBUTE_STATUS;
    const Value id = listed["Id"], state = vassalMod().getVassalStateInfo(id);
    const auto status = vassalMod().getVassalCanTributeStatus(id);
    Row row{.icon = Icon::picture("glyph_tent"), .title = stateName(id)};
    // Here `UNLOCK` marks a state that is still locked: the row tells the condition and gets no
    // level or actions.
    if (status == UNLOCK) {
        row.detail = listed["unlockCondition"].text(common("LOCKED"));
        return row;
    }
    // A missing level counts as 1, so the upgrade looked for below is then the one to level 2.
    const std::int64_t level = state["VassalStateLevel"].integer(1);
    row.note = common("LEVEL", {{"{num}", level}});
    // While maids wait they come first: the state can be neither upgraded nor asked for another
    // tribute until they are dealt with.
    if (status == IN_TRIBUTE) {
        const int maids = vassalMod().getTenTimeServeList(state).first.size();
        row.detail = maids > 1 ? text("MAIDS_WAIT", {{"{num}", maids}}) : text("MAID_WAITS");
        row.actions = {teaching(id), bestowing(id, maids > 1)};
        return row;
    }
    // The cooldown is 7200 unless configured otherwise; a tribute at moment 1000 makes the next
    // one due at 8200.
    const std::int64_t next = momentOf(state["TributeDatetime"]) + dataMod().getEnvCfg("TributeCooldown").integer(7200);
    row.detail = text(status == PREPARE   ? "READY"
                      : status == WAITING ? "NEXT_IN"
                                          : "NO_MORE",
        {{"{time}", timeLeft(next)}});
    // The highest level has no configuration above it and so gets no upgrade button: at level 3
    // the entry for 4 must exist.
    if (vassalMod().getUpgradeCfg(id, level + 1)) row.actions.push_back(upgrading(id));
    // A ready tribute is free. In the remaining cases it has to be demanded with a token, even
    // when the detail says that no more will come by themselves.
    row.actions.push_back(status == PREPARE ? accepting(id) : demanding(id));
    return row;
}

void showStates(Sheet& sheet) {
    sheet.status(text("GEMSTONES"), amount(vassalMod().getGemstoneNum()));
    sheet.status(text("FOREIGN_POINTS"), amount(vassalMod().getForeignPoint()));
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, tributeToken);
    sheet.rows(vassalMod().getSortVassal(), stateRow);
    // The event button is there only while the status is not 0.
    if (vassalMod().getVassalData("SpecialEventStatus").integer() != 0)
        sheet.button({text("EVENT"), [](const Done& done) {
                          vassalMod().checkSpecialEvent(done.after([] { notice({.text = text("EVENT_SETTLED")}); }));
                      }});
    sheet.button(acceptingAll());
}

void showGemShop(Sheet& sheet) {
    sheet.paragraph(words("HUNT", "PRICES_RISE"));
    // A row without a count sells one piece. The price is asked of the module, as it is not a
    // plain field of the row.
    const auto goodsOf = [](const Value& row) -> Goods {
        return {.awards = Value::list({row["ItemType"], row["ItemId"], row["Count"].integer(1)}),
            .price = vassalMod().getItemNeedGem(row)};
    };
    // The count goes unused because `sellsSeveral` is false below; allowing several would need a
    // request that carries it.
    const auto buy = [](const Value& row, std::int64_t, const Done& done) {
        // The reply holds a single award, which is wrapped in a list because the effect takes a
        // list of items.
        vassalMod().gemExchange(row, done.after([](const Value& reply) {
            if (const Value award = reply["Award"]) gameUi().showNewGettAwardEffect({.itemList = Value::list({award})});
        }));
    };
    showShop(sheet, {.rows = vassalMod().getVassalStoreCfg(),
                        .goodsOf = goodsOf,
                        .buy = buy,
                        .currency = text("GEMSTONES"),
                        .held = vassalMod().getGemstoneNum().integer(),
                        .sellsSeveral = false});
}

Page vassalsPage() {
    return {.title = text("TITLE"),
        .tabs = {{.label = text("STATES"),
                     .show = showStates,
                     .hasDot =
                         [] { return vassalMod().getRecentTributeVassalId() || vassalMod().getTeachVassalInfo(); }},
            {.label = common("SHOP"), .show = showGemShop}},
        .fetch = [](Done done) { vassalMod().askVassalData(done); }};
}

// The page and the entrance must share this string, since the entrance finds its page by it.
constexpr const char* overlay = "foreignAffairs.vassalOverlay";
const PageName name(overlay, vassalsPage);
const EntranceOf entrance({.label = {"VASSAL", "TITLE"}, .glyph = "glyph_vase", .scene = overlay, .redDot = "vassal"});
}
