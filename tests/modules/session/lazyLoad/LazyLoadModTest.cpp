/*
 * Runs the lazy loader against a local web server and the documents folder of the test. A start
 * fetches the list of files with their sizes and digests, unless a valid one for this version is
 * on the device; a file is fetched once somebody wants it, or as part of a folder. The server
 * answers only while settle serves it, so a test can act between a request and its answer. The
 * status values are live handles, which change as the downloads go on, and `asked` records each
 * path that was requested.
 */
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "engine/LocalServer.h"
#include "engine/Timer.h"
#include "engine/files.h"
#include "enum/LAZY_LOAD_DIR_STATUS.h"
#include "enum/LAZY_LOAD_FILE_STATUS.h"
#include "modules/session/lazyLoad/SpineMod.h"
#include "modules/session/lazyLoad/sealed.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "updater/LoaderMod.h"

#include <random>

namespace {
// A server with files on demand, each of which says its own path.
class LazyLoadModTest : public ClientTest {
protected:
    // Switch and address must be set before start, which asks for the list. Folder a holds three
    // files and b one, each listed with 10 kilobytes and the digest of its own path, since the
    // path is what the server will send.
    LazyLoadModTest() {
        cfgManager()["updater"].merge({{"cys", "0123456789abcdef"}, {"cvs", "fedcba9876543210"}, {"digestKey", "k"}});
        switches().LAZY_LOAD = true;
        switches().UPDATER.URL = web.address() + "/";
        for (const char* path : {"assets/a/1.mp3", "assets/a/2.mp3", "assets/a/3.mp3", "assets/b/4.png"})
            serverFiles.set(path, {{"size", 10}, {"info", keyedDigest(path)}});
    }

    // Starts anew and waits until nothing travels any more.
    void start() {
        lazyLoadMod().init();
        settle();
    }
    // Client and server share this thread, so both have to be driven until no request is open. A
    // request that never ends fails here.
    void settle() {
        EXPECT_TRUE(passFramesUntil([&] {
            web.serve();
            return http().isIdle();
        }));
    }

    static Value statusOf(const std::string& path) { return lazyLoadMod().getLazyLaodFileInfo(path)["status"]; }
    static Value folderStatus(const std::string& name) { return lazyLoadMod().getDirDownloadInfo(name)["status"]; }

    // Read when the list is requested, so a change counts from the next start that asks for it.
    Value serverFiles = Value::table();
    std::vector<std::string> asked;
    int damaged = 0;     // answers to come that are not the right file
    std::string rest;    // of what each file says
    std::function<std::string(std::string)> onTheWay = [](std::string list) { return list; };
    // Stands last among the members because its handler uses the others: they exist before the
    // server does and are destroyed after it.
    LocalWeb web{[this](const std::string& head, const std::string&) {
        // Skips the five characters of "GET /" and ends before " HTTP".
        const std::string path = head.substr(5, head.find(" HTTP") - 5);
        asked.push_back(path);
        if (path.find("lazyFileHash.json") != path.npos)
            return LocalWeb::page(
                onTheWay(Value({{"VERSION", switches().UPDATER.VERSION}, {"FILE_LIST", serverFiles}}).json()));
        // A right answer is the path without "lazyRes/3.8/", followed by rest. Any version text of
        // three characters, such as 3.9, is cut off just as well.
        return LocalWeb::page(damaged-- > 0 ? "damaged" : path.substr(std::string("lazyRes/3.8/").size()) + rest);
    }};
};
constexpr const char* song = "assets/a/1.mp3";
}

