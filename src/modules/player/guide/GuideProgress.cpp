/*
 * Brings a player's tutorial record up to date and works out the last step of the main tutorial.
 * After a login, complete fills in the sections that are lacking and then marks as finished what
 * the player has evidently gone past. Its result asks for a save when a tutorial was skipped, not
 * when sections were merely added.
 */
#include "modules/player/guide/GuideProgress.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "value/lists.h"

namespace {
constexpr int finished = 2;
constexpr int plotWithOwnVersion = 4, ownVersionFeature = 42001;

// These two may be seen while the main tutorial is still open.
bool isLaterScene(const Value& name) { return name != "taskGuide_en" && name != "sideEntranceBtnGuide"; }
}

bool GuideProgress::canShowReincarnationGuide() const {
    return switches().i18n["IF_OPEN_REINCARNATION"] && getCurDungeonGuideId().integer() >= finished &&
           getSceneGuideId("haremReincarnation") == 1;
}

GuideProgress::MainTutorial GuideProgress::getNormalIdMax() {
    const Value edition = switches().i18n, finalIds = edition["NEW_BIE_GUIDE_MAX_ID"];
    const bool hasOwnVersion = edition["NEW_BIE_GUIDE_PLOT_TYPE"] == plotWithOwnVersion &&
                               versionUnlockMod().getVersionUnlockState(ownVersionFeature);
    // The version starts at 3.2 or 0 and, if getHaremFightControl agrees, rises to the highest one
    // that the edition lists: with 3.5 and 3.7 listed it becomes 3.7.
    Value version = hasOwnVersion ? "3.2" : "0";
    if (haremFightMod().getHaremFightControl())
        for (const auto& [known, finalId] : finalIds.fields())
            if (known.number() >= version.number()) version = known;
    return {version.text(), finalIds[version]};
}

bool GuideProgress::complete() {
    const std::string version = getNormalIdMax().version;
    // Read before the section is filled in, which would hide that the player is new.
    const bool isNew = !record["normal"].isTable();
    if (isNew) record.set("normal", {{"id", 1}, {"guideVersion", version}});
    addMissingSections();
    // Both skips run, as a success of the first must not keep the second from its work. The first
    // writes into the scene section, which must exist by now.
    const bool isReincarnationSkipped = skipReincarnationIfPassed(), isMainSkipped = skipMainTutorialIfPassed();
    if (isMainSkipped) record["normal"].set("guideVersion", version);
    if (isNew && version == "3.7") record["scene"].set("sideEntranceBtnGuide", finished);
    return isReincarnationSkipped || isMainSkipped;
}

void GuideProgress::addMissingSections() {
    // These start at 1, the same step that the getters give when nothing is stored.
    for (const char* name : {"dungeon", "mansion", "lingSmokePavilion"})
        if (!record[name].isTable()) record.set(name, {{"id", 1}});
    for (const char* name :
        {"scene", "playerRegress", "naadamMyStery", "seasonClothesPalace", "anniversaryCelebration"})
        if (record[name].size() == 0) record.set(name, Value::record({}));
    for (const char* name : {"equipRoom", "crossFight"}) record.set(name, tableOr(record[name]));
}

// Whoever has a consort of the other form has changed one already.
bool GuideProgress::skipReincarnationIfPassed() {
    if (record["scene"]["haremReincarnation"] || !switches().i18n["IF_OPEN_REINCARNATION"]) return false;
    const RoleMod& role = roleMod();
    // A role of sex 0 looks for a consort of sex 0 if both other conditions hold, and for one of
    // sex 1 if either fails.
    const int changedSex = role.getRoleNewVersion() && role.getIsMaleConcubine() && role.getSex() == 0 ? 0 : 1;
    if (!findRecord(haremMod().getConcubineList(), {{"Sex", changedSex}})) return false;
    record["scene"].set("haremReincarnation", finished);
    return true;
}

bool GuideProgress::skipMainTutorialIfPassed() {
    // A dungeon guide at step 2, or a recorded scene other than the two above, shows that the main
    // tutorial is over. Nothing changes if the edition names no final step or the player already
    // stands on it, so no needless save follows.
    bool hasPassed = getCurDungeonGuideId() == finished;
    for (const auto& [name, value] : record["scene"].fields()) hasPassed = hasPassed || isLaterScene(name);
    const Value finalId = getNormalIdMax().finalId;
    if (!hasPassed || !finalId || record["normal"]["id"] == finalId) return false;
    record.make("normal").set("id", finalId);
    return true;
}
