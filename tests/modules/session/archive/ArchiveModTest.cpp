/*
 * Checks the archive, a JSON file in the documents folder, against damage, killed clients and
 * changes of server or role. Tests change it through archiveMod and mostly read the result from
 * the disk with stored, so a value that was never saved fails them. Entries are kept by user,
 * server or role, which the fixture sets through the SDK functions. registry::unload drops the
 * loaded modules, so that the next archiveMod() reads the files again.
 */
#include "modules/session/archive/ArchiveMod.h"

#include "ClientTest.h"
#include "engine/Timer.h"
#include "engine/files.h"
#include "enum/CHAT.h"
#include "modules/session/data/DataMod.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"

#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <random>
#include <thread>

namespace {
using PlayTime = ArchiveMod::PlayTime;

class ArchiveModTest : public ClientTest {
protected:
    ArchiveModTest() {
        sdkManager().getUserId = [] { return 501; };
        // The member is read at every call, so a test changes servers by setting it, without a new
        // SDK function.
        sdkManager().getServerId = [this] { return server; };
        sdkManager().getCurrentRegionId = [] { return 1010; };
    }
    // A file that is not there is parsed as an empty text.
    static Value stored() { return Value::parse(files::read(Folder::documents, "gLocalConfig.data").value_or("")); }

    int server = 1;
};
}

TEST_F(ArchiveModTest, TheFirstStartMakesTheFile) {
    archiveMod();
    EXPECT_TRUE(same(stored(), R"({"volume": 1, "playTime": {}, "servers": [], "redPacketRecord": {},
        "friendChatLookRecord": {}, "deployIntroduceBox": {}, "tCrossSiegeBuildCity": {}})"));
}

TEST_F(ArchiveModTest, AFileThatCannotBeReadIsKeptAside) {
    // The text breaks off within a key, so it cannot be parsed. The archive starts from its
    // defaults, volume 1, and keeps the old bytes under another name.
    files::write(Folder::documents, "gLocalConfig.data", R"({"volume": 0, "pl)");
    EXPECT_EQ(archiveMod().getLocalData()["volume"], 1);
    EXPECT_EQ(files::read(Folder::documents, "gLocalConfig.data.unreadable"), R"({"volume": 0, "pl)");
    EXPECT_EQ(std::exchange(reports, {}).size(), 1u);
}

TEST_F(ArchiveModTest, WhatADeviceDamagedAsItStoppedComesFromTheCopy) {
    archiveMod().getLocalData().set("volume", 0.5);
    archiveMod().save();
    registry::unload();
    // Zero bytes take the place of the content. The saved 0.5 can then come just from the second
    // file, and the damage is reported once.
    files::write(Folder::documents, "gLocalConfig.data", std::string(300, '\0'));
    EXPECT_EQ(archiveMod().getLocalData()["volume"], 0.5);
    EXPECT_EQ(std::exchange(reports, {}).size(), 1u);
    registry::unload();
    files::write(Folder::documents, "gLocalConfig.data", R"({"volume": 1})");
    // Both files can be read here, but they differ: the .safe file holds 0, and it wins over the 1
    // of the main file.
    files::write(Folder::documents, "gLocalConfig.data.safe", R"({"volume": 0})");
    EXPECT_EQ(archiveMod().getLocalData()["volume"], 0) << "it kept only an older file whole";
}

