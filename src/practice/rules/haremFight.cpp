// How a battle went only the client knows: what is refused is a level out of turn, and a consort whom nobody has met.
#include "modules/court/dungeon/PointId.h"
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
Value fighterRecord(const Court& court, const Value& consort) {
    const Value records = court.block("TbHaremFightRole");
    // A consort who has not fought yet gets a record with empty lists. The search is repeated
    // afterwards, so callers always work on the record that the block holds.
    if (!findRecord(records, {{"ConcubineId", consort}}))
        records.push({{"RoleGuid", court.block("TbRole")["RoleGuid"]}, {"ConcubineId", consort},
            {"PassLevelList", Value::table()}, {"HadGetAwardList", Value::table()}});
    return findRecord(records, {{"ConcubineId", consort}});
}

Value levelRow(const Court& court, const Value& consort, const Value& level) {
    return findRecord(court.tables()["TcHaremFightLevel"], {{"ConcubineId", consort}, {"LevelId", level}});
}

// Who never heard the answer sends it again, so a level that is passed already is agreed to.
const PracticeRule passLevel(21801, [](Court& court, const Value& fields) -> Value {
    const Value consort = fields["ConcubineId"], level = fields["PassLeveId"];
    if (!findRecord(court.block("TbConcubine"), {{"CfgId", consort}}))
        return Court::refusal("This consort is not at your court.");
    const Value passed = fighterRecord(court, consort)["PassLevelList"];
    // Levels are walked in the order of the table, and only the first that is not passed may be
    // added. With 1 and 2 passed, a request for 3 is added, while a request for 4 stops at 3 and
    // adds nothing.
    for (const Value& row : filtered(court.tables()["TcHaremFightLevel"], {{"ConcubineId", consort}}).items()) {
        if (containsId(passed, row["LevelId"])) continue;
        if (!isSameId(row["LevelId"], level)) break;
        passed.push(level);
    }
    // This looks at the outcome of the walk: the level is there if it was just added or was passed
    // long ago, and only a level out of turn is missing.
    if (!containsId(passed, level)) return Court::refusal("Another battle comes first.");
    return {{"TbHaremFightRole", court.block("TbHaremFightRole")}};
});

const PracticeRule claimLevel(21802, [](Court& court, const Value& fields) -> Value {
    const Value consort = fields["ConcubineId"], level = fields["LeveId"], record = fighterRecord(court, consort);
    // A level must be passed and not yet paid. It is noted as paid before the awards are given, so
    // the same request finds nothing the next time.
    if (!containsId(record["PassLevelList"], level) || containsId(record["HadGetAwardList"], level))
        return Court::refusal("There is nothing to claim.");
    record["HadGetAwardList"].push(level);
    return {{"Goods", court.give(levelRow(court, consort, level)["AwardList"])},
        {"TbHaremFightRole", court.block("TbHaremFightRole")}};
});

// Of the campaign, the level that is fought now.
std::int64_t levelReached(const Court& court) {
    const Value last = findRecord(court.tables()["TcDungeonPoint"], {{"Id", court.block("TbRoleDungeon")["Progress"]}});
    // A NextPointId of 0 means that the campaign has no further point, and then the last one
    // itself counts as reached. The point is split into scene and level, by which the level's row
    // is found.
    const PointId next = PointId::of(last["NextPointId"] != 0 ? last["NextPointId"] : last["Id"]);
    return findRecord(court.tables()["TcDungeonLevel"], {{"SceneId", next.scene}, {"LevelId", next.level}})["Id"]
        .integer();
}

const PracticeRule passCheckpoint(11313, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["Id"], record = court.block("TbBranchDungeonRole"), passed = record.make("PassLevelList");
    const Value row = findRecord(court.tables()["TcBranchDungeonNpc"], {{"Id", id}});
    // The id of the checkpoint is measured against the id of the campaign level: with level 12
    // reached, checkpoint 12 is open and 13 is not.
    if (!row || id.integer() > levelReached(court)) return Court::refusal("The campaign has not come that far.");
    const Value reply = {{"TbBranchDungeonRole", record}};
    // A repeated request gets the record without Goods, so awards are given the first time only.
    if (containsId(passed, id)) return reply;
    passed.push(id);
    reply.set("Goods", court.give(row["Awards"]));
    return reply;
});

const PracticeRule watchStories(11314, [](Court& court, const Value& fields) -> Value {
    const Value record = court.block("TbBranchDungeonRole"), watched = record.make("HadWatchList");
    for (const Value& id : Value::parse(fields["Ids"].text()).items())
        if (containsId(record["PassLevelList"], id) && !containsId(watched, id)) watched.push(id);
    return {{"TbBranchDungeonRole", record}};
});
}
