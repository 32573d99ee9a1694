/*
 * Keeps the player's labelled texts, starting from the role data. Values become text before they
 * are stored, and a label that is already known has its text replaced. `updateGuideData` stores at
 * once, while `submitGuideData` asks the server first and stores when the reply comes.
 */
#include "modules/player/newGuide/NewGuideMod.h"

#include "modules/player/role/RoleMod.h"
#include "modules/quietRequest.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
std::string textOf(const Value& value) {
    if (value.isTable()) return value.json();
    // True and false both become the default label, so the two can't be told apart afterwards.
    return value.kind() == Value::Kind::truth ? "default_new_guide_label" : value.text("default_new_guide_label");
}
}

void NewGuideMod::init() { records = tableOr(dataMod().getRoleData("TbNewbieGuideRole")); }

Value NewGuideMod::getGuideData(const Value& label) const { return findRecord(records, {{"Label", label}}); }

void NewGuideMod::coverGuideData(const Value& label, const Value& text) {
    if (const Value known = getGuideData(label)) known.set("NewbieGuide", text);
    else records.push({{"Label", label}, {"NewbieGuide", text}, {"RoleGuid", roleMod().getRid()}});
}

void NewGuideMod::updateGuideData(const Value& label, const Value& value) { coverGuideData(label, textOf(value)); }

void NewGuideMod::submitGuideData(const Value& label, const Value& value, Callback<> done) {
    // Made into text once, so that the server and the local record get the same.
    const std::string text = textOf(value);
    askQuietly(life, 10123, {{"Label", label}, {"NewbieGuide", text}}, [=, this](const Value& reply) {
        // Without a reply the old text stays and `done` isn't called.
        if (!reply) return;
        coverGuideData(label, text);
        done();
    });
}
