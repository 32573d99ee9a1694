/*
 * Builds the pavilion page from two wardrobe tabs and two shop tabs, and ties it to its scene name
 * and entrance. In a wardrobe, newestFirst gives the order and costumeRow extends the shared
 * wardrobeRow with the gains and price of the next level. In a shop, fetch gets the goods and
 * goodsRow turns each into a row with a buy button. The functions in the pavilion namespace also
 * serve other pages.
 */
#include "classes/mainMap/BuildingTips.h"
#include "enum/ITEMTYPE.h"
#include "enum/SCENE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/CostumeActionMod.h"
#include "modules/family/lingSmokePavilion/CostumeListMod.h"
#include "modules/family/lingSmokePavilion/CostumeShopMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/player/item/ItemMod.h"
#include "modules/store/topUp/TopUpMod.h"
#include "scene/SceneManager.h"
#include "scene/lingSmokePavilion/pavilion.h"
#include "scene/page/listed.h"
#include "scene/page/price.h"
#include "scene/placeMap/Entrance.h"
#include "ui/Face.h"
#include "value/lists.h"

using namespace page;

namespace {
std::string text(const char* key, const Value& values = {}) { return words("PAVILION", key, values); }

// Needs a wearer at court as well as the module's consent. The dots on rows and on wardrobe tabs
// both rest on this, so they agree.
bool canRaise(const Value& costume) {
    return wearerOf(costume["CostumeType"].within(ofMinister, ofMan), costume["CfgId"]).size() > 0 &&
           lingSmokePavilionMod().getCostumeUpgradeStatus(costume["CostumeId"]);
}

bool canRaiseAny(CostumeListMod::Kind kind) {
    for (const Value& costume : pavilion::costumesOf(kind).items())
        if (canRaise(costume)) return true;
    return false;
}

// A consort wears only what is made for the form that she has now.
std::string whyNotWorn(int type, const Value& character) {
    // An empty answer means that the costume can be worn. Absence is tested first, because the
    // form matters only for someone who is at court.
    if (wearerOf(type, character).size() == 0) return text("NOT_AT_COURT");
    // Sex 0 is the man's form. The two sides agree for ofMan with sex 0 and for ofWoman with
    // another sex; ministers have no form to match.
    const bool fits = type == ofMinister || (haremMod().getConcubineSex(character) == 0) == (type == ofMan);
    return fits ? "" : text("OTHER_FORM");
}

// What the next level of a costume brings to its wearer.
std::string gainsOf(const Value& next) {
    // In an award, [1] is the kind and [3] the amount, so 30 of an item reads as its name and
    // "+30". A portrait is named without an amount.
    std::string gains = listed(next["AwardsList"], [](const Value& award) {
        return award[1] == ITEMTYPE::HEAD_ITEM ? text("A_PORTRAIT") : itemName(award) + " +" + amount(award[3]);
    });
    if (const Value more = next["AddStrengthenLv"]; more.integer() > 0)
        gains += (gains.empty() ? "" : ", ") + text("HIGHER_LIMIT", {{"{num}", more}});
    // Starts with a full stop because costumeRow appends it to a detail that already holds the
    // wearer's name. Without gains nothing is added, not even the stop.
    return gains.empty() ? gains : ". " + text("NEXT_GAINS", {{"{gains}", gains}});
}

Row costumeRow(const Value& costume) {
    // Stands in when the costume's data names no highest level. With 5, a costume at level 4 can
    // still be raised and one at 5 cannot.
    constexpr int usualLimit = 5;
    const Value id = costume["CostumeId"], character = costume["CfgId"];
    const int type = costume["CostumeType"].within(ofMinister, ofMan);
    // A costume that the player lacks counts as level 0. Its next level is then 1, and the button
    // below reads UNLOCK instead of UPGRADE.
    const std::int64_t level = lingSmokePavilionMod().getRoleCostumeData(type, id)["CostumeLv"].integer();
    const Value next = lingSmokePavilionMod().getCostumeLvUpgrade(id, level + 1);
    Row row = pavilion::wardrobeRow(costume);
    // Without a next level, or at the limit, the plain wardrobe row is enough: no gains, no price.
    if (!next || level >= lingSmokePavilionMod().getCostumeMaxData(id).integer(usualLimit)) return row;
    // The button stays visible when the wearer is not at court; the refusal then tells why it
    // cannot be used.
    const Action raise{.label = text(level > 0 ? "UPGRADE" : "UNLOCK"),
        .run = [=](Done done) { costumeActionMod().unlockAndUpgradeCostume(character, type, id, done); },
        .refusal = wearerOf(type, character).size() > 0 ? "" : text("NOT_AT_COURT"),
        .hasDot = canRaise(costume)};
    row.detail += gainsOf(next);
    // Goes after the button for wearing, which wardrobeRow has added if the level is above 0.
    row.actions.push_back(priced(raise, Value::list({next["Consume"]})));
    return row;
}

Value newestFirst(CostumeListMod::Kind kind) {
    const Value offered = topUpMod().getNewSkinList(ITEMTYPE::COSTUME_ITEM), costumes = pavilion::costumesOf(kind);
    // The key is false for costumes on offer, and false sorts before true, so these come to the
    // front.
    sortBy(costumes, [&](const Value& costume) { return !containsId(offered, costume["CostumeId"]); });
    return costumes;
}

// Those newly on offer that the player has not seen yet. From now on he has.
Value takeUnseen(CostumeListMod::Kind kind) {
    const Value unseen = Value::table(), offered = topUpMod().getNewSkinList(ITEMTYPE::COSTUME_ITEM);
    for (const Value& costume : pavilion::costumesOf(kind).items()) {
        const Value id = costume["CostumeId"];
        if (!containsId(offered, id) || !costumeListMod().getNewCostumeCheckLocalData(id)) continue;
        // Once marked, an id is not returned again. What this call returns is thus the one record
        // of what was new, and the tab has to carry it from fetch to show.
        costumeListMod().setNewCostumeCheckLocalData(id);
        unseen.push(id);
    }
    return unseen;
}

Tab wardrobe(const std::string& label, CostumeListMod::Kind kind) {
    const auto show = [kind](Sheet& sheet) {
        sheet.rows(newestFirst(kind), [unseen = sheet.fetched](const Value& costume) {
            Row row = costumeRow(costume);
            // wardrobeRow leaves the note empty only at level 0, so NEW appears on costumes not
            // yet unlocked and never replaces a level.
            if (row.note.empty() && containsId(unseen, costume["CostumeId"])) row.note = text("NEW");
            return row;
        });
        sheet.button(pavilion::ranking(kind));
    };
    // The fetch sends no request: it takes the unseen ids and hands them to show as sheet.fetched.
    return {.label = label,
        .show = show,
        .fetch = [kind](const Done& done) { done(takeUnseen(kind)); },
        .hasDot = [kind] { return canRaiseAny(kind); }};
}

Row goodsRow(int shopKind, const Value& goods) {
    // A special offer, if there is one, sets the price and the limit; the number already bought is
    // still read from the goods.
    const Value offer = goods["PrivilegeData"], type = goods["ItemType"], id = goods["ItemId"];
    const Value price = (offer ? offer : itemMod().getItemCfg(type, id))["Price"];
    // With a limit of 3 and 1 bought, 2 are left. The result can fall below zero if the limit is
    // smaller than the count, so the row shows at least 0 and refuses anything not above 0.
    const std::int64_t left = (offer ? offer : goods)["BuyCountLimit"].integer() - goods["BuyCount"].integer();
    const auto buy = [=](const Done& done) {
        costumeShopMod().getCostumeUnlockedItem(shopKind, type, id, offer ? 1 : 0, [=](const Value&) {
            // Comes before done, so that a row built afterwards already shows one fewer left.
            goods.add("BuyCount", 1);    // in the module's own copy of the shop
            done();
        });
    };
    // Empty if the goods are still of use. Otherwise it takes the place of the number left and
    // also serves as the refusal, unless the goods are sold out, which is then the reason given.
    const std::string useless = CostumeShopMod::isOfUse(type, id) ? "" : text("NO_MORE_NEEDED");
    return {.icon = Icon::item(type, id),
        .title = itemName(goods),
        .detail = useless.empty() ? common("LEFT", {{"{num}", std::max<std::int64_t>(left, 0)}}) : useless,
        .note = offer ? timeLeft(offer["EndTime"]) : "",
        .actions = {priced({.label = common("BUY"), .run = buy, .refusal = left > 0 ? useless : common("SOLD_OUT")},
            Value::list({price}))}};
}

Tab shop(const char* label, CostumeShopMod::Kind kind) {
    const auto show = [kind](Sheet& sheet) {
        const Value known = sheet.fetched;
        // The same CommonEndTime is the opening of a closed shop and the renewal of an open one,
        // so only the words differ.
        sheet.countdown(known["isNotOpen"] ? common("OPENS_IN") : text("NEW_GOODS_IN"), known["CommonEndTime"]);
        sheet.whenEmpty(common("NO_GOODS"));
        sheet.rows(known["costumeListData"], [kind](const Value& goods) { return goodsRow(kind, goods); });
    };
    return {.label = text(label),
        .show = show,
        .fetch = [kind](Done done) { costumeShopMod().getCostumeShopData(kind, done); },
        .hasDot = [] { return lingSmokePavilionMod().getSetLingSmokePavilionMapRed(); }};
}

Page pavilionPage() {
    return {.title = words("ENTRANCES", "PAVILION"),
        .tabs = {wardrobe(words("ENTRANCES", "MINISTER"), CostumeListMod::ministers),
            wardrobe(text("CONSORTS"), CostumeListMod::consorts), shop("MINISTER_SHOP", CostumeShopMod::ministers),
            shop("CONSORT_SHOP", CostumeShopMod::consorts)},
        .dependsOn = [] { return costumeShopMod().countDueRenewals(); },    // a tab that is not shown stays old
        .cleanUp = [] { costumeShopMod().leaveShop(); }};
}

// Shared by the page's registration and the entrance, so that the entrance opens the name under
// which the page is known.
constexpr const char* scene = "scene.lingSmokePavilion.lingSmokePavilionScene";
const PageName name(scene, pavilionPage);

const EntranceOf entrance({.way = Entrance::building,
    .label = {"ENTRANCES", "PAVILION"},
    .order = 6,
    .scene = scene,
    .locked = [] { return sceneLock(SCENE::LING_SMOKE_PAVILLION); },
    .hasRedDot = [] { return BuildingTips::isOn(BuildingTips::pavilion); }});
}

