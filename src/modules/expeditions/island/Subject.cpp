/*
 * Gives the island's modules common ways to send a request and take its reply. The shared blocks
 * of a reply go into the island's records first, then the caller's `agreed` runs and can already
 * read the new state. `sendIslandAction` adds the events for the screens by wrapping `agreed` in
 * `asMove`.
 */
#include "modules/expeditions/island/Subject.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "tools/lists.h"

namespace island {
void Subject::ask(int action, Value fields, Reply agreed, Reply failed) {
    const auto take = [agreed](const Value& reply) {
        islandMod().takeIslandReply(reply);
        agreed(reply);
    };
    send(action, std::move(fields), take, std::move(failed));
}

Reply Subject::asMove(Reply agreed, const char* rankField) {
    return [agreed, rankField](const Value& reply) {
        islandMod().takeIslandReply(reply);
        agreed(reply);
        if (reply["VitData"] || reply["IslandRoleRecord"]["VitData"]) tell("island_role_vit_flash");
        // Written after `agreed`, which should take a new rank from the reply, but before the
        // event below, so that its listeners find it in the record.
        if (reply["Rank"]) role().set(rankField, reply["Rank"]);
        tell("update_island_role_bar_info_num");
    };
}

void Subject::sendIslandAction(int action, Value fields, Reply agreed, Reply failed) {
    send(action, std::move(fields), asMove(std::move(agreed)), std::move(failed));
}

void Subject::save(const Value& awards) const { itemMod().saveAwardList(awards, itemsId()); }

void Subject::toastTip(int number) { toast(cfgManager().contents("ISLAND")["PROMPT_TIPS"][number].text()); }

Value Subject::markedOwn(const Value& entries) {
    const Value own = filter(entries, [](const Value& entry) { return entry.isTable(); });
    for (const Value& entry : own.items()) entry.set("isSelf", true);
    return own;
}

Value Subject::nextPage(const Value& given, const Value& last) {
    // After page 3 comes 4, and with no page yet, 1.
    if (given) return given;
    return last == "end" ? Value() : Value(last.integer() + 1);
}
}
