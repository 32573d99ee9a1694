// What the subjects of the patrol have in common: its records, its tables and the manner of its requests.
#pragma once
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/timed/EventSubject.h"
#include "tools/roundedUp.h"

namespace crossPatrol {
// The first row of a configuration table with this id in the table's key field. A text is no number here.
Value getCrossPatrolCfg(std::string_view table, const Value& id);
Value getCrossPatrolCfg(std::string_view table);
Value getCrossPatrolTbData(std::string_view table);    // of the event's own tables; none before they were fetched
Value getCrossPatrolConstantValue(std::string_view name);
Value texts(Key entry);

void store(Value& record, const Value& changes, bool reset);
// Whether a reply brings this field of the player's record.
inline bool carries(const Value& reply, Key field) { return reply[field] || reply["PatrolRole"][field]; }

class Subject : public EventSubject<crossPatrolMod> {
public:
    // How many of an item the player has for this event.
    std::int64_t getCrossPatrolItemActivityCount(const Value& itemId, int itemType = ITEMTYPE::ITEM_ACTIVITY) const;

protected:
    static Value activity() { return crossPatrolMod().getActivityData(); }
    static Value role() { return crossPatrolMod().getRoleData(); }
    static Value pvp() { return crossPatrolMod().getPvpRoleData(); }
    // Feats are configured as its ratios.
    static double featBase() { return activity()["ActivityFeatBase"].number(); }

    void send(int action, Value fields, Agreed agreed, Reply failed = {});
    // The reply goes into the event's records before `agreed` sees it.
    void sendAndTake(int action, Value fields, Reply agreed, Reply failed = {});
    // `failed` runs before the reason is shown.
    void sendFailingFirst(int action, Value fields, Reply agreed, Reply failed);

    void save(const Value& awards) const;                                         // without showing them
    void setHeld(int itemType, const Value& itemId, const Value& count) const;    // unless the count is no number
    static void takeGold(const Value& reply);
    static void tell(const std::string& event, Value payload = {}) { eventManager().dispatchEvent(event, payload); }

private:
    Value withEventId(int action, Value fields) const;
};
}