Value pavilion::costumesOf(CostumeListMod::Kind kind) {
    // Costumes of consorts come in two types, one for each form; those of ministers in one.
    const Value types = kind == CostumeListMod::ministers ? Value::list({ofMinister}) : Value::list({ofWoman, ofMan});
    return costumeListMod().getTypeCostumeCfg(types).rows;
}

Row pavilion::wardrobeRow(const Value& costume) {
    const Value id = costume["CostumeId"], character = costume["CfgId"];
    const int type = costume["CostumeType"].within(ofMinister, ofMan);
    const std::int64_t level = lingSmokePavilionMod().getRoleCostumeData(type, id)["CostumeLv"].integer();
    // CurrentCostume is keyed by costume id, so a character without an entry for this one is not
    // wearing it.
    const bool isWorn = bool(wearerOf(type, character)["CurrentCostume"][id]);
    // Made with this costume's id, not that of the costume now worn, so each row pictures its own.
    const Face wearer = type == ofMinister ? faceOfMinister(character, id) : faceOfConsort(character, id);
    Row row{.icon = Icon::picture(wearer.bust()),
        .title = costume["Name"].text(text("COSTUME")),
        .detail = type == ofMinister ? ministerName(character) : consortName(character),
        .note = level > 0 ? common("LEVEL", {{"{num}", level}}) : "",
        .isMarked = isWorn};
    // A costume at level 0 is not owned and gets no button. Taking one off sends 0 in place of the
    // id and is not refused here; putting one on is refused for the reason whyNotWorn gives.
    if (level > 0)
        row.actions = {{.label = text(isWorn ? "TAKE_OFF" : "WEAR"),
            .run = [=](Done done) { costumeActionMod().changeCostume(type, isWorn ? Value(0) : id, character, done); },
            .style = Action::plain,
            .refusal = isWorn ? "" : whyNotWorn(type, character)}};
    return row;
}

void pavilion::offerCostumes(Sheet& sheet, bool canRaise) {
    // Adds nothing if there is nothing to raise. The refusal uses the same scene lock as the
    // entrance, so this row does not lead past it.
    if (canRaise)
        sheet.row({.icon = Icon::picture("mark_garment"),
            .title = text("COSTUME_WAITS"),
            .actions = {{.label = words("BUTTON", "GOTO"),
                .run = [] { open(pavilionPage()); },
                .refusal = sceneLock(SCENE::LING_SMOKE_PAVILLION),
                .hasDot = true}}});
}
