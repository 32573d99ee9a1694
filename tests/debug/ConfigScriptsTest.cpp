/*
 * Runs the scripts that split big configuration tables into one file for each part, and compares
 * their output to the letter. Input is written to the test's documents folder, the script runs
 * there as a process of its own, and its files are read back. A run counts as good if the exit
 * status is 0.
 */
#include "ClientTest.h"
#include "engine/files.h"

namespace {
class ConfigScriptsTest : public ClientTest {
protected:
    static void write(const char* file, const char* text) { files::write(Folder::documents, file, text); }
    static std::string read(const char* file) { return files::read(Folder::documents, file).value_or("none"); }
    bool run(const char* script) const {
        // The path is made absolute because the shell changes the folder before it starts the
        // script.
        const std::string path = std::filesystem::absolute("tools/configs") / script;
        return std::system(("cd '" + documents.string() + "' && '" + path + "' >/dev/null 2>&1").c_str()) == 0;
    }
};
}

TEST_F(ConfigScriptsTest, TextTablesAreSplitLineByLine) {
    write("contents.module", "return {\n\tFISH_GAMES = {\n\t\tA = 'a',\nplain\n\t},\n\tA_B_C = {\n\t\tX = 1,\n\t},\n"
                             "\tONE={B = 1},\n\tTWO = {\n\t},\n}\n");
    EXPECT_FALSE(run("test")) << "the folder is missing";
    files::makeFolder(Folder::documents, "contents");
    ASSERT_TRUE(run("test"));
    // Lines of a block lose one tab, and one without tabs is copied as it is. The script goes by
    // lines and not by nesting: ONE closes on its own line, but the lines after it still go to its
    // file. A_B_C gets no file.
    EXPECT_EQ(read("contents/FISH_GAMES.module"), "return{\n\tA = 'a',\nplain\n}");
    EXPECT_EQ(read("contents/ONE.module"), "return{\nTWO = {\n}");
    EXPECT_EQ(files::list(Folder::documents, "contents").size(), 2u);
}

TEST_F(ConfigScriptsTest, GuardPositionsAreSplitByMinisterAndAFailureKeepsTheOldFiles) {
    write("ministerEnvset/old.module", "old");
    write(
        "ministerEnvset.json", R"({"GUARD_POS": {"7": {"10": {"1": {"x": 1.5, "10": true}}, "9": [{"y": "a'b\"\\\n"}]}},
        "GUARD_POS_COSTUME": {"30": {"2": {"1": {"x": 4}}}}})");
    write("settings/TcMinister.json", R"([{"Id": 7, "Name": "Bo"}])");
    // The table of costumes is still missing, so costume 30 cannot be assigned to a minister. The
    // script has to fail before it touches the old files.
    EXPECT_FALSE(run("test_ministerEnvset"));
    EXPECT_EQ(read("ministerEnvset/old.module"), "old");
    write("settings/TcCostume.json", R"([{"CostumeId": 30, "CfgId": 7}])");
    ASSERT_TRUE(run("test_ministerEnvset"));
    // A good run replaces the folder's contents, so files of ministers who are gone do not linger.
    EXPECT_EQ(read("ministerEnvset/old.module"), "none");
    // Positions are sorted by number, 9 before 10, although the JSON has them the other way round.
    // Outer keys become numbers, but a "10" among the fields of a position stays a text. Costume
    // 30 lands here because its CfgId is 7, and sections without data are written empty.
    EXPECT_EQ(read("ministerEnvset/ministerEnvset_7.module"),
        "--[[\n   Bo\n--]]\nreturn {\n\t-- 守护相对名臣的坐标\n\tGUARD_POS = {\n"
        "\t\t[9] = {\n\t\t\t[1] = {y = \"a'b\\\"\\\\\\n\",},\n\t\t},\n"
        "\t\t[10] = {\n\t\t\t[1] = {x = 1.5,[\"10\"] = true,},\n\t\t},\n\t},\n"
        "\n\t-- 守护相对名臣的坐标(同上,此id为皮肤id)\n\tGUARD_POS_COSTUME = {\n"
        "\t\t[30] = {\n\t\t\t[2] = {\n\t\t\t\t[1] = {x = 4,},\n\t\t\t},\n\t\t},\n\t},\n"
        "\n\t-- 名臣+守护位置偏移\n\tGUARD_WITH_MINISTER_POS = {\n\t},\n"
        "\n\t-- 名臣+守护位置偏移(同上,此id为皮肤id)\n\tGUARD_WITH_MINISTER_POS_COSTUME = {\n\t},\n\n}");
}
