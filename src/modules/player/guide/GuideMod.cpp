/*
 * Keeps the tutorial record in step with the server. A save is a change, a function that edits a
 * record in place, and it waits in a queue whose front is under way. The change runs on a copy
 * that is sent, and again on the record itself when the server agrees, so a refusal leaves the
 * record as it was. Some methods write into the record directly, and their edits travel with
 * whatever is sent next. Login, scene and press events come in through the listeners that load
 * registers.
 */
#include "modules/player/guide/GuideMod.h"

#include "classes/guide/mapTutorials.h"
#include "log/log.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

namespace {
constexpr int saveProgress = 10110;

// Replaces the whole field. The change runs twice, on the sent copy and on the record, and copying
// the value keeps these two from sharing one table.
auto setsField(const char* name, Value value) {
    return [=](const Value& record) { record.set(name, value.copy()); };
}

// Sets one entry and keeps the others of its section, which is made if it is missing.
auto setsEntry(const char* section, Value key, Value value) {
    return [=](const Value& record) { record.make(section).set(key, value); };
}

// The text holds slots as a list, in which the unfinished ones are null.
auto finishesSlot(const char* section, int slot) {
    // Fills the list up to the highest finished slot: with slot 1 done, finishing slot 3 gives 1,
    // null, 3. The bound on stored keys limits how long the loop can get.
    return [=](const Value& record) {
        const Value before = record[section], slots = Value::table();
        constexpr int most = 1000;    // far more than there are tutorials
        int last = slot;
        for (const auto& [position, number] : before.fields()) last = std::max(last, position.within(0, most));
        for (int position = 1; position <= last; position++) slots.push(position == slot ? slot : before[position]);
        record.set(section, slots);
    };
}
}

void GuideMod::load() {
    Module::load();
    eventManager().addEventListener("__login", onLogin);
    eventManager().addEventListener("__scene", onScene);
    eventManager().addEventListener("__handleGuideObj", onHit);
}

// Starts from the role's stored text. An empty text gives a fresh record. A text that does not
// parse to a table gives one too, but also sets the flag that holds back the save at login.
void GuideMod::init() {
    logout();
    cleanGuideObj();
    const std::string text = dataMod().getRoleData("TbRole")["NewbieGuide"].text();
    const Value stored = Value::parse(text);
    isUnreadable = !text.empty() && !stored.isTable();
    if (isUnreadable) note("the progress of the tutorials cannot be read");
    record = stored.isTable() ? stored : Value::record({});
}

void GuideMod::logout() {
    // Replies to saves of the old session must not be handled any more, as they would take the
    // front of a queue that is cleared here. Neither callback of a dropped save runs.
    session.renew();
    saves.clear();
}

void GuideMod::trigger(const Value& sceneChange) {
    if (sceneChange["curScene"] == "scene.placeMap.placeMapScene") startMapTutorials(bool(sceneChange["flag"]));
}

void GuideMod::save(Change change, Callback<> saved, Callback<> refused) {
    enqueue({std::move(change), [saved](const Value&) { saved(); }, std::move(refused)});
}

void GuideMod::enqueue(Save next) {
    saves.push_back(std::move(next));
    // With more than one in the queue a save is under way, and takeOldest sends this one in its
    // turn.
    if (saves.size() == 1) sendOldest();
}

void GuideMod::sendOldest() {
    const Value changed = record.copy();
    saves.front().change(changed);
    const auto agreed = [this](const Value& reply) {
        // The record must hold this change before takeOldest sends the next save, whose copy is
        // taken from the record.
        saves.front().change(record);
        takeOldest().saved(reply);
    };
    send(saveProgress, {{"NewbieGuide", changed.json()}}, session.whileAlive(agreed),
        session.whileAlive([this](const Value&) { takeOldest().refused(); }));
}

GuideMod::Save GuideMod::takeOldest() {
    Save oldest = std::move(saves.front());
    saves.pop_front();
    // The next save leaves before the callback of this one runs, so a save that the callback adds
    // finds the queue settled and goes to its end.
    if (!saves.empty()) sendOldest();
    return oldest;
}

// Without an id or a tracking id the record goes out as it stands, which is how direct edits are
// saved.
void GuideMod::updateNewbieGuide(const Value& id, Callback<> done, const Value& trackingId) {
    const auto change = [=](const Value& changed) {
        if (id) changed.make("normal").set("id", id);
        if (trackingId) changed.make("normal").set("maidianId", trackingId);
    };
    const auto saved = [=](const Value& reply) {
        reply.set("guideId", id);
        done();
    };
    enqueue({change, saved, done});
}

// Writes into the record at once, so the new step counts here even if the server refuses the save.
void GuideMod::setCurNormalGuideId(const Value& id, const Value& version) {
    if (id) record.make("normal").set("id", id);
    if (version) record.make("normal").set("guideVersion", version);
    updateNewbieGuide();
}