TEST_F(LazyLoadModTest, AFileIsFetchedOnceItIsWanted) {
    // The address of the list ends in the date and a slot of five minutes: 23:58 is minute 1438,
    // which lies in slot 288, the last of the day. The time is built as local time, so the time
    // zone of the machine does not matter.
    process<DeviceClock>().seconds = [] {
        std::tm local{};
        local.tm_year = 124;
        local.tm_mon = 4;
        local.tm_mday = 7;
        local.tm_hour = 23;
        local.tm_min = 58;
        local.tm_isdst = -1;
        return std::mktime(&local);
    };
    start();
    EXPECT_EQ(asked, std::vector<std::string>{"lazyRes/3.8/lazyFileHash.json?20240507288"});
    // A file that the list does not name gives an empty value, not a status.
    EXPECT_EQ(lazyLoadMod().getLazyLaodFileInfo("assets/of_the_package.png"), Value());
    EXPECT_EQ(statusOf(song), LAZY_LOAD_FILE_STATUS::NO_FILE);
    settle();
    EXPECT_EQ(asked.size(), 1u) << "nobody wants it yet";

    // The first two answers fail the digest and the third is right, so the file arrives with an
    // errorCount of 2 and no further call.
    damaged = 2;
    const Value info = lazyLoadMod().getLazyLaodFileInfo(song, true);
    EXPECT_EQ(info["status"], LAZY_LOAD_FILE_STATUS::DOWNLOADING);
    settle();
    EXPECT_TRUE(same(info, R"({"status":3,"progress":100,"errorCount":2})"));
    EXPECT_EQ(files::read(Folder::documents, song), song);
    EXPECT_EQ(loaderMod().musicLoader(song), song);

    asked.clear();
    // The list and the finished file are both on the device, so a second start of the same version
    // requests nothing.
    start();
    EXPECT_EQ(statusOf(song), LAZY_LOAD_FILE_STATUS::COMPLETE) << "known from the last run";
    EXPECT_TRUE(asked.empty());
}

TEST_F(LazyLoadModTest, ThePlayerFetchesWhatIsMissing) {
    const std::string odd = "assets/music/bgm/a #1.mp3";
    // The server answers with the encoded path that was requested, so the digest is made from that
    // form. The file itself is stored under its plain name with the blank and the #.
    serverFiles.set(odd, {{"size", 1536}, {"info", keyedDigest("assets/music/bgm/a%20%231.mp3")}});
    start();
    login();
    EXPECT_TRUE(lazyLoadMod().checkShowLazyLoginBox());
    sceneManager().goTo("scene.download.downloadScene");
    passTime(300);
    picture("downloads");
    // The four files in assets/a and assets/b are missing as well, but the scene counts just the
    // music file.
    EXPECT_TRUE(isShown("0 of 1 files"));
    tapText("Download All");
    settle();
    passTime(1100);
    EXPECT_EQ(asked.back(), "lazyRes/3.8/assets/music/bgm/a%20%231.mp3");
    EXPECT_TRUE(files::exists(Folder::documents, odd));
    EXPECT_TRUE(isShown("Everything is here."));
    EXPECT_FALSE(lazyLoadMod().checkShowLazyLoginBox());
}

// One request for the list and six for the file make seven. Then the status goes back to 1 with
// errorCount 0, so the file can be wanted again later.
TEST_F(LazyLoadModTest, AfterSixDamagedAnswersAFileIsGivenUp) {
    start();
    damaged = 6;
    const Value info = lazyLoadMod().getLazyLaodFileInfo(song, true);
    settle();
    EXPECT_TRUE(same(info, R"({"status":1,"progress":0,"errorCount":0})"));
    EXPECT_EQ(asked.size(), 7u);
    EXPECT_EQ(files::list(Folder::documents, "assets/a").size(), 0u) << "nothing unverified is left";
}

TEST_F(LazyLoadModTest, NoFileOutgrowsItsListedSize) {
    // The path has 14 characters, so each answer is 4110 bytes long. A listed 4 lets it pass,
    // slightly above 4096, while a listed 2 stops it although the digest is right.
    rest = std::string(4096, '.');
    const std::pair<std::string, int> listed[]{{"assets/a/1.mp3", 4}, {"assets/a/2.mp3", 2}};
    for (const auto& [file, kilobytes] : listed)
        serverFiles.set(file, {{"size", kilobytes}, {"info", keyedDigest(file + rest)}});
    start();
    for (const auto& [file, kilobytes] : listed) {
        lazyLoadMod().getLazyLaodFileInfo(file, true);
        settle();
        EXPECT_EQ(files::exists(Folder::documents, file), kilobytes == 4) << file;
    }
}