// A child process saves without a pause and is killed at odd moments, 200 times. After each kill
// the file must be whole and no older than the last save that the child had finished.
TEST_F(ArchiveModTest, AClientKilledWhileSavingKeepsItsLastFinishedSave) {
    using Counter = std::atomic<int>;
    // The counter has to lie in shared memory. In ordinary memory the child would count in its own
    // copy and the parent would wait forever.
    void* shared = mmap(nullptr, sizeof(Counter), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Counter& finished = *new (shared) Counter(0);
    // The long text makes each save take a while, so that a kill can strike in its midst, and its
    // length shows a file that was cut short.
    archiveMod().getLocalData().set("long", std::string(20000, 'x'));
    archiveMod().save();
    std::minstd_rand random(1);
    for (int kill = 1; kill <= 200; ++kill) {
        // Read before the fork, so that a save which the child finishes at once still counts as
        // progress.
        const int before = finished;
        const pid_t client = fork();
        if (client == 0) {
            alarm(10);    // should nobody kill it
            // The counter moves on after save has returned, so it never runs ahead of the disk. A
            // new child continues from the last count, which keeps the numbers rising over all
            // kills.
            for (int save = finished + 1;; finished = save++) {
                archiveMod().getLocalData().set("save", save);
                archiveMod().save();
            }
        }
        // Waits of up to 499 microseconds spread the kills over the steps of a save. At least one
        // finished save is awaited, so that each round has something new to lose.
        do { std::this_thread::sleep_for(std::chrono::microseconds(random() % 500)); } while (finished == before);
        ::kill(client, SIGKILL);
        // The child must be gone before the file is read, or it might still be writing.
        waitpid(client, nullptr, 0);
        const Value left = stored();
        ASSERT_EQ(left["long"].text().size(), 20000u) << "after kill " << kill;
        // The file may be ahead of the counter, as the kill can fall between the end of a save and
        // the counting. It may not be behind.
        ASSERT_GE(left["save"].integer(), finished) << "after kill " << kill;
    }
    munmap(shared, sizeof(Counter));
}

// Coming back to server 1 moves its entry to the front and adds no second one. A login without a
// role name leaves the name empty.
TEST_F(ArchiveModTest, TheServerPlayedLastStandsInFront) {
    const Value player = {{"TbRole", {{"NickName", "Ann"}}}};
    login(player);
    server = 2;
    login();
    EXPECT_TRUE(same(stored()["servers"], R"([["501", "2", "", 1010], ["501", "1", "Ann", 1010]])"));
    server = 1;
    login(player);
    EXPECT_TRUE(same(stored()["servers"], R"([["501", "1", "Ann", 1010], ["501", "2", "", 1010]])"));
}

TEST_F(ArchiveModTest, OnlyTimeInTheGameIsPlayTime) {
    login();
    setNow("2026-05-01 12:00:30");
    EXPECT_EQ(archiveMod().getPlayTime(), 30);
    runtime().recountPlayTime = true;
    // From 12:00:30 to here are 470 seconds. With recountPlayTime set they are dropped, but the
    // count goes on from this moment, so the next five seconds give 35.
    setNow("2026-05-01 12:08:20");
    EXPECT_EQ(archiveMod().getPlayTime(), 30);
    setNow("2026-05-01 12:08:25");
    EXPECT_EQ(archiveMod().getPlayTime(), 35);
    server = 2;
    EXPECT_EQ(archiveMod().getPlayTime(), 0) << "each server has its own";
    setNow("2026-05-01 18:00:00");
    EXPECT_EQ(archiveMod().getPlayTime(), 0) << "too long to be true";
}

TEST_F(ArchiveModTest, LeavingCountsUpToTheUptimeWhenLittleIsMissing) {
    login();
    // This is a handle on the archive's own data, not a copy: setting "play" through it changes
    // what the next save writes.
    const Value entry = archiveMod().getLocalData()["playTime"]["501"]["1"];
    struct Case {
        double uptime, play, expected;
    };
    // Play time is raised to the uptime if little is missing: 95.5 - 40 = 55.5 is filled in, 130 -
    // 30 = 100 is not. An uptime below the play time never lowers it.
    for (const auto& [uptime, play, expected] : {Case{20, 30, 30}, Case{95.5, 40, 95.5}, Case{130, 30, 30}}) {
        // Advances by the difference, so that the uptime is exactly that of the case.
        timer().advance(uptime * 1000 - timer().uptime());
        entry.set("play", play);
        eventManager().dispatchEvent("__applicationSuspend");
        EXPECT_EQ(stored()["playTime"]["501"]["1"]["play"], expected) << uptime;
    }
    logout();
    server = 2;
    entry.set("play", 100);
    eventManager().dispatchEvent("__applicationExit");
    EXPECT_EQ(entry["play"], 100) << "nobody plays any more";
    // The uptime is still 130, and 30 missing seconds are few enough to fill. They go to server 1,
    // although the SDK already names server 2.
    archiveMod().savePlayTime(PlayTime::flush, true);
    EXPECT_EQ(entry["play"], 130) << "the session that ended";
}

TEST_F(ArchiveModTest, RedPacketsAreForgottenOldestFirst) {
    sdkManager().getTill = [] { return Value(); };    // a real server, which outlives the program
    login();
    // The 51st record pushes out guid 1, the oldest, so 50 remain.
    for (int guid = 1; guid <= 51; ++guid) archiveMod().saveRedPacketRecord(guid, guid * 2);
    // An empty guid is ignored. Had it been stored, guid 2 would have been the next to go.
    archiveMod().saveRedPacketRecord({}, 1);
    EXPECT_TRUE(archiveMod().getRedPacketStatus(1).isNone());
    EXPECT_EQ(archiveMod().getRedPacketStatus(2), 4);
    EXPECT_EQ(stored()["redPacketRecord"]["7"].size(), 50);
    sdkManager().getTill = [] { return "this start"; };
    // The till is kept with the record, and a record whose till differs from the present one
    // counts as unknown.
    archiveMod().saveRedPacketRecord(52, 4);
    sdkManager().getTill = [] { return "the next start"; };
    EXPECT_TRUE(archiveMod().getRedPacketStatus(52).isNone()) << "the practice server has filled another one";
    // Records are kept by role, so role 8 sees none of those of role 7.
    role = 8;
    login();
    EXPECT_TRUE(archiveMod().getRedPacketStatus(2).isNone());
}

TEST_F(ArchiveModTest, FourChatChannelsKeepTheTimeOfTheLastLook) {
    login();
    for (const char* channel : {CHAT::ALLIANCE, CHAT::ALLIES, CHAT::WHOLE_AREA, CHAT::SUB_AREA}) {
        archiveMod().saveLocalTouchTime(channel, 5);
        EXPECT_EQ(archiveMod().getLocalTouchTime(channel), 5) << channel;
    }
    // Without a time the present server time is noted.
    archiveMod().saveLocalTouchTime(CHAT::ALLIES);
    EXPECT_EQ(archiveMod().getLocalTouchTime(CHAT::ALLIES), dataMod().getNowTime());
    // The world channel is not among the four: saving does nothing and reading gives 0.
    archiveMod().saveLocalTouchTime(CHAT::WORLD, 5);
    EXPECT_EQ(archiveMod().getLocalTouchTime(CHAT::WORLD), 0);
}

// The two logs treat a repeated action differently. A request error replaces the older entry
// whole, so "Url" is gone, but keeps its place; a costume entry is merged, so "Type" stays.
TEST_F(ArchiveModTest, ReportsAreKeptOncePerAction) {
    archiveMod().saveReqErrorInfo({{"ActionId", 10}, {"ErrorInfo", "old"}, {"Url", "a"}});
    archiveMod().saveReqErrorInfo({{"ActionId", "PushErrorReconnect"}});
    archiveMod().saveReqErrorInfo({{"ActionId", 10}, {"ErrorInfo", "new"}});
    // An error of action 19902 is not kept at all.
    archiveMod().saveReqErrorInfo({{"ActionId", 19902}});
    EXPECT_TRUE(same(
        stored()["reqErrorListData"], R"([{"ActionId": 10, "ErrorInfo": "new"}, {"ActionId": "PushErrorReconnect"}])"));
    EXPECT_EQ(stored()["reqErrorListData"].json()[0], '[') << "the publisher reads a list";
    archiveMod().saveCostumeInfo({{"ActionId", "16604"}, {"Type", "Map data is error"}});
    // The number 16604 and the text "16604" name the same entry. An entry without an ActionId has
    // no key and is dropped.
    archiveMod().saveCostumeInfo({{"ActionId", 16604}, {"CostumeLog", "{}"}});
    archiveMod().saveCostumeInfo({{"Type", "of no action"}});
    EXPECT_TRUE(same(stored()["costumeLogData"],
        R"({"16604": {"ActionId": 16604, "Type": "Map data is error", "CostumeLog": "{}"}})"));
    archiveMod().cleanReqErrorInfo();
    archiveMod().cleanCostumeInfo();
    EXPECT_FALSE(stored()["reqErrorListData"] || stored()["costumeLogData"]);
}
