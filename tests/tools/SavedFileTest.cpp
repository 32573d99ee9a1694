#include "tools/savedFile.h"
#include "ClientTest.h"

using SavedFileTest = ClientTest;

TEST_F(SavedFileTest, ARecordIsReadBack) {
    EXPECT_TRUE(readNewFile("settings.data").isNone());
    EXPECT_TRUE(saveFile("settings.data", R"({"7": {"seen": true}})"));
    EXPECT_TRUE(same(readNewFile("settings.data"), R"({"7": {"seen": true}})"));
}

TEST_F(SavedFileTest, ADamagedFileIsReportedAndReadAsNone) {
    for (const char* text : {"", R"({"7": )", "12"}) {
        saveFile("settings.data", text);
        EXPECT_TRUE(readNewFile("settings.data").isNone()) << text;
        EXPECT_EQ(std::exchange(reports, {}).size(), 1) << text;
    }
}
