/*
 * Gives the people in a reply their known faces and details. `introduce` goes down through the
 * inner tables, looks people up by the names it finds and writes into the records. On the way it
 * notes in `Met` which name belongs to which id, and `find` relies on these notes to get from an
 * id to a person.
 */
#include "practice/people.h"

#include "value/lists.h"

namespace {
void describe(const Value& person, const Value& record) {
    // A field is replaced if both sides have it, so this adds none that the record lacks.
    for (const char* field : {"RoleLv", "VipLv", "Comprehensive", "AllianceName"})
        if (record[field] && person[field]) record.set(field, person[field]);
}

void introduceIn(const Value& people, const Value& met, const Value& record) {
    constexpr const char* players[][2] = {{"NickName", "SmallHeadId"}, {"LeaderName", "LeaderSmallHeadId"},
        {"EnemyNickName", "EnemySmallHeadId"}, {"Name", "SmallHeadId"}, {"SaintNickName", "SmallHeadId"}};
    for (const auto& [name, face] : players)
        if (const Value person = people[record[name]]) record.set(face, person["SmallHeadId"]);
    if (const Value person = people[record["NickName"]]) {
        describe(person, record);
        for (const char* id : {"Rid", "RoleGuid", "RoleId"})
            if (record[id]) met.set(record[id].text(), record["NickName"]);
    }
    for (const Value& inner : record.items())
        if (inner.isTable()) introduceIn(people, met, inner);
}
}

void practicePeople::introduce(const Court& court, const Value& reply) {
    // A copy, because the player himself is added for this one reply and must not stay in the
    // state.
    const Value people = court.state("People").copy(), role = court.block("TbRole");
    if (role["NickName"]) {
        const Value own = picked(role, {"SmallHeadId", "RoleLv", "VipLv"});
        own.merge(picked(court.block("TbIndicators"), {"Comprehensive"}));
        own.set("AllianceName", court.account()["TbAlliance"]["Name"]);
        people.set(role["NickName"], own);
    }
    introduceIn(people, court.state("Met"), reply);
}

Value practicePeople::faceOf(const Court& court, const Value& name) {
    const Value own = court.block("TbRole");
    return (name == own["NickName"] ? own : court.state("People")[name])["SmallHeadId"];
}

Value practicePeople::find(const Court& court, const Value& roleId) {
    return court.state("People")[court.state("Met")[roleId.text()]];
}
