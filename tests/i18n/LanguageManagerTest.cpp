/*
 * Checks which file or table the client takes when a language has its own copies beside the base
 * ones. The fixture writes a small resource tree, has a tool list the language's files, then
 * unloads the modules and starts the language manager with the wanted switches. From there the
 * tests ask the ordinary modules for pictures, tables, animations and sounds, which must already
 * give the language's version. Most run twice, as loose files and as a release, since a release
 * relies on the list made beforehand.
 */
#include "i18n/LanguageManager.h"

#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "debug/HotSwitchLang.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "ui/widgets/Spine.h"
#include "updater/LoaderMod.h"

#include <cstdlib>

namespace {
// Below this folder a copy has the same path as its base file, so own + path names the translated
// one.
const std::string own = "i18n/delete/es-es/";

// Its resources are those that a test writes.
class LanguageManagerTest : public ClientTest {
protected:
    // The resources root is moved into the documents folder, where write() puts its files; what a
    // test writes is therefore what the client reads as a resource.
    LanguageManagerTest() {
        files::setRoot(Folder::resources, documents / "resources");
        write("skin/skin.json", R"({"pictures": {}})");
        write("i18n/i18nUiConfig/default/LOGIN.json", "{}");
        for (const char* readAtLogin :
            {"enum", "envset", "redDots", "versionUnlock", "services", "sounds", "contents/LOGIN"})
            write(std::string("configs/") + readAtLogin + ".json", "{}");
    }

    // The blank default is enough for pictures and sounds, of which only the path is compared.
    void write(const std::string& path, const std::string& content = " ") {
        files::write(Folder::documents, "resources/" + path, content);
    }

    // As the build does, for a release.
    void listFiles() const {
        // The path of the tool is relative, so the tests must run from the folder that holds
        // tools/. Call this after the writes, as later files are not listed. A failure here ends
        // only this method, not the test that called it.
        ASSERT_EQ(std::system(("tools/language-paths " + (documents / "resources").string()).c_str()), 0);
    }

    // Unloading drops the modules, so those used next are built with the new switches. It is apart
    // from start() so that a test can put its own hooks in place before the language manager
    // begins.
    static void choose(const std::string& language, bool isRelease) {
        registry::unload();
        switches().LANGUAGE = language;
        switches().BUILDVER = isRelease;
    }
    static void start(const std::string& language, bool isRelease) {
        choose(language, isRelease);
        languageManager();
    }

    static std::string text(const char* table) { return cfgManager().contents(table)["Of"].text(); }
};
}

TEST_F(LanguageManagerTest, EachPictureIsTheNewestOrTheLanguagesOrTheBaseOne) {
    // The entries are relative to the sheet's folder: the second one leads from
    // assets/delete/court to assets/unpack/court/crown.png.
    write("assets/delete/court/aa-court.tps",
        "<data><struct><array><filename>./</filename><filename>../../unpack/court/crown.png</filename></array></struct>"
        "</data>");
    for (const char* path : {"assets/unpack/login/title.png", "assets/unpack/login/ground.png", "assets/new.png"})
        write(path);
    for (const char* path : {"assets/unpack/login/title.png", "assets/new.png", "assets/unpack/button/btn_empty.png",
             "assets/delete/court/seal.png", "assets/delete/court/robe.png", "assets/unpack/court/crown.png",
             "assets/luapack/dance.json", "assets/pack/dance.png"})
        write(own + path);
    // The title is left from an older version.
    for (const char* downloaded : {"assets/new.png", "assets/pack/court/robe.png", "assets/unpack/login/title.png"})
        files::write(Folder::documents, downloaded, " ");
    listFiles();
    // A download wins if the loader lists it, as with robe and new.png. The title was downloaded
    // too but is not listed, so the language's copy wins. The base comes last, as for ground.png.
    // A pack's name need not be its folder's: button2 is found in button. A seal in court does not
    // serve garden.
    const struct {
        PictureName name;
        std::string path;
        Folder folder = Folder::resources;
    } cases[] = {
        {"assets/unpack/login/title.png", own + "assets/unpack/login/title.png"},
        {"assets/unpack/login/ground.png", "assets/unpack/login/ground.png"},
        {"assets/new.png", "assets/new.png", Folder::documents},
        {{"button2", "btn_empty"}, own + "assets/unpack/button/btn_empty.png"},
        {{"court", "seal"}, own + "assets/delete/court/seal.png"},
        {{"court", "crown"}, own + "assets/unpack/court/crown.png"},
        {{"court", "robe"}, "assets/pack/court/robe.png", Folder::documents},
        {{"court", "throne"}, ""},
        {{"garden", "seal"}, ""},
    };
    for (const bool isRelease : {false, true}) {
        start("es-es", isRelease);
        loaderMod().setLazyLoadFiles({{"assets/pack/court/robe.png", "its digest"}, {"assets/new.png", "its digest"}});
        for (const auto& [name, path, folder] : cases) {
            // A picture found nowhere becomes an empty path among the resources, which is what the
            // last two cases expect.
            const auto found = pictures().fileOf(name).value_or(FoundFile{Folder::resources, ""});
            EXPECT_EQ(found.path, path) << name.pack << " " << name.file << isRelease;
            EXPECT_EQ(found.folder, folder) << path;
        }
        // Only a release takes the language's copy of a whole packed sheet; loose files keep the
        // base paths for both its table and its picture.
        const SheetFiles sheet = pictures().sheetOf("dance");
        EXPECT_EQ(sheet.table.path, (isRelease ? own : "") + "assets/luapack/dance.json");
        EXPECT_EQ(sheet.picture.path, (isRelease ? own : "") + "assets/pack/dance.png");
    }
    start("en", true);
    EXPECT_EQ(pictures().fileOf("assets/unpack/login/title.png")->path, "assets/unpack/login/title.png");
}

