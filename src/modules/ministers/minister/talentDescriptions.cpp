/*
 * Puts together the texts and icons that describe a minister's talent. getMinisterTalentCfg finds
 * the level that unlocks the talent, gathers the event and the names in a Talent, and lets that
 * choose the name, icon and tips. For talent types listed in the settings, describeBonus then
 * replaces the description with one that holds the present bonus and adds the next step. Bonuses
 * come from the star minister methods as fractions and are shown as percentages.
 */
#include "configs/CfgManager.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/firstOf.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "value/lists.h"

namespace {
constexpr int costumeTalent = 1, eventTalent = StarMinisters::eventTalent;
constexpr Colour now(255, 93, 93), gain(24, 196, 135);

// A bonus of 0.07 reads 7.
double inPercent(double bonus) { return getNumFormPrecision(bonus * 100, 4); }

// What the texts of one talent depend on, gathered once so that name, icon and tips agree. The
// activity fields are filled for other types of talent too, so name and icon test the type before
// they use them.
struct Talent {
    Value ministerId, type, texts;    // its entry of the text table
    Value activityType, activityName, ministerName;

    std::vector<std::string> tips(const Value& unlockLv) const {
        std::vector<std::string> lines;
        const Value ofEvent = activityName ? Value{{"{name}", activityName}} : Value();
        for (Value line : texts["TIPS"].items()) lines.push_back(extraStringGsub(line, ofEvent));
        // General tips come first, followed by those that depend on whether the talent is already
        // active.
        const bool isActive = ministerTalentMod().checkMinisterTalentAlreadyActivated(ministerId, type);
        for (Value line : texts[isActive ? "UNLOCK_TIPS" : "LOCK_TIPS"].items())
            lines.push_back(extraStringGsub(line, {{"{name}", ministerName}, {"{strength_lv}", unlockLv}}));
        return lines;
    }

    Value name() const {
        const Value names = texts["NAME"], own = firstOf({names[ministerId.text()], names["DEFAULT"]});
        // A costume talent is named after the minister's clothes, and falls back on the text table
        // if they have no entry.
        if (type == costumeTalent)
            return firstOf({findRecord(dataMod().getTcData("TcItemClothes"),
                                {{"ImageIndexes", "minister"}, {"ImgId", ministerId}})["Name"],
                own});
        if (type == eventTalent && activityName) return extraStringGsub(own, {{"{activity_name}", activityName}});
        return own;
    }

    Value icon() const {
        const Value icons = texts["ICON"], ofEvent = type == eventTalent ? icons[activityType.text()] : Value();
        // The first that exists wins: the icon of the event, then that of the minister, then the
        // default.
        return firstOf({ofEvent, icons[ministerId.text()], icons["DEFAULT"]});
    }
};

// The lowest level with a higher bonus, or the last one.
std::int64_t nextBonusLevel(const Value& rows, const Value& level) {
    // With rows for levels 1, 10 and 20, level 12 has reached row 2, so the answer is 20. At level
    // 25 the index is held at row 3 and the answer is 20 again, which describeBonus recognises as
    // the end.
    const int next = std::min(lastReached(rows, "StrengthenLv", level) + 1, rows.size());
    return rows[next]["StrengthenLv"].integer();
}

// Talents whose bonus grows with the minister tell how much it is, and what comes next.
void describeBonus(MinisterTalentMod::Description& shown, const Talent& talent, const Value& unlockLv) {
    const MinisterTalentMod& talents = ministerTalentMod();
    const Value level = ministerMod().getStrengthenWithMinisterId(talent.ministerId);
    // A minister whom the player does not have is not counted as locked, so he gets the ordinary
    // texts.
    const bool isLocked = ministerMod().getMinisterInfo(talent.ministerId) && level.integer() < unlockLv.integer();
    const double bonus = inPercent(talents.getStarMinisterTalentAddPercent(talent.ministerId, talent.type));
    shown.Desc = extraStringGsub(talent.texts[isLocked ? "DESC2" : "DESC"], {{"{num}", bonus}});

    const std::int64_t next = nextBonusLevel(talents.getStarMinisterTalentActivityBuff(talent.type), level);
    // At the last level there is no next step, so Strength and AddPercent stay unset.
    if (level.integer() >= next) return;
    // The same bonus, but for the level of the next step instead of the present one.
    const double then = inPercent(talents.getStarMinisterTalentAddPercent(talent.ministerId, talent.type, next));
    shown.Strength = TemplateText{.strs = talent.texts[isLocked ? "STRENGTHEN_ADD2" : "STRENGTHEN_ADD"].text(),
        .replaceTxt = {{"num1", {level, now}}, {"num2", {next}}}};
    shown.AddPercent = TemplateText{.strs = talent.texts["EFFECT_ADDITION"].text(),
        .replaceTxt = {{"num1", {bonus, gain}}, {"num2", {"-" + Value(then).text(), gain}}}};
}
}

Value MinisterTalentMod::getMinisterTalentWithStrengthenLv(const Value& ministerId, const Value& strengthenLv) const {
    return ministerCfgMod().getTcMinisterGroup(ministerId)["TalentUnlock"][strengthenLv.text()];
}

Value MinisterTalentMod::getMinisterRecentTalent(const Value& ministerId, const Value& strengthenLv) const {
    if (!strengthenLv) return {};
    // Takes the first match in list order, so it is the nearest talent as long as the list goes up
    // by `UnlockLv`.
    for (Value talent : getMinisterTalentList(ministerId).items())
        if (talent["UnlockLv"].integer() > strengthenLv.integer()) return talent;
    return {};
}

std::optional<MinisterTalentMod::Description> MinisterTalentMod::getMinisterTalentCfg(
    const Value& ministerId, const Value& talentType) const {
    const Value texts = cfgManager().contents("MINISTER_TALENT"), content = texts["TALENT_CONTENT"][talentType];
    Value unlockLv;
    // The table leads from level to talent type, so finding the level of a type takes a search
    // through all its fields.
    for (auto [level, type] : ministerCfgMod().getTcMinisterGroup(ministerId)["TalentUnlock"].fields())
        if (isSameId(type, talentType)) unlockLv = level;
    if (!unlockLv || !content) return {};

    // This is the event of the minister's event talent, whichever type was asked for.
    const Value activityType = getStarMinisterTalentActivityType(ministerId);
    const Talent talent{.ministerId = ministerId,
        .type = talentType,
        .texts = content,
        .activityType = activityType,
        .activityName = texts["TALENT_NAME"][activityType.text()],
        .ministerName = ministerCfgMod().getMinisterCfg(ministerId)["Name"]};
    Description shown{.Icon = talent.icon(),
        .Name = talent.name(),
        .DescTitle = content["DESC_TITLE"],
        .Desc = content["DESC"].text(),
        .Tips = talent.tips(unlockLv),
        .ActivityTitle = content["ACTIVITY_TITLE"]};
    if (containsId(cfgManager()["envset"]["TALENT_GROUP_ID_CFG"], talentType)) describeBonus(shown, talent, unlockLv);
    // The name is filled in last, because describeBonus may have put another text in place of the
    // first.
    shown.Desc = extraStringGsub(shown.Desc, {{"{name}", talent.ministerName}});
    return shown;
}
