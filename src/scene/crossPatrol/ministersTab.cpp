/*
 * Builds the ministers' tab, from which boxes lead to cultivating a minister, rating awards, the
 * bubble shop, the feature pools, recycling and the supplies. Cultivation raises stars, spends
 * merit cards and changes the worn feature, and these affect the feat and strength shown. Drawing
 * from a pool costs tickets, and spare features can be recycled into tickets again. Prices are
 * lists of type, id and count, and a refusal is a text that is empty when the action is allowed.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolFeatureMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolLotteryMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"

#include <algorithm>

using namespace page;

namespace patrolPage {
namespace {
// A minister's record holds only the feature's id, whereas icons and names need an item with its
// type.
Value featureItem(const Value& featureId) { return Value::list({ITEMTYPE::CROSS_PATROL_FEATURE, featureId}); }
// Only the plus has to be added, since a negative number brings its own minus: 5 becomes +5, and 0
// becomes +0.
std::string change(std::int64_t by) { return (by < 0 ? "" : "+") + amount(by); }
std::string featGain(std::int64_t feat) { return text("FEAT_GAIN", {{"{num}", change(feat)}}); }

// What a feature does for its wearer, for those whom it suits, and for all. What would not count stands in brackets.
std::string effectOf(const Value& featureId, const Value& ministerId = {}) {
    // Without a minister the effect is described in general, as for the spare features. With one,
    // the gain for suited wearers can be judged and may end up in brackets.
    const Value effect = crossPatrolFeatureMod().getCrossPatrolFeatureEffect(
        featureId, ministerId, CrossPatrolFeatureMod::Wording::alternative);
    std::string told;
    // Appends one part, parted from earlier ones by a dot, and skips a gain of 0. A gain may come
    // as ready text or as a number to be formatted: 12 is told as "+12", or as "(+12)" where it
    // does not count.
    const auto tell = [&told](const std::string& whom, const Value& gain, bool counts = true) {
        if (gain == 0) return;
        const std::string size = "+" + (gain.kind() == Value::Kind::text ? gain.text() : amount(gain));
        told += (told.empty() ? "" : " · ") + whom + " " + (counts ? size : "(" + size + ")");
    };
    tell(effect["effectStr"].text(), effect["effectNum"]);
    tell(effect["extraText"].text(text("IF_SUITED")), effect["extraBuffNum"],
        !ministerId || CrossPatrolFeatureMod::getCrossPatrolExtraBuffShowFlag(featureId, ministerId));
    tell(text("FOR_ALL"), effect["teamBuffNum"]);
    return told;
}

// The strength gain may be negative when the feature on offer is weaker than the one worn, which
// is why it goes through change.
Row featureRow(const Value& ministerId, const Value& feature) {
    const auto wear = [ministerId, id = feature["ItemId"]](Done done) {
        crossPatrolCultivateMod().getCrossPatrolChangeFeatureItem(ministerId, id, done);
    };
    return {.icon = Icon::item(feature),
        .title = itemName(feature),
        .detail = effectOf(feature["ItemId"], ministerId),
        .note = text("STRENGTH_GAIN", {{"{num}", change(feature["changeNum"].integer())}}),
        .actions = {{text("WEAR"), wear}}};
}

// A FeatureId of 0 means that nothing is worn, and then no row appears. The row is marked and has
// no action, so a feature can be replaced from the rows below it but not taken off here.
void showWorn(Sheet& sheet, const Value& minister) {
    const Value feature = minister["FeatureId"];
    if (feature.integer() == 0) return;
    sheet.row({.icon = Icon::item(featureItem(feature)),
        .title = itemName(featureItem(feature)),
        .detail = effectOf(feature, minister["MinisterId"]),
        .note = text("WORN"),
        .isMarked = true});
}

// Holding exactly the price is enough: with a cost of 5, holding 5 gives an empty text, and
// holding 4 names the item that is lacking.
std::string lackOfSupplies(const Value& cost) {
    const std::int64_t held = crossPatrolCultivateMod().getCrossPatrolItemActivityCount(cost[2]);
    return held >= cost[3].integer() ? "" : common("LACK", {{"{name}", itemName(cost)}});
}

// Falls back to a picture while the price, and with it the card's item, is not known.
Icon meritCardIcon() {
    const Value card = priceOf(CrossPatrolCultivateMod::spendMeritCards);
    return card ? Icon::item(card[1], card[2]) : Icon::picture("mark_medal");
}

// Lets the player choose a number of cards, with the feat they would bring told for each count,
// and then sends the request.
void useMeritCards(const Value& ministerId, const Done& done) {
    const Value card = priceOf(CrossPatrolCultivateMod::spendMeritCards);    // where it is not known, one after another
    const std::int64_t held = crossPatrolCultivateMod().getCrossPatrolItemActivityCount(card[2]);
    const auto gain = [ministerId](std::int64_t count) {
        const std::int64_t feat = crossPatrolCultivateMod().getCrossPatrolUseFeatCardFeat(ministerId, count);
        return text("CARDS_USED", {{"{num}", amount(count)}, {"{feat}", change(feat)}});
    };
    const auto use = [ministerId, done](std::int64_t count) {
        // The request is passed only the minister, so the chosen count has to be in the role's
        // data before it is sent.
        crossPatrolMod().setRoleData({{"useMeritCard", count}});
        crossPatrolCultivateMod().getCrossPatrolUseMeritCard(ministerId, done);
    };
    // The division rounds down, so 7 cards at a price of 2 allow 3 uses. The lower bound of 1
    // keeps an unknown price from dividing by zero.
    const std::int64_t most = held / std::max<std::int64_t>(card[3].integer(), 1);
    pickCount({gain, meritCardIcon(), most, text("MERIT_CARD")}, use);
}

// Reads the minister by id at each drawing, so that the box shows the state after a star, a card
// or a feature has changed it.
void showCultivation(Sheet& sheet, const Value& id) {
    CrossPatrolCultivateMod& ministers = crossPatrolCultivateMod();
    const Value minister = ministers.getCrossPatrolCultivateMinisterData(id);
    const std::int64_t nextStar = minister["StarLv"].integer() + 1;
    // No cost for the next star means that the top is reached. With 3 stars and a cost for the
    // fourth, the row is titled with star 4 and its gain; at the top it keeps the present star,
    // shows no gain and refuses with TOP_STAR.
    const Value starCost = ministers.getCrossPatrolStarCostItem(nextStar)[1];
    const auto raiseStar = [id](Done done) { crossPatrolCultivateMod().getCrossPatrolUpgradeMinisterStar(id, done); };
    sheet.status(text("FEAT"), amount(minister["Feat"]));
    sheet.status(text("STRENGTH"), amount(ministers.getCrossPatrolPvpFightNum(minister["PvpPow"])));
    for (const Value& item : ministers.getCrossPatrolHaveStarItemList().items())
        sheet.status(itemName(item), amount(item["Count"]));
    sheet.row({.icon = Icon::picture("star_on"),
        .title = text("STAR", {{"{num}", starCost ? Value(nextStar) : minister["StarLv"]}}),
        .detail = starCost ? featGain(ministers.getCrossPatrolUseFeatCardFeat(id)) : "",
        .actions = {{.label = text("RAISE"),
            .run = raiseStar,
            .refusal = starCost ? lackOfSupplies(starCost) : text("TOP_STAR"),
            .cost = starCost,
            .hasDot = ministers.getCrossPatrolStarRed(id)}}});
    // The gain told here is that of a single card; the picker tells it for the chosen count.
    sheet.row({.icon = meritCardIcon(),
        .title = text("MERIT_CARD"),
        .detail = featGain(ministers.getCrossPatrolUseFeatCardFeat(id, 1)),
        .actions = {{.label = text("USE"),
            .run = [id](const Done& done) { useMeritCards(id, done); },
            .refusal = lackOfSupplies(priceOf(CrossPatrolCultivateMod::spendMeritCards))}}});
    showWorn(sheet, minister);
    sheet.rows(crossPatrolFeatureMod().getCrossPatrolFeaturesItemList(id),
        [id](const Value& feature) { return featureRow(id, feature); });
}

// Only the id goes into the box, not the record, which would be out of date after the first change
// made there.
Row ministerRow(const Value& minister) {
    const Value id = minister["MinisterId"], worn = minister["FeatureId"];
    const auto cultivate = [id] {
        openBox({.title = ministerName(id), .tabs = {{.show = [id](Sheet& sheet) { showCultivation(sheet, id); }}}});
    };
    return {.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail =
            text("MINISTER", {{"{stars}", amount(minister["StarLv"])}, {"{feat}", amount(minister["Feat"])},
                                 {"{worn}", worn.integer() != 0 ? itemName(featureItem(worn)) : text("NO_FEATURE")}}),
        .actions = {{.label = text("CULTIVATE"),
            .run = cultivate,
            .hasDot = crossPatrolCultivateMod().getCrossPatrolStarRed(id)}}};
}

Value ticket(const Value& id, const Value& count) { return Value::list({ITEMTYPE::ITEM_ACTIVITY, id, count}); }

// A row for a feature the player can turn into tickets. Recycling gives away the whole stock of
// it, so the button is styled as dangerous and asks first, naming the count.
Row spareRow(const Value& feature) {
    const Value id = feature["ItemId"], count = feature["Count"];
    // The reply lists records with ItemId and Count, while the award box takes lists of type, id
    // and count, so each record is converted first.
    const auto showTickets = [](const Value& reply) {
        const Value tickets = Value::table();
        for (const Value& won : reply["AwardList"].items()) tickets.push(ticket(won["ItemId"], won["Count"]));
        awardBox({.awards = tickets});
    };
    const auto recycle = [id, count, showTickets](Done done) {
        const Value pieces = Value::table();
        // The request takes a table from feature id, as text, to the number of pieces.
        pieces.set(id.text(), count);
        crossPatrolLotteryMod().recycleCrossPatrolItem(pieces, done.after(showTickets));
    };
    Row row{.icon = Icon::item(feature), .title = itemName(feature), .detail = effectOf(id)};
    // One count of tickets for each of the two pools. A count of 0 is left out, and if both are 0
    // the row has no recycle button.
    const auto [first, second] = crossPatrolLotteryMod().getKeyCount(Value::list({id}));
    row.awards = Value::table();
    if (first > 0) row.awards.push(ticket(CrossPatrolLotteryMod::ofFirstPool, first));
    if (second > 0) row.awards.push(ticket(CrossPatrolLotteryMod::ofSecondPool, second));
    if (row.awards.size() > 0)
        row.actions = {{.label = text("RECYCLE"),
            .run = recycle,
            .style = Action::danger,
            .question = text("RECYCLE_ALL", {{"{num}", amount(count)}, {"{name}", itemName(feature)}})}};
    return row;
}

void showSpares(Sheet& sheet) { sheet.rows(crossPatrolFeatureMod().getFeatureItemData(), spareRow); }

void showPools(Sheet& sheet) {
    constexpr int manyDraws = 10;
    for (const int pool : {1, 2}) {
        // A pool without a configured price is skipped entirely, since neither its holding nor its
        // buttons could be shown.
        const Value price = CrossPatrolLotteryMod::getTcCrossPatrolActivityLottery(pool)["Cost"][1];
        if (!price) continue;
        // Makes the action for a number of draws. The inner lambda copies draws and the pool,
        // because it runs long after this turn of the loop has ended.
        const auto drawing = [pool](int draws) {
            return [=](Done done) { crossPatrolLotteryMod().getLotteryAward(draws, pool, withAwardBox(done)); };
        };
        const std::string lack = common("LACK", {{"{name}", itemName(price)}});
        // Ten draws need ten times the price: at 2 tickets a draw, 20 have to be held. With 15,
        // the single draw may be open while this one is refused.
        const bool canDrawMany =
            crossPatrolLotteryMod().getCrossPatrolItemActivityCount(price[2]) >= manyDraws * price[3].integer();
        sheet.holding(price[1], price[2], crossPatrolMod().itemsId());
        sheet.row({.icon = Icon::picture("mark_chest"),
            .title = text(pool == 1 ? "FIRST_POOL" : "SECOND_POOL"),
            .actions = {{.label = text("DRAW"),
                            .run = drawing(1),
                            .refusal = crossPatrolLotteryMod().canDraw(pool) ? "" : lack,
                            .cost = price},
                {.label = text("DRAW_TEN"),
                    .run = drawing(manyDraws),
                    .refusal = canDrawMany ? "" : lack,
                    .cost = Value::list({price[1], price[2], manyDraws * price[3].integer()})}}});
    }
    sheet.button(boxButton(text("RECYCLE"), {.show = showSpares}));
}

// Every level is measured against the same total feat. With 1200 feat, a level that needs 1000
// counts as reached and one that needs 1500 does not; the state then also depends on whether its
// award was collected.
Row ratingRow(const Value& row) {
    const CrossPatrolRateMod& rate = crossPatrolRateMod();
    const Value level = row["RateLv"];
    const Progress feat{rate.getCrossPatrolTotalFeat(), row["NeedRateValue"].integer()};
    const StepState state = claimState(rate.getCultivateGetStatus(level), feat.reached >= feat.goal);
    const std::string name = rate.getRateLvName(level);
    return taskRow(name.empty() ? common("LEVEL", {{"{num}", level}}) : name, feat, row["AwardList"], state,
        [level](Done done) { crossPatrolRateMod().requestGetAppraiseAward(level, withAwardBox(done)); });
}

void showRating(Sheet& sheet) {
    sheet.rows(crossPatrolRateMod().getPatrolRateAwardCfg(), ratingRow);
    sheet.button(boxButton(text("BUBBLES"), bubblesTab()));
}

bool hasRatingAward() { return isRed("Rate_Shop"); }
bool isTeamAsked() { return isRed("Minister_rank_red"); }
// Reads the dot's flag for the lottery as a whole, unlike the lottery module's canDraw, which is
// asked about one pool.
bool canDraw() { return isRed("Lottery_red"); }

// Lists what the player holds of the patrol's activity items, the same type that tickets have.
void showSupplies(Sheet& sheet) {
    sheet.cells(itemMod().getCrossItemActivityWithType(crossPatrolMod().itemsId(), ITEMTYPE::ITEM_ACTIVITY),
        [](const Value& item) {
            return Cell{Icon::item(item["ItemType"], item["ItemId"]), itemName(item), amount(item["Count"])};
        });
}

void showMinisters(Sheet& sheet) {
    showHours(sheet, crossPatrolMod().questTimes());
    sheet.status(text("TOTAL_FEAT"), amount(crossPatrolRateMod().getCrossPatrolTotalFeat()));
    sheet.rows(crossPatrolCultivateMod().getCrossPatrolShowMinisterFeatData(), ministerRow);
    sheet.button(boxButton(text("SUPPLIES"), {.show = showSupplies}));
    sheet.button(boxButton(text("RATING"), {.show = showRating, .hasDot = hasRatingAward}));
    sheet.button(boxButton(text("DRAW_FEATURES"), {.show = showPools, .hasDot = canDraw}));
    sheet.button({.label = text("TEAM"), .run = openTeam, .style = Action::plain, .hasDot = isTeamAsked()});
}
}

// The tab's dot covers the star dots of the ministers and the dots of the rating, drawing and team
// buttons, so it should be extended along with them.
Tab ministersTab() {
    return {text("MINISTERS"), showMinisters, {}, [] {
                return crossPatrolCultivateMod().getCrossPatrolBtnStarRed() || canDraw() || hasRatingAward() ||
                       isTeamAsked();
            }};
}
}