// Follows one folder to its end and checks that a file which is already travelling is not fetched
// twice. Of the 7 events, 3 are status changes, 3 are finished files and 1 is the finished folder,
// so none reports a failure.
TEST_F(LazyLoadModTest, AFolderIsFetchedFileByFile) {
    start();
    Heard heard{"lazy_load_dir_status_change", "lazy_load_download_file_success", "lazy_load_dir_success",
        "lazy_load_dir_faild", "lazy_load_not_enough_space"};
    const Value folder = lazyLoadMod().getDirDownloadInfo("assets/a");
    // Nothing has come yet, so four files of 10 kilobytes remain.
    EXPECT_EQ(lazyLoadMod().getDirListTotalRemainSize(Value::list({"assets/a", "assets/b"})), 40);
    lazyLoadMod().getLazyLaodFileInfo(song, true);    // already under way when its turn comes
    lazyLoadMod().downloadAllFileInDir("assets/a");
    // One folder under way makes the whole list count as downloading, whatever the order and
    // although b waits.
    EXPECT_EQ(
        lazyLoadMod().getDirListStauts(Value::list({"assets/b", "assets/a"})), LAZY_LOAD_DIR_LIST_STATUS::DOWNLOADING);
    settle();
    EXPECT_TRUE(same(folder, R"({"totalNum":3,"completeNum":3,"totalSize":30.0,"completeSize":30.0,"status":4})"));
    const std::vector<std::string> events = heard.take();
    EXPECT_EQ(std::ranges::count(events, "lazy_load_dir_status_change"), 3);
    EXPECT_EQ(std::ranges::count(events, "lazy_load_download_file_success"), 3);
    EXPECT_EQ(std::ranges::count(events, "lazy_load_dir_success"), 1);
    EXPECT_EQ(events.size(), 7u);

    // Without enough space no file is requested. The folder changes its status, is reported and
    // joins the failed ones.
    sdkManager().isStorageEnough = [](std::int64_t) { return false; };
    lazyLoadMod().downloadAllFileInDir("assets/b");
    EXPECT_EQ(heard.take(), (std::vector<std::string>{"lazy_load_dir_status_change", "lazy_load_not_enough_space"}));
    EXPECT_TRUE(same(lazyLoadMod().getFaildDirPathList(), R"(["assets/b"])"));
}

// A stop does not break off the file that is travelling: it is still completed, and just then the
// folder reports its end.
TEST_F(LazyLoadModTest, AStoppedFolderEndsWithTheFileUnderWay) {
    start();
    Heard heard{"lazy_load_dir_status_change", "lazy_load_dir_faild"};
    lazyLoadMod().downloadAllFileInDir("assets/a");
    lazyLoadMod().stopDownloadDir("assets/a");
    settle();
    EXPECT_EQ(heard.take(), (std::vector<std::string>{
                                "lazy_load_dir_status_change", "lazy_load_dir_status_change", "lazy_load_dir_faild"}));
    EXPECT_EQ(folderStatus("assets/a"), LAZY_LOAD_DIR_STATUS::WAITING);
    // A folder stopped by the player is not among the failed ones. stopAllDirAndAddInFaildList
    // puts it there, although it has already stopped.
    EXPECT_EQ(lazyLoadMod().getFaildDirPathList().size(), 0);
    EXPECT_EQ(statusOf(song), LAZY_LOAD_FILE_STATUS::COMPLETE);
    lazyLoadMod().stopAllDirAndAddInFaildList();
    EXPECT_TRUE(same(lazyLoadMod().getFaildDirPathList(), R"(["assets/a"])"));
}

TEST_F(LazyLoadModTest, AFolderGoesOnWhereItWasStoppedAndCountsWhatCameSingly) {
    start();
    // Forgets the request for the list, so that only files are counted.
    asked.clear();
    lazyLoadMod().downloadAllFileInDir("assets/a");
    lazyLoadMod().stopDownloadDir("assets/a");
    // Started again before the first file has arrived. That file must be taken over, not requested
    // a second time.
    lazyLoadMod().downloadAllFileInDir("assets/a");
    settle();
    EXPECT_EQ(folderStatus("assets/a"), LAZY_LOAD_DIR_STATUS::COMPLETE);
    EXPECT_EQ(asked.size(), 3u) << "each file once";
    EXPECT_EQ(folderStatus("assets/b"), LAZY_LOAD_DIR_STATUS::WAITING);
    // The only missing file of b comes by a single request, and the folder must notice that it is
    // complete.
    lazyLoadMod().getLazyLaodFileInfo("assets/b/4.png", true);
    settle();
    EXPECT_EQ(folderStatus("assets/b"), LAZY_LOAD_DIR_STATUS::COMPLETE);
}

