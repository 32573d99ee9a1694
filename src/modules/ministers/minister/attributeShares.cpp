/*
 * Works out what skills, concubine titles, halos, mansions, destiny and awakening add to a
 * minister's attributes, and stores the sum as the part `Buff`. updateBuffParts goes through the
 * roster: it gathers titles and mansion percentages once, then buffPart adds up the shares of one
 * attribute. The steps hand their state on in a Share, whose extraAddNum and extraAddBuff have to
 * be set before the halo, mansion and destiny methods are called. Those methods can also be asked
 * for a single share.
 */
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/mansionBuffs.h"
#include "tools/numbers.h"
#include "value/lists.h"

#include <cmath>

// All of this is counted in doubles and in this order, as the server does: 100 raised by 10 % is 111.
namespace {
double raised(double sum, double percent) { return std::ceil(sum * (1 + percent / 100)); }

// A percentage of 0 leaves fractions as they are.
double raisedIfAny(double sum, double percent) { return percent > 0 ? raised(sum, percent) : sum; }

// Takes a fraction, not a percentage, and rounds up its own share: 0.05 of 101 is 5.05 and counts
// as 6.
double shareOf(double percent, const MinisterAttributeMod::Share& share) {
    return std::ceil(percent * (share.curAttribute["Base"].number() + share.extraAddNum));
}

// For a minister who is not in the roster the base follows from the configured aptitude: 20 gives
// 20 * 2 + 10 = 50.
double baseOf(const Value& ministerId, int type) {
    if (const Value minister = ministerMod().getMinisterInfo(ministerId))
        return minister["Attribute"][type]["Base"].number();
    return ministerCfgMod().getMinisterCfg(ministerId)["Aptitude"][type]["Base"].number() * 2 + 10;
}

// The titles are raised along with the base but then taken off, since buffPart counts them itself.
// A base of 100, a flat 20, titles of 30 and 50 % make 150, raised to 225, and the answer is {95,
// 20}.
std::pair<double, double> skillShare(double base, const Value& buff, double titleAdd) {
    const double flat = buff["AddValue"].number(), sum = base + flat + titleAdd;
    return {raisedIfAny(sum, buff["AddPercent"].number()) - base - titleAdd, flat};
}

// Ministers with a halo, by the first and last of their ids, and its kind
struct Halo {
    int first, last, kind;
};
constexpr Halo halos[] = {{30, 33, 0}, {42, 48, 1}, {50, 59, 1}, {62, 69, 1}};

const Halo* haloOf(const Value& ministerId) {
    const std::int64_t id = ministerId.integer();
    for (const Halo& halo : halos)
        if (id >= halo.first && id <= halo.last) return &halo;
    return nullptr;
}

// What a minister's mansion, destiny and awakening add to his attributes.
struct Percentages {
    std::array<double, 4> mansion{};
    Value destiny, awakening;

    Percentages() = default;
    Percentages(const Value& minister, const std::array<double, 4>& ofMansion)
        : mansion(ofMansion),
          destiny(destinyAwakenMod().destinyLvCfg(minister["DestinyLv"].integer())["CumulativeBuffList"]),
          awakening(destinyAwakenMod().destinyAwakenLvCfg(
              minister["Id"], minister["DestinyWakeLv"].integer())["CumulativeBuffList"]) {}
};

// The part `Buff` of one attribute. Medals are no part of it.
double buffPart(MinisterAttributeMod::Share share, double titleAdd, const Percentages& percentages) {
    const MinisterAttributeMod& chain = ministerAttributeMod();
    const int type = share.attributeType;
    const double mansion = percentages.mansion[type - 1], destiny = percentages.destiny[type][2].number(),
                 awakening = percentages.awakening[type][2].number();
    const auto skill = buffMod().sourcesOf(share.ministerId, type).skill;
    double sum = titleAdd;
    // Titles count even without a skill, and they widen the base to which the percentages below
    // apply.
    share.extraAddNum = titleAdd;
    if (skill != 0) {
        const auto [added, flat] =
            skillShare(share.curAttribute["Base"].number(), buffMod().getBuffData(skill), titleAdd);
        sum += added;
        share.extraAddNum += flat;
    }
    // ministerHaloAdd takes this sum off the halo's own percentage, so that the mansion, destiny
    // and awakening do not count twice. The later calls need the field set anew. With a halo buff
    // of 25 %, 5 % from the mansion and 5 % from destiny and awakening, a base of 101 gets 16 + 6
    // + 6 = 28, because the three shares are rounded up one by one.
    share.extraAddBuff = mansion + destiny + awakening;
    sum += chain.ministerHaloAdd(share).first;
    share.extraAddBuff = mansion;
    sum += chain.ministerMansionAdd(share);
    share.extraAddBuff = destiny + awakening;
    return sum + chain.ministerDestinyAdd(share);
}

// What the national power gains by the last change of a minister's own buffs.
double buffGain(double base, const BuffMod::MinisterBuff& buff) {
    // Compares the buffs of now with the same buffs before their last change. A base of 100 with a
    // flat 50, of which 20 are new, and an unchanged 50 % gives 225 - 195 = 30.
    return raised(base + buff.AddValue, buff.AddPercent) -
           raised(base + buff.AddValue - buff.deltaValue, buff.AddPercent - buff.deltaPercent);
}
}