void GuideMod::repairNewbieGuide() {
    const bool lackedScenes = !record["scene"];
    if (!record["scene"].isTable()) record.set("scene", Value::record({}));
    // The skip stands first in the condition so that it runs even when the scenes were lacking.
    if (skipMainTutorialIfPassed() || lackedScenes) updateNewbieGuide();
}

void GuideMod::uodateDungeonGuide(const Value& id, Callback<> saved, Callback<> refused) {
    save(setsEntry("dungeon", "id", id), saved, refused);
}

void GuideMod::updateMansionGuide(const Value& id, Callback<> saved, Callback<> refused) {
    save(setsEntry("mansion", "id", id), saved, refused);
}

void GuideMod::updateLingSmokePavilionGuide(const Value& id, Callback<> saved, Callback<> refused) {
    save(setsEntry("lingSmokePavilion", "id", id), saved, refused);
}

void GuideMod::updateAnniversaryCelebrationGuide(const Value& id, Callback<> saved, Callback<> refused) {
    save(setsEntry("anniversaryCelebration", "id", id), saved, refused);
}

void GuideMod::updateSceneGuide(const Value& step, const Value& scene, Callback<> saved, Callback<> refused) {
    save(setsEntry("scene", scene, step), saved, refused);
}

void GuideMod::updateEquipRoomGuide(int slot, Callback<> saved, Callback<> refused) {
    save(finishesSlot("equipRoom", slot), saved, refused);
}

void GuideMod::updateCrossFightGuide(int slot, Callback<> saved, Callback<> refused) {
    save(finishesSlot("crossFight", slot), saved, refused);
}

void GuideMod::updateLovePalaceFirstRecord(Callback<> saved, Callback<> refused) {
    save(setsField("lovePalaceFirst", true), saved, refused);
}

void GuideMod::updateSeasonOpenCheckId(const Value& id) { save(setsField("seasonOpenCheckId", id)); }

// The field is replaced whole: once key 5 reaches step 3, it holds that pair and nothing of other
// keys.
void GuideMod::updatePlayerRegressGuide(const Value& step, Key key, Callback<> saved, Callback<> refused) {
    save(setsField("playerRegress", {{key, step}}), saved, refused);
}

void GuideMod::updateNaadamMySteryGuide(const Value& step, Key key, Callback<> saved, Callback<> refused) {
    save(setsField("naadamMyStery", {{key, step}}), saved, refused);
}

void GuideMod::updateSeasonClothesPalaceId(const Value& step, Key key, Callback<> saved, Callback<> refused) {
    save(setsField("seasonClothesPalace", {{key, step}}), saved, refused);
}

void GuideMod::setSceneGuideId(const Value& step, const Value& scene) {
    if (step && scene) record.make("scene").set(scene, step);
}

// Keeps one text for each server, so that roles on different servers do not overwrite each
// other's. Queued changes that the server has not yet agreed to are not in it.
void GuideMod::saveGuideOpt() const {
    const std::string server = dataMod().getRoleData("TbRole")["ServiceId"].text();
    archiveMod().getLocalData().make("guideOpt").set(server, record.json());
    archiveMod().save();
}

void GuideMod::updateCheatNewbieGuide() {
    const auto [version, finalId] = getNormalIdMax();
    const Value scenes{{"grandCouncilOverlay", 2}, {"leaveDinner1", 2}, {"leaveDinner2", 2}, {"travelOverlay", 2},
        {"drillGroundOverlay", 4}, {"vassalOverlay", 5}, {"visitDinner", 2}, {"football", 2},
        {"haremReincarnation", 2}};
    replaceRecord(
        {{"dungeon", {{"id", 2}}}, {"scene", scenes}, {"normal", {{"id", finalId}, {"guideVersion", version}}},
            {"mansion", {{"id", 2}}}, {"lingSmokePavilion", {{"id", 2}}}, {"equipRoom", Value::list({1, {}, 3, 4})},
            {"crossFight", Value::table()}, {"anniversaryCelebration", {{"id", 2}}}});
}

void GuideMod::updateOneKeyNewbieGuide() {
    replaceRecord({{"dungeon", {{"id", 1}}}, {"normal", {{"id", switches().LANGUAGE == "en" ? 9 : 6}}},
        {"mansion", {{"id", 1}}}, {"lingSmokePavilion", {{"id", 1}}}, {"scene", Value::record({})}});
}

void GuideMod::replaceRecord(const Value& whole) {
    record = whole.copy();
    // Once more in its turn: a save that is still under way would write into it.
    const auto replace = [whole](const Value& changed) {
        // The change is handed the record itself, so it has to be emptied and refilled in place
        // for nothing of the old sections to remain.
        changed.clear();
        changed.merge(whole.copy());
    };
    save(replace, [] { eventManager().dispatchEvent("cheatGuideClean"); });
}