// A download is written under the name with .part first. A start removes such remains but leaves a
// file that has its final name.
TEST_F(LazyLoadModTest, WhatTheEndOfTheProgramHasCutOffGoesAtTheNextStart) {
    files::write(Folder::documents, "assets/a/1.mp3.part", "ha");
    files::write(Folder::documents, "assets/a/2.mp3", "whole");
    start();
    EXPECT_FALSE(files::exists(Folder::documents, "assets/a/1.mp3.part"));
    EXPECT_TRUE(files::exists(Folder::documents, "assets/a/2.mp3"));
}

TEST_F(LazyLoadModTest, AnUpdateKeepsWhatIsStillRight) {
    start();
    lazyLoadMod().downloadAllFileInDir("assets/a");
    settle();
    // The stored list belongs to 3.8, so the next start asks for a new one. Files are then judged
    // by their digests: the first still matches and stays, the second does not and counts as
    // missing.
    switches().UPDATER.VERSION = "3.9";
    serverFiles["assets/a/2.mp3"].set("info", keyedDigest("a newer one"));
    start();
    EXPECT_EQ(statusOf("assets/a/1.mp3"), LAZY_LOAD_FILE_STATUS::COMPLETE);
    EXPECT_EQ(statusOf("assets/a/2.mp3"), LAZY_LOAD_FILE_STATUS::NO_FILE);
}

TEST_F(LazyLoadModTest, AChangedListOnTheDeviceIsNotBelieved) {
    start();
    // The list is kept in two files, and a change in either must make the client ask the server
    // again.
    for (const char* name : {"lazy/shld", "lazy/shlh"}) {
        asked.clear();
        start();
        EXPECT_TRUE(asked.empty());
        std::string content = files::read(Folder::documents, name).value();
        // A single flipped bit is enough. The start before it shows that the unchanged files were
        // accepted.
        content[5] ^= 1;
        files::write(Folder::documents, name, content);
        start();
        EXPECT_EQ(asked.size(), 1u) << name;
    }
}

// The server's list names files; nothing that it says may reach what the client keeps.
TEST_F(LazyLoadModTest, NoListLeadsOutOfTheDownloads) {
    // The fixed seed gives the same names in each run, so a failure can be repeated.
    std::mt19937 random(1);
    const char* parts[] = {
        "..", ".", "", "/", "\\", "C:", "lazy", "stb", "scfg", "gLocalConfig.data", "assets", "a.png"};
    serverFiles.clear();
    // The last name contains a zero byte. Its length of 7 is given, as the string would otherwise
    // end after "stb".
    std::vector<std::string> names{"/etc/passwd", "../up", "preLocalConfig.data", "tpsFileDocument", "a/../../up",
        "gLocalConfig.data.new/x", "account.key", "lazy/fld", "a\\..\\b", std::string("stb\0x/a", 7)};
    // Each name joins one to four parts, so the 300 names mix parent folders, empty parts and the
    // client's own file names.
    for (int i = 0; i < 300; ++i) {
        std::string name;
        for (int count = int(random() % 4); count >= 0; --count)
            name += std::string(parts[random() % 12]) + (count ? "/" : "");
        names.push_back(name);
    }
    for (const std::string& name : names) serverFiles.set(name, {{"size", 1}, {"info", "x"}});
    start();
    for (const std::string& name : names) {
        // A refused name is unknown to the module and gives an empty value. Those that were taken
        // must be in their simplest form and begin with one of the two harmless parts.
        if (!lazyLoadMod().getLazyLaodFileInfo(name)) continue;
        const std::filesystem::path path(name);
        EXPECT_EQ(path.lexically_normal(), path);
        EXPECT_TRUE(*path.begin() == "assets" || *path.begin() == "a.png") << name;
    }
}

