/*
 * Lists the ministers who can be recruited for an item and offers the examination, in which the
 * player picks one of several. Both end in a request to the recruit module.
 */
#include "engine/HeldBack.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterRecruitMod.h"
#include "modules/player/role/RoleRequestMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "value/lists.h"

using namespace page;
using academy::text;

namespace {
// Takes two requests: the first brings the ministers to choose from, the second sends the choice.
// done is handed on to the second, whose reply may carry held-back awards that are applied then.
void examine(const Done& done) {
    const auto saveAwards = [](const Value& reply) {
        if (auto* awards = reply["saveMinister"].as<HeldBack>()) awards->apply();
    };
    ministerRecruitMod().getExamMinster(done.after([=](const Value& reply) {
        pickMinister({.title = text("EXAMINATION"),
                         .among = tableOr(reply["MinisterList"]),
                         .noteOf = [](const Value&) { return std::string(); }},
            [=](const Value& id) { ministerRecruitMod().selectExamMinister(id, done.after(saveAwards)); });
    }));
}

// Relies on showNewcomers having dropped the rows without a NeedItem.
Row candidateRow(const Value& row) {
    const Value id = row["Id"], cost = ministerCfgMod().getTcMinisterGroup(id)["NeedItem"];
    return {.icon = Icon::minister(id),
        .title = ministerName(id),
        .actions = {
            priced({.label = text("RECRUIT"),
                       .run = [id](const Done& done) { ministerRecruitMod().recruitMinisterOnlyItem(id, done); }},
                Value::list({cost}))}};
}
}

void academy::showNewcomers(Sheet& sheet) {
    const Value candidates = ministerCfgMod().getUnlockMinisterList();
    // The first entry of NeedItem is the item's type. Ministers without a cost go, as do those who
    // cost one of the two dragon emperor items.
    candidates.removeIf([](const Value& row) {
        const Value type = ministerCfgMod().getTcMinisterGroup(row["Id"])["NeedItem"][1];
        return !type || type == ITEMTYPE::DRAGON_EMPEROR || type == ITEMTYPE::DRAGON_EMPEROR_MATERIAL;
    });
    // Tested after the removal, so no heading stands above an empty list.
    if (candidates.size() > 0) sheet.heading(text("CANDIDATES"));
    sheet.rows(candidates, candidateRow);
    if (const std::int64_t exams = roleRequestMod().getExamNum(); exams > 0)
        sheet.button({.label = text("EXAMINATION"), .run = examine, .hasDot = true});
}
