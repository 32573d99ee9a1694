/*
 * Fills the talents tab: the talents that strength unlocks, the break-through and the guards.
 * hasTalents decides whether the tab appears and hasTalentNews whether it has a dot, and both go
 * by the same sources as the rows. Actions call the growth module with ids, while texts and limits
 * come from the talent and configuration modules.
 */
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/crossTalentPower/CrossTalentPowerMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/listed.h"
#include "scene/page/price.h"

using namespace page;
using academy::text;

namespace {
Value guardsOf(const Value& id) { return ministerCfgMod().getTcMinister(id)["GuardIdList"]; }

// Turns a template into simple text. Its names come without braces, so a value called num is
// stored under "{num}", the form that filled is given.
std::string plain(const TemplateText& text) {
    const Value values = Value::table();
    for (const auto& [name, told] : text.replaceTxt) values.set("{" + name + "}", told.text);
    return filled(text.strs, values);
}

// What it does; of one that serves events also in which, and what a higher strength adds.
std::string talentText(const Value& id, const Value& type, const MinisterTalentMod::Description& told) {
    std::string text = told.Desc;
    // The events are the first half of the returned pair; with none of them the title is left out
    // as well.
    const Value events = ministerTalentMod().getStarMinisterTalentActivity(id, type).first;
    if (events.size() > 0)
        text += "\n" + told.ActivityTitle.text() + listed(events, [](const Value& event) { return event.text(); });
    // The line needs both parts, the strength and what it adds.
    if (told.Strength && told.AddPercent) text += "\n" + plain(*told.Strength) + ": " + plain(*told.AddPercent);
    return text;
}

void showTalent(Sheet& sheet, const Value& id, const Value& talent) {
    const Value type = talent["TalentType"], level = talent["UnlockLv"];
    const auto told = ministerTalentMod().getMinisterTalentCfg(id, type);
    if (!told) return;    // it stands for the group itself
    // Reaching the level is enough: a talent with an UnlockLv of 5 opens at strength 5.
    const bool isUnlocked = ministerMod().getStrengthenWithMinisterId(id).integer() >= level.integer();
    // The last of the tips explains a locked talent; it is read only if there is one, since back()
    // must not be called on an empty list.
    sheet.row({.icon = Icon::picture("glyph_star"),
        .title = told->Name.text(),
        .detail = talentText(id, type, *told),
        .actions = {{.label = text("ACTIVATE"),
            .run = [id, type](const Done& done) { ministerGrowthMod().activateMinisterTalent(id, type, done); },
            .refusal = isUnlocked || told->Tips.empty() ? "" : told->Tips.back(),
            .hasDot = isUnlocked}},
        .isDone = ministerTalentMod().checkMinisterTalentAlreadyActivated(id, type)});
}

// Besides the version lock, the minister must have a first step in the table; without step 1 he
// has no break-through at all.
bool hasBreakThrough(const Value& id) {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ACADEMY::BREAK_THROUGH) &&
           ministerGrowthMod().getTcMinisterBreakThrough(id, 1);
}

void showBreakThrough(Sheet& sheet, const Value& id) {
    if (!hasBreakThrough(id)) return;
    const std::int64_t level = ministerGrowthMod().getMinisterBreakThrough(id);
    // None after the last step. The row is then marked as done and gets neither a detail nor a
    // button.
    const Value next = ministerGrowthMod().getTcMinisterBreakThrough(id, level + 1);
    Row row{.icon = Icon::picture("glyph_sprout"), .title = text("BREAK_THROUGH", {{"{num}", level}}), .isDone = !next};
    // The action keeps the first needed item, since next is gone by the time it runs.
    const auto breakThrough = [id, cost = next["NeedItem"][1]](const Done& done) {
        crossTalentPowerMod().setLocalData("itemInfo", cost);    // which the showdown's question names
        ministerGrowthMod().ministerBreakThrough(id, done);
    };
    // One status supplies both the reason for the refusal and the dot.
    const auto status = ministerGrowthMod().checkBreakThroughStatus(id);
    if (next) {
        row.detail = text("BREAK_GAIN");    // no table tells by how much
        row.actions = {
            priced({.label = text("BREAK"), .run = breakThrough, .refusal = status.reason, .hasDot = status.isReady},
                next["NeedItem"])};
    }
    sheet.row(row);
}

// Level 0 stands for a guard not yet hired: the row has no level note and no button to choose him,
// and the other button says HIRE in place of LEVEL_UP.
Row guardRow(const Value& id, const Value& guard) {
    const std::int64_t level = ministerCfgMod().getGuardLv(id, guard).integer();
    const Value next = ministerCfgMod().getTcMinisterGuard(level + 1, guard);
    Row row{.icon = Icon::item(ITEMTYPE::GUARD_ITEM, guard),
        .title = itemName(Value::list({ITEMTYPE::GUARD_ITEM, guard})),
        .detail = next ? text("GUARD_GAIN", {{"{num}", ministerCfgMod().getGuardAptitudeAdd(level + 1, guard)}})
                       : text("HIGHEST_LEVEL"),
        .note = level > 0 ? common("LEVEL", {{"{num}", level}}) : "",
        .isMarked = isSameId(ministerMod().getMinisterInfo(id)["AdornGuardId"], guard)};
    // A guard must be hired before he can be chosen. The one already chosen keeps his button, but
    // it is refused.
    if (level > 0)
        row.actions.push_back({.label = common(row.isMarked ? "CHOSEN" : "CHOOSE"),
            .run = [=](const Done& done) { ministerGrowthMod().changeAdornGuardId(guard, id, done); },
            .style = Action::plain,
            .refusal = row.isMarked ? common("IS_CHOSEN") : ""});
    // At the highest level there is nothing to pay for, so this button is left out while the one
    // for choosing stays.
    if (!next) return row;
    // The guard is paid for with items of his own id. At level 2 the count is the NeedGuardSoul of
    // level 3.
    const Value cost = Value::list({ITEMTYPE::GUARD_ITEM, guard, next["NeedGuardSoul"]});
    row.actions.push_back(
        priced({.label = text(level > 0 ? "LEVEL_UP" : "HIRE"),
                   .run = [=](const Done& done) { ministerGrowthMod().guardLevelUp(id, guard, done); },
                   .hasDot = lackOf(Value::list({cost})).empty()},
            Value::list({cost})));
    return row;
}
}

bool academy::hasTalents(const Value& id) {
    return ministerTalentMod().getMinisterTalentList(id).size() > 0 || guardsOf(id).size() > 0 || hasBreakThrough(id);
}

bool academy::hasTalentNews(const Value& id) {
    // The status of the break-through is asked only for a minister who has one.
    const MinisterGrowthMod& growth = ministerGrowthMod();
    return growth.canActivateTalent(id) || growth.canRaiseGuard(id) ||
           (hasBreakThrough(id) && growth.checkBreakThroughStatus(id).isReady);
}

void academy::showTalents(Sheet& sheet, const Value& id) {
    for (const Value& talent : ministerTalentMod().getMinisterTalentList(id).items()) showTalent(sheet, id, talent);
    showBreakThrough(sheet, id);
    // Guards who may not be seen yet are taken out first, so the heading appears only if a row
    // follows it.
    const Value guards = Value::table();
    for (const Value& guard : guardsOf(id).items())
        if (ministerCfgMod().checkGuardCanSee(guard)) guards.push(guard);
    if (guards.size() > 0) sheet.heading(text("GUARDS"));
    sheet.rows(guards, [id](const Value& guard) { return guardRow(id, guard); });
}