double MinisterAttributeMod::ministerMedalAdd(const Value& ministerId, int attributeType) const {
    const double base = baseOf(ministerId, attributeType);
    const Value buff = buffMod().getBuffData(buffMod().sourcesOf(ministerId, attributeType).medal);
    return raisedIfAny(base + buff["AddValue"].number(), buff["AddPercent"].number()) - base;
}

double MinisterAttributeMod::ministerConcubineTitleAdd() const {
    const Value titles = haremMod().getTcConcubineTitle();
    double sum = 0;
    for (Value concubine : haremMod().getConcubineList().items())
        if (const Value title = concubine["Title"]) sum += titles[title]["MinisterFullBuff"][1].number();
    return sum;
}

std::pair<double, double> MinisterAttributeMod::ministerHaremAdd(const Value& ministerId, int attributeType) const {
    const auto skill = buffMod().sourcesOf(ministerId, attributeType).skill;
    if (skill == 0) return {0, 0};
    return skillShare(baseOf(ministerId, attributeType), buffMod().getBuffData(skill), ministerConcubineTitleAdd());
}

std::pair<double, int> MinisterAttributeMod::ministerHaloAdd(const Share& share) const {
    const Halo* halo = haloOf(share.ministerId);
    const auto own = halo ? buffMod().sourcesOf(share.ministerId, share.attributeType).own : 0;
    if (own == 0) return {0, halo ? halo->kind : 0};
    const double percent = buffMod().getBuffData(own)["AddPercent"].number();
    if (!share.extraAddBuff) return {shareOf(percent / 100, share), halo->kind};
    // A difference of percentages can carry a tiny binary remainder, which rounding up would turn
    // into a whole point. The limited precision removes it.
    return {shareOf(getNumFormPrecision((percent - *share.extraAddBuff) / 100, 7), share), halo->kind};
}

double MinisterAttributeMod::ministerMansionAdd(const Share& share) const {
    if (!ministerCfgMod().getTcMinister(share.ministerId)) return 0;
    return shareOf(share.extraAddBuff.value_or(0) / 100, share);
}

double MinisterAttributeMod::ministerDestinyAdd(const Share& share) const {
    return shareOf(share.extraAddBuff.value_or(0) / 100, share);
}

Value MinisterAttributeMod::getTbMinisterBuilding() const { return mansionsById(); }

Value MinisterAttributeMod::getMinisterMansionBuff(const Value& ministerId) const {
    // The lookup creates a missing entry, so a minister without such houses gets four zeros.
    const auto percentages = mansionBuffs()[ministerId.integer()];
    return Value::list({percentages[0], percentages[1], percentages[2], percentages[3]});
}

// Returns the gain in power by attribute. A named minister takes his `Buff` from the attributes
// passed in, while the others are worked out here in either case.
Value MinisterAttributeMod::updateBuffParts(const Value& ministerId, const Value& attributes) {
    std::array<double, 4> gains{};
    const double titleAdd = ministerConcubineTitleAdd();
    auto mansions = mansionBuffs();
    for (Value minister : ministerMod().getRoster().items()) {
        const Value id = minister["Id"], list = minister["Attribute"], waiting = waitingFor(minister);
        const bool isNamed = isSameId(id, ministerId);
        // The named minister never gets as far as using his percentages, so the config lookups are
        // spared for him.
        const Percentages percentages = isNamed ? Percentages() : Percentages(minister, mansions[id.integer()]);
        for (int type = 1; type <= std::min(list.size(), 4); ++type) {
            const Value attribute = list[type];
            if (isNamed) {
                attribute.merge(picked(attributes[type], {"Buff"}));
                continue;
            }
            gains[type - 1] += buffGain(attribute["Base"].number(), buffMod().getMinisterBuffInfo(id, type));
            // The list that waits can have a different `Base`, so its part is worked out from its
            // own entries and not copied from here.
            attribute.set("Buff", buffPart({id, attribute, type}, titleAdd, percentages));
            // A list that waits for a show would otherwise take the new buffs back.
            if (const Value next = waiting[type]) next.set("Buff", buffPart({id, next, type}, titleAdd, percentages));
        }
    }
    // The reply that named a minister brings the new power of all the others with it.
    if (ministerId) gains = {};
    return Value::list({gains[0], gains[1], gains[2], gains[3]});
}
