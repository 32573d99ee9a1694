/*
 * Checks that a record survives saving and reading, that an unchanged one leaves its file alone,
 * and that a damaged one is reported.
 */
#include "tools/savedFile.h"
#include "ClientTest.h"

using SavedFileTest = ClientTest;

TEST_F(SavedFileTest, ARecordIsReadBack) {
    EXPECT_TRUE(readNewFile("settings.data").isNone());
    EXPECT_TRUE(saveFile("settings.data", R"({"7": {"seen": true}})"));
    EXPECT_TRUE(same(readNewFile("settings.data"), R"({"7": {"seen": true}})"));
}

TEST_F(SavedFileTest, OnlyAChangedRecordIsWritten) {
    const auto file = files::pathOf(Folder::documents, "settings.data");
    const auto before = files::pathOf(Folder::documents, "before.data");
    saveFile("settings.data", "[1]");
    // The second name holds on to the first file, so equivalent() tells whether a save has put
    // another file in its place.
    std::filesystem::create_hard_link(file, before);
    EXPECT_TRUE(saveFile("settings.data", "[1]"));
    EXPECT_TRUE(std::filesystem::equivalent(file, before));
    EXPECT_TRUE(saveFile("settings.data", "[2]"));
    EXPECT_FALSE(std::filesystem::equivalent(file, before));
}

TEST_F(SavedFileTest, ADamagedFileIsReportedAndReadAsNone) {
    // Nothing, a text that breaks off, and valid JSON that is no record.
    for (const char* text : {"", R"({"7": )", "12"}) {
        saveFile("settings.data", text);
        EXPECT_TRUE(readNewFile("settings.data").isNone()) << text;
        EXPECT_EQ(std::exchange(reports, {}).size(), 1) << text;
    }
}
