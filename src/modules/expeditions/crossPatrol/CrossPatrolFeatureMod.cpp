/*
 * Works out what a feature is worth to the minister who wears it. Three buffs count: the feature's
 * own, the team buffs of all features worn, and an extra one if the minister's traits meet the
 * feature's condition. `powerWith` joins them into a power, by which the held features are ranked
 * for a minister, and the same buffs are put into words for display. Wearing a feature is
 * requested through `CrossPatrolCultivateMod`, whose stored ministers are read here. The last
 * methods pick the features out of awards, sort them and find their best quality.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolFeatureMod.h"

#include "enum/CROSS_PATROL.h"
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/passCard.h"
#include "tools/lists.h"
#include "tools/numbers.h"
#include "value/lists.h"

#include <algorithm>
#include <tuple>

using namespace crossPatrol;

namespace {
// These are positions in the list of texts. The names without a number run on from `fit`, from 7
// to 10, so a name put in between would shift the ones after it.
enum EffectText { unfit = 3, fit = 6, addsShare, addsFeat, fitAlternative, unfitAlternative };

Value effectText(EffectText entry) { return texts("CULTIVATE_MINISTER")[8][entry]; }

// What a condition of this kind is compared with.
Value traitsOf(const Value& ministerId, const Value& kind) {
    using namespace CROSS_PATROL::FEATURE_EXTRA_BUFF_TYPE;
    const Value cfg = ministerCfgMod().getMinisterCfg(ministerId);
    switch (kind.integer()) {
    case RARITY: return Value::list({cfg["Rarity"]});
    case ID: return Value::list({ministerId});
    case MINISTER_TYPE: return Value::list({cfg["MinisterType"]});
    // Rarity comes first and type second, the order in which a condition's pair is compared.
    case RARITY_AND_TYPE: return Value::list({cfg["Rarity"], cfg["MinisterType"]});
    }
    return {};
}

// A buff shows its feat if it has one, otherwise its share.
Value amountOf(const Buff& buff, const Value& feat) {
    // If a buff has both, the ratio wins and the fraction is not shown. A fraction of 0.25 is
    // passed on as 25 percent.
    if (buff.ratio != 0) return feat;
    if (buff.fraction != 0) return percentConversion(getNumFormPrecision(buff.fraction * 100, 6));
    return 0;
}

// From what all but this one wear
Buff teamBuffOf(const Value& ministers, const Value& ministerId) {
    Buff sum;
    // The minister's present feature is left out because another may take its place; `powerWith`
    // adds the team buff of the new one itself. A `FeatureId` of 0 means that nothing is worn.
    for (const Value& other : ministers.items())
        if (!isSameId(other["MinisterId"], ministerId) && other["FeatureId"].integer() != 0)
            sum = sum + Buff::of(CrossPatrolFeatureMod::getCrossPatrolFeatureCfg(other["FeatureId"])["TeamBuffList"]);
    return sum;
}

Value verdict(bool fits, bool isAlternative) {
    // A fit has the same colour in both wordings, and only its text differs.
    if (fits)
        return {
            {"extraText", effectText(isAlternative ? fitAlternative : fit)}, {"colorId", Value::list({47, 144, 110})}};
    if (isAlternative) return {{"extraText", effectText(unfitAlternative)}, {"colorId", Value::list({158, 121, 116})}};
    return {{"extraText", effectText(unfit)}, {"colorId", Value::list({116, 85, 59})}};
}
}

Value CrossPatrolFeatureMod::getCrossPatrolFeatureCfg(const Value& featureId) {
    return getCrossPatrolCfg("TcItemCrossPatrolFeature", featureId);
}

Value CrossPatrolFeatureMod::getFeatureItemData(bool alsoUnheld) const {
    const Value features = Value::table();
    for (const Value& row : getCrossPatrolCfg("TcItemCrossPatrolFeature").items()) {
        const std::int64_t count = getCrossPatrolItemActivityCount(row["ItemId"], ITEMTYPE::CROSS_PATROL_FEATURE);
        if (!alsoUnheld && count <= 0) continue;
        // The count belongs to the player, so it goes into a copy and not into the configuration's
        // row.
        const Value feature = tableOr(row.copy());
        feature.merge({{"ItemType", ITEMTYPE::CROSS_PATROL_FEATURE}, {"Count", count}});
        features.push(feature);
    }
    // Lowest quality first, then the lowest id, the reverse of the order used for choices and
    // awards.
    sortBy(features, [](const Value& row) { return std::pair(row["Quality"].integer(), row["ItemId"].integer()); });
    return features;
}

Value CrossPatrolFeatureMod::getFeatureItemCfg(const Value& itemLevel, bool alsoUnheld) const {
    return filtered(getFeatureItemData(alsoUnheld), {{"ItemLv", itemLevel}});
}

Value CrossPatrolFeatureMod::getFeatureItem(const Value& itemLevel) const {
    const Value ids = Value::table();
    for (const Value& feature : getFeatureItemCfg(itemLevel).items()) ids.push(feature["ItemId"]);
    return ids;
}

// A single value is compared with the trait at its own position, and only a pair with both traits.
bool CrossPatrolFeatureMod::getCrossPatrolExtraBuffShowFlag(const Value& featureId, const Value& ministerId) {
    const Value feature = getCrossPatrolFeatureCfg(featureId), traits = traitsOf(ministerId, feature["ExtraBuffType"]);
    // One match is enough. For rarity and type, the condition {4, 2} is met by rarity 4 or by type
    // 2 alone, while {{4, 2}} needs both.
    for (const auto& [position, wanted] : feature["ExtraBuffCondition"].fields())
        if (wanted.isTable() ? isSameId(wanted[1], traits[1]) && isSameId(wanted[2], traits[2])
                             : isSameId(wanted, traits[position]))
            return true;
    return false;
}

Buff CrossPatrolFeatureMod::getCrossPatrolTeamBuffNum(const Value& ministerId) const {
    return teamBuffOf(role()["CrossPatrolMinisters"], ministerId);
}

double CrossPatrolFeatureMod::powerWith(
    const Value& featureId, const Value& minister, const Value& ministers, double base) {
    const Value feature = getCrossPatrolFeatureCfg(featureId.integer()), ministerId = minister["MinisterId"];
    // A feature's team buff also works for its wearer, so it counts here beside those of the
    // others.
    Buff buff = Buff::of(feature["BuffList"]) + Buff::of(feature["TeamBuffList"]) + teamBuffOf(ministers, ministerId);
    if (getCrossPatrolExtraBuffShowFlag(featureId, ministerId)) buff = buff + Buff::of(feature["ExtraBuffList"]);
    // Fractions raise the minister's feat and ratios add a share of the base; the buffs are
    // summed, not multiplied with each other. A feat of 1000, fractions of 0.25, a ratio of 0.5
    // and a base of 200 give 1250 + 100 = 1350.
    return minister["Feat"].number() * (1 + buff.fraction) + base * buff.ratio;
}

std::int64_t CrossPatrolFeatureMod::getCrossPatrolWearFeaturePvpFightNum(
    const Value& minister, const Value& featureId) const {
    // An unknown feature or a record without an id gives 0, without the team's feat.
    if (!getCrossPatrolFeatureCfg(featureId) || !minister["MinisterId"]) return 0;
    // The team's feat is added before the rounding, so the sum is rounded up once: 1350.2 and 50
    // give 1401.
    return roundedUp(
        powerWith(featureId, minister, role()["CrossPatrolMinisters"], featBase()) + activity()["TeamFeat"].number());
}

Value CrossPatrolFeatureMod::getCrossPatrolFeaturesItemList(const Value& ministerId) const {
    const Value minister = crossPatrolCultivateMod().getCrossPatrolCultivateMinisterData(ministerId);
    const Value choices = Value::table();
    if (!minister) return choices;
    // Both numbers contain the team's feat, so it cancels out in `changeNum`. Wearing at 1401
    // against 1350 now is a gain of 51; a loss comes out negative and stays in the list.
    const std::int64_t present = crossPatrolCultivateMod().getCrossPatrolPvpFightNum(minister["PvpPow"]);
    for (const Value& feature : getFeatureItemData().items()) {
        const std::int64_t wearing = getCrossPatrolWearFeaturePvpFightNum(minister, feature["ItemId"]);
        const Value choice = picked(feature, {"ItemType", "ItemId", "Count", "Quality"});
        choice.merge({{"featurePvpFightNum", wearing}, {"changeNum", wearing - present}});
        choices.push(choice);
    }
    sortBy(choices, [](const Value& choice) {
        // The greatest gain comes first; equal gains go by the higher quality, then by the higher
        // id.
        return std::tuple(-choice["changeNum"].integer(), -choice["Quality"].integer(), -choice["ItemId"].integer());
    });
    return choices;
}

bool CrossPatrolFeatureMod::isOwnPropFeature(const Value& ministerId) const {
    // Also false for a minister without a record, because the list is empty then.
    return getCrossPatrolFeaturesItemList(ministerId).size() > 0;
}

Value CrossPatrolFeatureMod::getCrossPatrolFeatureEffect(
    const Value& featureId, const Value& ministerId, Wording wording) const {
    const Value feature = getCrossPatrolFeatureCfg(featureId);
    const Buff own = Buff::of(feature["BuffList"]), extra = Buff::of(feature["ExtraBuffList"]),
               team = Buff::of(feature["TeamBuffList"]);
    // The feature's own and extra feat are rounded up to whole numbers, while the team's keeps its
    // decimals.
    const Value effect = {{"effectStr", ""}, {"effectNum", amountOf(own, roundedUp(own.ratio * featBase()))},
        {"extraBuffNum", amountOf(extra, roundedUp(extra.ratio * featBase()))},
        {"teamBuffNum", amountOf(team, getNumFormPrecision(team.ratio * featBase(), 6))}};
    // The ratio is asked first, as in `amountOf`, so that text and number speak of the same thing.
    // Without a buff the text stays empty.
    if (own.ratio != 0 || own.fraction != 0) effect.set("effectStr", effectText(own.ratio != 0 ? addsFeat : addsShare));
    // Without a minister there is nothing to compare, and the effect has neither `extraText` nor
    // `colorId`.
    if (ministerId)
        effect.merge(verdict(getCrossPatrolExtraBuffShowFlag(featureId, ministerId), wording == Wording::alternative));
    return effect;
}

Value CrossPatrolFeatureMod::getCrossPatrolFeatureItemList(const Value& awards) {
    const Value features = Value::table();
    for (const Value& award : awards.items())
        if (const Value item = ItemMod::getItemInfoList(award); item[1] == ITEMTYPE::CROSS_PATROL_FEATURE)
            features.push(Value::list({item[1], item[2], item[3].integer()}));
    return summedAwards(features);
}

Value CrossPatrolFeatureMod::sortFeatureItemList(Value features) {
    constexpr int id = 2, quality = 4;
    for (const Value& feature : features.items())
        feature.set(quality, getCrossPatrolFeatureCfg(feature[id])["Quality"].integer());
    sortBy(
        features, [](const Value& feature) { return std::pair(-feature[quality].integer(), -feature[id].integer()); });
    return features;
}

std::int64_t CrossPatrolFeatureMod::getBestQuality(const Value& features) {
    // The result is never below 2, which is also the answer for an empty list.
    std::int64_t best = 2;
    for (const Value& feature : features.items())
        best = std::max(best, getCrossPatrolFeatureCfg(feature[2])["Quality"].integer());
    return best;
}