TEST_F(LazyLoadModTest, ADamagedListIsSurvived) {
    std::mt19937 random(1);
    // Changes one to three characters of the list. The new ones are common in JSON, so that many
    // damaged lists can still be parsed and reach the checks behind the parser.
    onTheWay = [&](std::string list) {
        const std::string_view likely = R"(0123456789-e.{}[]":,/ntf)";
        for (int change = int(random() % 3); change >= 0; --change)
            list[random() % list.size()] = likely[random() % likely.size()];
        return list;
    };
    for (int round = 0; round < 300; ++round) {
        // Without this the stored list of an earlier round would be used, and the damaged one
        // never requested.
        std::filesystem::remove_all(documents / "lazy");
        start();
        const Value folder = lazyLoadMod().getDirDownloadInfo("assets/a");
        ASSERT_LE(folder["completeNum"].integer(), folder["totalNum"].integer());
        // No round fetches a file, so a complete one would be an invention of the damaged list.
        ASSERT_NE(statusOf(song), LAZY_LOAD_FILE_STATUS::COMPLETE);
    }
}

// The box needs a missing music file and a day on which it was not yet shown. The saved flag holds
// until midnight of the server clock.
TEST_F(LazyLoadModTest, TheBoxAtTheLoginIsDueOnceADay) {
    EXPECT_FALSE(lazyLoadMod().checkShowLazyLoginBox()) << "no list, nothing is missing";
    serverFiles.set("assets/music/bgm/login.mp3", {{"size", 1}, {"info", "x"}});
    start();
    login(Value::table(), "2026-05-01 12:00:00");
    EXPECT_TRUE(lazyLoadMod().checkShowLazyLoginBox());
    lazyLoadMod().saveTodayLoginBoxShowFlag();
    EXPECT_FALSE(lazyLoadMod().checkShowLazyLoginBox());
    setNow("2026-05-02 00:00:00");
    EXPECT_TRUE(lazyLoadMod().checkShowLazyLoginBox());
    // With lazy loading off everything counts as complete, even files that never came, so nobody
    // waits for them.
    switches().LAZY_LOAD = false;
    EXPECT_FALSE(lazyLoadMod().checkShowLazyLoginBox());
    EXPECT_EQ(statusOf(song), LAZY_LOAD_FILE_STATUS::COMPLETE);
    EXPECT_EQ(folderStatus("assets/a"), LAZY_LOAD_DIR_STATUS::COMPLETE);
}

TEST_F(LazyLoadModTest, AnAnimationIsCompleteWithAllItsPictures) {
    files::setRoot(Folder::resources, documents);
    // The atlas names its pictures on lines of their own, here with both kinds of line ends.
    // "size" and "head" are not pictures and must be skipped.
    files::write(Folder::documents, "assets/spine/hero.atlas", "\nhero.png\r\nsize: 8,8\nhead\nhero2.png");
    EXPECT_EQ(spineMod().getImgListWithAtlas("hero"),
        (std::vector<std::string>{"assets/spine_img/hero.png", "assets/spine_img/hero2.png"}));
    // Neither picture is in a list yet, so both count as part of the package. Once hero2.png is
    // listed but not fetched, the animation is incomplete, although hero.png is still fine.
    EXPECT_TRUE(spineMod().checkLazyImgFullWithAtlas("hero"));
    serverFiles.set("assets/spine_img/hero2.png", {{"size", 1}, {"info", "x"}});
    start();
    EXPECT_FALSE(spineMod().checkLazyImgFullWithAtlas("hero"));
}

// Sizes are in kilobytes and are rounded up to two decimals: 1025 / 1024 is 1.00098 and becomes
// 1.01MB. Below 1024 the number stays as it is, and no size gives an empty text.
TEST_F(LazyLoadModTest, SizesAreShortAndNeverTooSmall) {
    const std::pair<Value, const char*> cases[] = {
        {{}, ""}, {1023, "1023KB"}, {1024, "1MB"}, {1025, "1.01MB"}, {1536, "1.5MB"}};
    for (const auto& [size, text] : cases) EXPECT_EQ(LazyLoadMod::getFileSizeStr(size), text);
}
