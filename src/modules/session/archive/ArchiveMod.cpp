/*
 * Holds the device's record in memory as one Value and writes it whole, as JSON, to a file and
 * then to a flushed copy. load takes the file, or the copy if the file is unreadable or older, or
 * else new settings, and only then starts to listen for login and leaving. The setters change
 * `data` and end in save, which skips the disk if the text is still the same.
 */
#include "modules/session/archive/ArchiveMod.h"

#include "engine/replaceFile.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"
#include "sdkManager/SdkManager.h"
#include "tools/savedFile.h"
#include "value/lists.h"

namespace {
const std::string file = "gLocalConfig.data";
const std::string copyOfFile = file + ".safe";

// For whoever can still save something of it.
void setAside() {
    // With the error code a failed rename doesn't throw. load then goes on with new settings all
    // the same.
    std::error_code failed;
    std::filesystem::rename(
        files::pathOf(Folder::documents, file), files::pathOf(Folder::documents, file + ".unreadable"), failed);
}

// The copy is written last. If the file is older all the same, the device has stopped before it kept the newest one.
bool isCopyNewer() {
    std::error_code failed;
    const auto writtenAt = [&](const std::string& name) {
        return std::filesystem::last_write_time(files::pathOf(Folder::documents, name), failed);
    };
    const auto copied = writtenAt(copyOfFile);
    // A call that succeeds clears `failed`, so it is asked after each of the two. The first check
    // is for a missing copy. The second is for a missing file, whose time would otherwise count as
    // older than the copy's.
    return !failed && writtenAt(file) < copied && !failed;
}

Value newSettings() {
    return {{"volume", 1}, {"playTime", Value::table()}, {"servers", Value::table()},
        {"redPacketRecord", Value::table()}, {"friendChatLookRecord", Value::table()},
        {"deployIntroduceBox", Value::table()}, {"tCrossSiegeBuildCity", Value::table()}};
}
}

ArchiveMod::ArchiveMod() : safeCopy(files::pathOf(Folder::documents, copyOfFile)) {}

void ArchiveMod::load() {
    data = readNewFile(file);
    if (data) saved = data.json();
    // The copy is parsed only if its text differs from what the file gave. `saved` keeps standing
    // for the file even when `data` now comes from the copy, so the next save sees the difference
    // and writes the file again.
    if ((!data || isCopyNewer()) && files::read(Folder::documents, copyOfFile) != saved)
        if (const Value copy = readNewFile(copyOfFile)) data = copy;
    if (!data) {
        // This has to come before the save below, which would put the new settings in place of the
        // unreadable file.
        if (files::exists(Folder::documents, file)) setAside();
        data = newSettings();
        save();
    }
    eventManager().addEventListener("__login", onLogin);
    eventManager().addEventListener("__applicationSuspend", onLeave);
    eventManager().addEventListener("__applicationExit", onLeave);
}

// The player doesn't wait for the disk: what a client has saved is there though it is killed, and should the device itself
// stop, there is the copy that was flushed beside the frames.
void ArchiveMod::save() {
    std::string newer = data.json();
    if (newer == saved) return;
    // `saved` changes only once the file is replaced. After a failed write it still has the old
    // text, so the next save tries again even if nothing was changed in between.
    if (!replaceFile(files::pathOf(Folder::documents, file), newer, Flush::no)) return report("cannot write " + file);
    safeCopy.write(saved = std::move(newer));
}

void ArchiveMod::noteServer(const Value& loginData) {
    const Value account = loginMod().getData("uid"), server = loginMod().getData("sid");
    const Value nickName = loginData["Stat"] == 0 ? loginData["RoleData"]["TbRole"]["NickName"] : Value();
    const Value servers = data.make("servers");
    // The entry of this account and server is taken out and put back at position 1, so the list
    // runs from the latest login to the oldest and has no pair twice. Removing shifts the later
    // entries, but the loop ends there.
    for (int at = 1; at <= servers.size(); ++at) {
        if (!isSameId(servers[at][1], account) || !isSameId(servers[at][2], server)) continue;
        servers.remove(at);
        break;
    }
    const Value region = sdkManager().getCurrentRegionId();
    servers.insert(1, Value::list({account.text(), server.text(), nickName.text(), region}));
    data.make("redPacketRecord").make(runtime().rid.text());
    save();
}

void ArchiveMod::set(Key name, const Value& value) {
    data.set(name, value);
    save();
}

void ArchiveMod::setForRole(Key name, const Value& value) {
    data.make(name).set(runtime().rid.text(), value);
    save();
}

Value ArchiveMod::getForRole(Key name, const Value& otherwise) const {
    const Value known = data[name][runtime().rid.text()];
    // Only none gives way to `otherwise`. A stored 0 comes back as it is.
    return known.isNone() ? otherwise : known;
}

void ArchiveMod::saveDeployIntroduceBox(const Value& value) { setForRole("deployIntroduceBox", value); }
Value ArchiveMod::getDeployIntroduceBox() const { return getForRole("deployIntroduceBox", 0); }
void ArchiveMod::saveCrossSiegeBuildCityLookStatus(const Value& value) { setForRole("tCrossSiegeBuildCity", value); }
Value ArchiveMod::getCrossSiegeBuildCityLookStatus() const { return getForRole("tCrossSiegeBuildCity", 0); }
// The 0 is a mark by its mere presence: before this call the getter gives none for the player,
// afterwards 0.
void ArchiveMod::saveRechargeRuleBoxState() { setForRole("rechargeRuleBoxState", 0); }
Value ArchiveMod::getRechargeRuleBoxState() const { return getForRole("rechargeRuleBoxState"); }
void ArchiveMod::saveTimeLimitBoxState() { setForRole("timeLimitBoxState", 0); }
Value ArchiveMod::getTimeLimitBoxState() const { return getForRole("timeLimitBoxState"); }

void ArchiveMod::saveLocalTcTableNameDict(const Value& versions) {
    // Versions that test false are not stored, so those kept before stay.
    if (versions) set("LocalTcTableNameDict", versions);
}

void ArchiveMod::saveLocalTbVersion(const Value& versions) {
    if (versions) set("LocalTbVersion", versions);
}
