/*
 * Builds the palace page with three tabs: the grounds with a row for each site, the drafting of
 * maids, and the looks of the hall. A site's row follows the state of its palace, from building
 * through finishing to entering, and entering opens a page of its own with chambers, maids and
 * looks. What is shown is read mainly from haremMapCacheMod, while changes go out through
 * haremMapActionMod, which is handed the Done of the button so that the page learns when the
 * request is over. The drafting tab fetches its own data besides what the page fetches.
 */
#include "enum/HAREM_PALACE_BUILDING_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremMapCache/HaremMapActionMod.h"
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "scene/harem/haremPages.h"
#include "scene/imperialAcademy/equipment.h"
#include "scene/page/boxes.h"
#include "scene/page/experience.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "ui/art.h"

using namespace page;

namespace {
constexpr int draftToken = 66;    // a special item

std::string palaceText(const char* key, const Value& values = {}) { return words("HAREM_MAP", key, values); }
const HaremMapCacheMod& map() { return haremMapCacheMod(); }

std::string palaceName(const Value& id) {
    // The numbered name is the fallback for a palace whose config has no Name.
    return map().getHaremBuildingCfg(id)["Name"].text(palaceText("PALACE", {{"{num}", id}}));
}

// A ConcubineId of 0 stands for an empty chamber.
std::string residentName(const Value& chamber) {
    return chamber["ConcubineId"].integer() != 0 ? consortName(chamber["ConcubineId"]) : palaceText("NOBODY");
}

// A look of a palace or of the banquet hall is unlocked with an item, and can then be put on.
struct Look {
    std::string picture, name, gains;
    Value price;
    bool isOwned, isWorn;
    Deed unlock, wear;
};

Row lookRow(const Look& look) {
    Row row{.icon = Icon::picture(look.picture), .title = look.name, .detail = look.gains, .isMarked = look.isWorn};
    // Worn is asked before owned, because a look that is both would otherwise offer to be put on
    // again. A worn look gets a note and no button, and one that is not owned gets its price.
    if (look.isWorn) row.note = palaceText("IN_USE");
    else if (look.isOwned) row.actions = {{.label = palaceText("USE"), .run = look.wear, .style = Action::plain}};
    else row.actions = {priced({palaceText("UNLOCK"), look.unlock}, Value::list({look.price}))};
    return row;
}

// One palace

std::string pictureOf(const Value& costumeId, const char* otherwise) {
    return art::orSkin(art::ofPalace(map().getCfgPalaceCostume(costumeId)["ImageId"]).icon, otherwise);
}

Row chamberRow(const Value& chamber) {
    // Shown beside each consort in the picker: the palace where she lives now, or nothing if she
    // has no home yet.
    const auto homeOf = [](const Value& consort) {
        const Value home = map().getHaremPartialInfoWithConcubineId(consort)["PalaceId"];
        return home ? palaceName(home) : "";
    };
    // Only the consort who already lives in this chamber is refused. One who lives elsewhere can
    // still be picked, and the note from homeOf tells the player where she would be leaving.
    const auto whyNot = [=](const Value& consort) {
        return isSameId(consort, chamber["ConcubineId"]) ? palaceText("LIVES_HERE") : "";
    };
    const auto moveIn = [=](const Done& done) {
        pickConsort({.noteOf = homeOf, .refusalOf = whyNot}, [=](const Value& consort) {
            haremMapActionMod().concubineEnter(chamber["PalaceId"], consort, chamber["ChamberId"], done);
        });
    };
    // An empty chamber shows a house in place of a portrait and puts a dot on its button.
    const bool isEmpty = chamber["ConcubineId"].integer() == 0;
    return {.icon = isEmpty ? Icon::picture("glyph_house") : Icon::consort(chamber["ConcubineId"]),
        .title = palaceText("CHAMBER", {{"{num}", chamber["ChamberId"]}}),
        .detail = residentName(chamber),
        .actions = {{.label = palaceText("MOVE_IN"), .run = moveIn, .hasDot = isEmpty}}};
}

Row maidRow(const Value& palaceId, const Value& maids) {
    constexpr int mostAtOnce = 10;
    const auto send = [=](const Done& done) {
        // The most that can be sent is the number held, kept between 1 and 10: with 3 maids it is
        // 3, with 25 it is 10.
        pickCount({.counted = itemName(maids), .icon = Icon::item(maids), .most = maids["Count"].within(1, mostAtOnce)},
            [=](std::int64_t count) {
                haremMapActionMod().dispatchHaremMaind(palaceId, maids["ItemId"], int(count), done);
            });
    };
    return {.icon = Icon::item(maids),
        .title = itemName(maids),
        .detail = itemMod().getItemCfg(maids["ItemType"], maids["ItemId"])["EffectDesc"].text(),
        .actions = {{palaceText("ASSIGN"), send}}};
}

// Owned and worn are asked for this palace alone, so the same costume can be in use in one palace
// and still have a price in another.
Row costumeRow(const Value& palaceId, const Value& costume) {
    const Value id = costume["CostumeId"];
    return lookRow({.picture = pictureOf(id, "glyph_lantern"),
        .name = costume["CostumeName"].text(),
        .gains = {},
        .price = costume["ItemRequirement"],
        .isOwned = map().checkPalaceHaveCostume(palaceId, id),
        .isWorn = isSameId(map().getCurrentPalaceCostume(palaceId), id),
        .unlock = [=](Done done) { haremMapActionMod().unlockPalaceCostume(palaceId, id, done); },
        .wear = [=](Done done) { haremMapActionMod().replacePalaceCostume(palaceId, id, done); }});
}

// Those that the server has sent a profile of.
Value offeredCostumes() {
    return filter(dataMod().getTcData("TcPalaceCostume"),
        [](const Value& row) { return bool(map().getCfgPalaceCostume(row["CostumeId"])["CostumeId"]); });
}

// A second consort can then live there.
Action openingChamber(const Value& palaceId, int chamberId) {
    const auto unlock = [=](const Done& done) { haremMapActionMod().unlockPartialPalace(palaceId, chamberId, done); };
    return withPrice({.label = palaceText("OPEN_CHAMBER"),
                         .run = unlock,
                         .style = Action::plain,
                         .question = palaceText("OPEN_CHAMBER_QUESTION")},
        priceOf(HaremMapActionMod::openChamber));
}

void showPalace(Sheet& sheet, const Value& id) {
    constexpr int mostChambers = 2;

    const Value palace = map().getHaremBuildingInfo(id), maids = haremPages::heldItems(ITEMTYPE::HAREM_ITEM);
    sheet.status(palaceText("LEVEL"), amount(palace["PalaceLv"]));
    sheet.status(palaceText("POPULARITY"), amount(palace["Popularity"]));
    const Value chambers = map().getPartialPalacesData(id);
    // Without chamber data the palace still gets a first chamber, filled from the resident in its
    // own record, so that there is a row through which somebody can move in.
    if (chambers.size() == 0)
        chambers.push({{"PalaceId", id}, {"ChamberId", 1}, {"ConcubineId", palace["ConcubineId"]}});
    sheet.rows(chambers, chamberRow);
    // The count gives the number of the next chamber: with chamber 1 alone, the button opens
    // chamber 2. With two chambers there is no button.
    if (chambers.size() < mostChambers && map().hasFurtherChambers())
        sheet.button(openingChamber(id, chambers.size() + 1));
    sheet.heading(palaceText("MAIDS"));
    if (maids.size() == 0) sheet.paragraph(palaceText("NO_MAIDS"));
    sheet.rows(maids, [id](const Value& maid) { return maidRow(id, maid); });
    if (offeredCostumes().size() > 0) sheet.heading(palaceText("LOOKS"));
    sheet.rows(offeredCostumes(), [id](const Value& costume) { return costumeRow(id, costume); });
}

// The grounds

std::string needsOf(const Value& site) {
    std::string needs;
    // Only needs above 0 are named, in this order. A site that asks for RoleLv 5 and LoginDay 3
    // gets two phrases with a comma between them, and a site that asks for nothing gets an empty
    // text.
    for (const char* need : {"RoleLv", "VipLv", "ConcubineNum", "Comprehensive", "LoginDay"})
        if (site[need].integer() > 0)
            needs += (needs.empty() ? "" : ", ") +
                     filled(textsOf("HAREM_MAP")["NEEDS"][need], {{"{num}", amount(site[need])}});
    return needs.empty() ? "" : palaceText("TAKES", {{"{needs}", needs}});
}

Action finishing(const Value& palace) {
    const bool isDue = hasPassed(palace["BuiltCompleteTime"]);
    const Value id = palace["PalaceId"];
    // The last number sent is 0 when the building time has passed and 1 when the player pays to
    // end it early. isDue is settled once, as the row is built, so the label, the price and the
    // number sent belong together.
    const auto finish = [id, isDue](Done done) { haremMapActionMod().finishBuild(id, isDue ? 0 : 1, done); };
    if (isDue) return {.label = palaceText("FINISH"), .run = finish, .hasDot = true};
    return withPrice({.label = palaceText("FINISH_NOW"),
                         .run = finish,
                         .style = Action::danger,
                         .question = palaceText("FINISH_QUESTION")},
        priceOf(HaremMapActionMod::finishPalace));
}

Row siteRow(const Value& site) {
    const Value id = site["PalaceId"], palace = map().getHaremBuildingInfo(id);
    Row row{
        .icon = Icon::picture(pictureOf(map().getCurrentPalaceCostume(id), "glyph_house")), .title = palaceName(id)};
    // A site without building info has not been built on. This has to be asked first, since the
    // other two branches read the palace's state, resident and level.
    if (!palace) {
        row.detail = needsOf(site);
        // An empty refusal leaves the button usable. Otherwise the needs already listed in the row
        // are given as the reason.
        row.actions = {{.label = palaceText("BUILD"),
            .run = [id](Done done) { haremMapActionMod().buildPalace(id, done); },
            .refusal = map().checkPalaceCanBuild(id) ? "" : row.detail}};
    } else if (palace["PalaceState"] == HAREM_PALACE_BUILDING_STATUS::UNDER_CONSTR) {
        row.detail = palaceText("BEING_BUILT");
        row.note = timeLeft(palace["BuiltCompleteTime"]);
        row.actions = {finishing(palace)};
    } else {
        // The palace's page has this one tab, which needs no label. It keeps just the id and reads
        // the palace again whenever it is shown, so changes made inside appear there.
        const Tab inside{.show = [id](Sheet& sheet) { showPalace(sheet, id); }};
        row.detail = residentName(palace);
        row.note = common("LEVEL", {{"{num}", palace["PalaceLv"].integer()}});
        const auto enter = [id, inside] { open({palaceName(id), {inside}}); };
        row.actions = {{.label = common("ENTER"), .run = enter, .hasDot = palace["ConcubineId"] == 0}};
    }
    return row;
}

void showProsperity(Sheet& sheet) {
    const int level = map().getProsperityLv();
    // There may be no threshold for the next level. The progress text then gets an empty value in
    // place of a number to reach.
    const auto next = map().getNeedProsperityWithLv(level + 1);
    sheet.status(palaceText("PROSPERITY"), experienceText(map().getProsperity(), next ? Value(*next) : Value()));
    sheet.status(palaceText("LEVEL"), amount(level));
}

void showSites(Sheet& sheet) {
    showProsperity(sheet);
    sheet.rows(map().getHaremBuildingCfgList(), siteRow);
}

// A look of the hall raises the ruler's attributes: each entry is {attribute, value, percent}.
std::string gainsOf(const Value& dress) {
    // Lists count from 1, so gain[1] is the attribute. Entries of the same attribute are summed:
    // {2, 100, 5} and {2, 50, 0} make the flat values {0, 150, 0, 0} and the second buff {0, 5}.
    // The percent goes into the second place of its pair, and the first stays 0.
    const Value flat = Value::list({0, 0, 0, 0}), buffs = Value::table();
    for (int type = 1; type <= 4; ++type) buffs.push(Value::list({0, 0}));
    for (const Value& gain : dress["AddComprehensive"].items()) {
        const Value type = gain[1];
        // An attribute outside 1 to 4 has no pair to add to and is passed over.
        if (!buffs[type]) continue;
        flat.add(type, gain[2].number());
        buffs[type].add(2, gain[3].number());
    }
    return academy::gainsText({{"Attribute", flat}, {"Buff", buffs}});
}

void showHall(Sheet& sheet) {
    showProsperity(sheet);
    // The hall's looks use the same row as a palace's, but belong to no single palace, so the
    // dress id alone tells what is unlocked or worn.
    sheet.rows(map().getMainBuildingCfgList(), [](const Value& dress) {
        const Value id = dress["DressId"];
        return lookRow({.picture = art::orSkin(art::ofHall(id).icon, "glyph_lantern"),
            .name = dress["Name"].text(palaceText("LOOK", {{"{num}", id}})),
            .gains = gainsOf(dress),
            .price = dress["ItemRequirement"],
            .isOwned = map().checkHaveMainBuildingDress(id),
            .isWorn = isSameId(map().getCurrentDinnerDress(), id),
            .unlock = [id](Done done) { haremMapActionMod().unlockMainBuildingDress(id, done); },
            .wear = [id](Done done) { haremMapActionMod().changeMainBuildingDress(id, done); }});
    });
}

// Drafting maids

Deed draftOne(int tokens) {
    return [tokens](const Done& done) {
        haremMapActionMod().getChooseMaid(tokens, done.after([] {
            awardBox(
                {.awards = Value::list({Value::list({ITEMTYPE::HAREM_ITEM, map().getChooseData()["ItemId"], 1})})});
        }));
    };
}

void draftTen(const Done& done) {
    // The list in the court's data goes to the box as it is, whereas a single draft has to put its
    // one award together from an ItemId.
    haremMapActionMod().getTenChooseMaid(done.after([] { awardBox({.awards = map().getChooseData()["itemList"]}); }));
}

// The earliest moment of the next free draft: a last draft at 1000 and a configured wait of 600
// give 1600.
std::int64_t nextDraft() {
    return momentOf(map().getChooseData()["LastDraftTime"]) + dataMod().getEnvCfg("PalaceRefreshDraftTime").integer();
}

// Both are needed: a draft left over and the wait behind it. The free button's refusal, its dot
// and the tab's dot all rest on this, so they agree.
bool canDraft() { return map().getChooseData()["DraftLeft"].integer() > 0 && hasPassed(nextDraft()); }

void showDraft(Sheet& sheet) {
    const Value court = map().getChooseData();
    sheet.status(palaceText("DRAFTS_LEFT"), amount(court["DraftLeft"]));
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, draftToken);
    // Without drafts left the countdown is omitted, since waiting for it would not bring a free
    // draft.
    if (court["DraftLeft"].integer() > 0) sheet.countdown(palaceText("NEXT_DRAFT"), nextDraft());
    sheet.whenEmpty(palaceText("NO_MAIDS"));
    sheet.cells(haremPages::heldItems(ITEMTYPE::HAREM_ITEM),
        [](const Value& maids) -> Cell { return {.icon = Icon::item(maids), .label = itemName(maids)}; });
    sheet.button({.label = palaceText("FREE_DRAFT"),
        .run = draftOne(0),
        .refusal = canDraft() ? "" : palaceText("NO_DRAFT"),
        .hasDot = canDraft()});
    // The paid drafts cost 1 and 10 tokens and, unlike the free one, are not refused here for want
    // of drafts or time.
    sheet.button(priced({palaceText("DRAFT"), draftOne(1)}, ITEMTYPE::SPECIAL_ITEM, draftToken, 1));
    sheet.button(priced({palaceText("DRAFT_TEN"), draftTen}, ITEMTYPE::SPECIAL_ITEM, draftToken, 10));
}

bool hasEmptyPalace() { return redDotMod().getDotFlag("harem_can_enter"); }

bool isPalaceFinished() {
    const auto next = map().getRecentBuildingInfo();
    // Without a building under way there is no value and no dot. At 0 seconds or less the work is
    // done and the palace waits to be finished by hand.
    return next && next->secondsLeft <= 0;
}

bool hasNewsOfGrounds() { return hasEmptyPalace() || isPalaceFinished(); }
}

// The draft is told by a red dot flag and not by canDraft, which reads the court's data that the
// drafting tab fetches for itself.
bool haremPages::hasNewsOfPalaces() { return hasNewsOfGrounds() || redDotMod().getDotFlag("choose_maid"); }

Page haremPages::palaces() {
    return {.title = palaceText("TITLE"),
        .tabs = {{.label = palaceText("GROUNDS"), .show = showSites, .hasDot = hasNewsOfGrounds},
            {.label = palaceText("MAIDS"),
                .show = showDraft,
                .fetch = [](Done done) { haremMapActionMod().getChooseMaidMainScreen(done); },
                .hasDot = canDraft},
            {.label = palaceText("HALL"), .show = showHall}},
        .fetch = [](Done done) { haremMapActionMod().gotoHaremMap(done); }};
}