TEST_F(LanguageManagerTest, ATableOfTheLanguageStandsForTheWholeBaseTable) {
    for (const char* table : {"contents/TIPS", "contents/ROLE", "contents/NEW", "season", "settings/TcMemorial",
             "settings/TcItem", "settings/TcNew"})
        write(std::string("configs/") + table + ".json", R"({"Of": "base", "More": 1})");
    for (const char* table : {"contents/TIPS", "contents/NEW", "season", "settings/TcMemorial", "settings/TcNew"})
        write(own + "configs/" + table + ".json", R"({"Of": "own"})");
    write("configs-i18n/es-es/TcItem.json", R"({"Of": "set"})");
    listFiles();
    // These extra values are laid over the season table, and so Edition appears below although no
    // file has it.
    switches().i18n = {{"MINISTER_CONCUBINE_PLOT", {{"season", {{"Edition", 1}}}}}};
    for (const bool isRelease : {false, true}) {
        start("es-es", isRelease);
        // An update that brings a base table makes the translation that came with the client
        // outdated, so NEW and TcNew are read from the base.
        loaderMod().setPatchFiles({{"script", {{"configs.contents.NEW", true}, {"configs.settings.TcNew", true}}}});
        // Contents keep the base's More beside the translated text, while season loses it, because
        // there the language's table replaces the whole one.
        EXPECT_TRUE(same(cfgManager().contents("TIPS"), R"({"Of": "own", "More": 1})"));
        EXPECT_EQ(text("ROLE") + text("NEW"), "basebase") << "not translated; replaced by an update";
        EXPECT_TRUE(same(cfgManager()["season"], R"({"Of": "own", "Edition": 1})"));
        const auto settings = [](const char* table) { return dataMod().getTcData(table)["Of"].text(); };
        EXPECT_EQ(settings("TcMemorial"), "own");
        // The set in configs-i18n counts for loose files only. A release reads the base, as the
        // language folder itself has no TcItem.
        EXPECT_EQ(settings("TcItem"), isRelease ? "base" : "set");
        EXPECT_EQ(settings("TcNew"), "base");
    }
}

TEST_F(LanguageManagerTest, ATranslationTakesTheRestFromTheBase) {
    // The merge goes down into nested tables: Box keeps A from the base although the translation
    // has a Box too.
    write("configs/contents/TIPS.json", R"({"Of": "base", "More": "base", "Box": {"A": "base", "B": "base"}})");
    write(own + "configs/contents/TIPS.json", R"({"Of": "own", "Box": {"B": "own"}})");
    start("es-es", false);
    EXPECT_TRUE(
        same(cfgManager().contents("TIPS"), R"({"Of": "own", "More": "base", "Box": {"A": "base", "B": "own"}})"));
}

TEST_F(LanguageManagerTest, WhatIsTranslatedOnceServesAllTablesUnlessItMeansSeveralThings) {
    // The presence of this file makes translations serve other tables. Without it, as in the test
    // of whole tables above, ROLE stays "base" although TIPS translates the same word.
    write(own + "configs/phrases.json", "{}");
    write("configs/contents/TIPS.json", R"({"A": "Change", "B": "Open", "C": "Open", "D": "10%"})");
    write(own + "configs/contents/TIPS.json", R"({"A": "Cambiar", "B": "Abrir", "C": "Abierto", "D": "10 %"})");
    // ROLE has no translation of its own. "Change" is taken over from TIPS, even inside a list.
    // "Open" stays, since TIPS has both Abrir and Abierto for it, and so do "10%" and the unknown
    // "Else".
    write("configs/contents/ROLE.json", R"({"Box": ["Change", "Open", "10%", "Else"]})");
    for (const bool isRelease : {false, true}) {
        listFiles();
        start("es-es", isRelease);
        EXPECT_TRUE(same(cfgManager().contents("ROLE"), R"({"Box": ["Cambiar", "Open", "10%", "Else"]})"));
    }
}

TEST_F(LanguageManagerTest, AWomansRoleReadsHerTables) {
    // Her table is read if it is named here and also exists in configs0. LOST is named but has no
    // file there, and ROLE has a file but is not named, so both stay his: "her her his his her ".
    write(own + "configs/replaceTableList.json",
        R"({"story": true, "contents": {"TIPS": true, "LOST": true}, "settings": {"TcStory": true}})");
    for (const char* table : {"story", "contents/TIPS", "contents/LOST", "contents/ROLE", "settings/TcStory"}) {
        write(own + "configs/" + table + ".json", R"({"Of": "his "})");
        if (table != std::string("contents/LOST")) write(own + "configs0/" + table + ".json", R"({"Of": "her "})");
    }
    listFiles();
    const auto read = [] {
        return cfgManager()["story"]["Of"].text() + text("TIPS") + text("LOST") + text("ROLE") +
               dataMod().getTcData("TcStory")["Of"].text();
    };
    for (const bool isRelease : {false, true})
        for (const bool isDouble : {true, false}) {
            switches().i18n = {{"IS_DOUBLE_TXT", isDouble}};
            start("es-es", isRelease);
            // The sex is known only from the login. The second login comes without a restart, so
            // tables already read as hers have to change back.
            login({{"TbRole", {{"Sex", 0}}}});
            EXPECT_EQ(read(), isDouble ? "her her his his her " : "his his his his his ");
            login({{"TbRole", {{"Sex", 1}}}});
            EXPECT_EQ(read(), "his his his his his ");
        }
}

TEST_F(LanguageManagerTest, AnimationsAndSoundsHaveFilesOfTheirOwn) {
    for (const char* path : {"assets/spine/king.atlas", "assets/spine/queen.atlas", "assets/spine/queen.json",
             "assets/music/hail.mp3", "assets/music/new.mp3"})
        write(own + path);
    listFiles();
    for (const bool isRelease : {false, true}) {
        choose("es-es", isRelease);
        SpineFiles shown;
        Value played;
        // Both hooks go in before the language manager starts, as it wraps what it finds. They
        // record the arguments that reach them from it.
        spine().create = [&](SpineFiles names) { return shown = names, SpineResult{nullptr, 0}; };
        musicMod().getMusicHandle = [&](const Value&, const Value&, const Value& row) {
            return played = row, Sound::Handle();
        };
        languageManager();
        loaderMod().setLazyLoadFiles({{"assets/music/new.mp3", "its digest"}});
        // The atlas and the skeleton data are looked up separately: king has only an atlas of its
        // own, so the prefix for its json stays empty.
        spine().create({.jsonName = "king", .atlasFile = "king"});
        EXPECT_EQ(shown.preFilePath + "|" + shown.preJsonFilePath, own + "|");
        spine().create({.jsonName = "queen", .atlasFile = "queen"});
        EXPECT_EQ(shown.preFilePath + "|" + shown.preJsonFilePath, own + "|" + own);
        // The second value is the folder expected before the path. The sound new.mp3 has a copy in
        // the language, but the download listed above is newer, so its path stays the base one.
        for (const auto& [data, file] : std::map<std::string, std::string>{
                 {"assets/music/hail.mp3", own}, {"assets/music/new.mp3", ""}, {"assets/music/other.mp3", ""}}) {
            const Value row = {{"data", data}, {"channel", 3}};
            musicMod().getMusicHandle("scene", 1, row);
            EXPECT_TRUE(played.sameContent({{"data", file + data}, {"channel", 3}})) << played.json();
            // The language manager must hand on a changed copy of the row; the caller's row would
            // otherwise gain the prefix again with each playing.
            EXPECT_EQ(row["data"], data) << "the catalogue stays";
        }
    }
}

TEST_F(LanguageManagerTest, ADevelopersPickChangesTheTablesOfLooseFiles) {
    write("configs/contents/TIPS.json", R"({"Of": "base"})");
    write(own + "configs/contents/TIPS.json", R"({"Of": "es"})");
    write("i18n/delete/pt-pt/configs/contents/TIPS.json", R"({"Of": "pt"})");
    listFiles();
    switches().DEBUG_CFG.USE_GAME_CONTENT_SWITCH = true;
    for (const bool isRelease : {false, true}) {
        start("es-es", isRelease);
        std::string read = text("TIPS");
        // For loose files pt-pt has its table, and th-la has none and falls to the base. The last
        // two are no language codes, so the client's own language returns. A release ignores every
        // pick.
        for (const char* picked : {"pt-pt", "th-la", "../pt-pt", ""}) {
            hotSwitchLang().setHotLanguage(picked);
            read += " " + text("TIPS");
        }
        EXPECT_EQ(read, isRelease ? "es es es es es" : "es pt base es es");
    }
}

TEST_F(LanguageManagerTest, TheLanguageMayBecomeKnownAfterTheFirstScreen) {
    write("configs/contents/TIPS.json", R"({"Of": "base"})");
    write(own + "configs/contents/TIPS.json", R"({"Of": "es"})");
    write("configs/contents/ROLE.json", R"({"Of": "base"})");
    write(own + "configs/phrases.json", "{}");
    write(own + "assets/title.png");
    start("en", false);
    EXPECT_EQ(text("TIPS") + text("ROLE"), "basebase");
    // There is no restart here: tables already read in the base language must be read anew. ROLE
    // becomes "es" through the phrase that TIPS translates.
    switches().LANGUAGE = "es-es";
    EXPECT_EQ(text("TIPS") + text("ROLE"), "eses");
    EXPECT_EQ(pictures().fileOf("assets/title.png")->path, own + "assets/title.png");
}

TEST_F(LanguageManagerTest, WhatIsMissingOrBrokenIsToldOnceAndStopsNothingElse) {
    for (const char* table : {"TIPS", "ROLE"})
        write(std::string("configs/contents/") + table + ".json", R"({"Of": "base"})");
    write(own + "configs/contents/TIPS.json", "{");
    listFiles();
    // Each of these would lead out of the language's folder or to none, so it is refused with one
    // report and the base is read. Emptying the reports each round shows that it is told once per
    // start.
    for (const char* language : {"../es-es", "", "es-es/../es-es"}) {
        start(language, true);
        EXPECT_EQ(text("TIPS"), "base") << language;
        EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>{"no language code: " + std::string(language)});
    }
    start("de-de", true);
    EXPECT_EQ(text("TIPS") + text("ROLE"), "basebase");
    // A proper code without a folder is no error; it leaves a note instead of a report.
    EXPECT_EQ(std::exchange(notes, {}), std::vector<std::string>{"no translation in i18n/delete/de-de/"});
    start("es-es", true);
    // The broken table is asked for twice but reported once. ROLE is read as usual beside it.
    for (int i = 0; i < 2; i++) EXPECT_EQ(text("TIPS") + text("ROLE"), "basebase");
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_TRUE(reports[0].starts_with(own + "configs/contents/TIPS.json:")) << reports[0];
    reports.clear();
    // An empty list cannot be parsed. The language and the release switch remain from the last
    // start, so unloading is enough to have it read again.
    write(own + "configs/assetsPathCfg.json", "");
    registry::unload();
    languageManager();
    EXPECT_FALSE(pictures().fileOf("assets/title.png"));
    EXPECT_EQ(std::exchange(reports, {}).size(), 1u) << "the broken list";
}

TEST_F(LanguageManagerTest, TheBuildHasListedWhatComesWithTheClient) {
    // This uses the resources of the client itself, relative to the working folder. The list is
    // not made here, so the build must have run before.
    files::setRoot(Folder::resources, "resources");
    start("es-es", true);
    EXPECT_EQ(cfgManager().contents("BUTTON")["BUY"], "Comprar");
    EXPECT_EQ(dataMod().getTcData("TcItemBackground")[8]["Name"], "Trabajador honorable");
    EXPECT_EQ(itemMod().getSpecBgId(1035), 7);
}
