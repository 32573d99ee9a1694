/*
 * Checks the console's search for missing pictures, first one asset at a time and then through its
 * window. The fixture turns the temporary folder to the test's documents, where the report is read
 * back, and catches the addresses meant for the browser. In the window a run waits for a server
 * reply before the report is written, so the tests look at the state before and after answer().
 */
#include "ClientTest.h"
#include "debug/console/AssetCheckWindow.h"
#include "engine/Browser.h"
#include "engine/files.h"
#include "runtime/Switches.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "updater/LoaderMod.h"

namespace {
class AssetCheckTest : public ClientTest {
protected:
    AssetCheckTest() {
        files::setRoot(Folder::temporary, documents);
        browser().open = [this](const std::string& address) { opened.push_back(address); };
    }
    // "none" means that there is no report file, which differs from an empty report of a run that
    // found nothing.
    static std::string report() { return files::read(Folder::temporary, "图片错误记录.txt").value_or("none"); }

    // What is found about one cosmetic of which no file is there.
    static std::string missingOf(console::AssetKind kind, int id) {
        console::AssetCheck check(true);
        // The check is told first what it is at, because the report names it: kind, 0 and id come
        // out as in "头像{0,9}".
        check.turnTo({kind, 0, id});
        console::passOf(kind).test(check, id);
        return check.report();
    }

    std::vector<std::string> opened;
};
}

TEST_F(AssetCheckTest, EachKindNeedsItsFiles) {
    using enum console::AssetKind;
    login();
    setTable("TcItemClothes", R"([{"ItemId": 1, "Sex": 1, "ImgId": 1012, "ImageIndexes": "role"},
        {"ItemId": 2, "Sex": 0, "ImgId": 5, "ImageIndexes": "minister"}])");
    setTable("TcCostume",
        R"([{"CostumeId": 1, "CfgId": 8, "CostumeType": 1}, {"CostumeId": 3, "CfgId": 8, "CostumeType": 3}])");
    setTable("TcItemEmoticons", R"([{"ItemId": 4, "EmoticonsNum": 2}])");
    // Each finding is one line, so the newlines give their number. Head 9 and costume 2 have no
    // row in their tables and end with a single line about that. The others have what they need
    // there and miss just the files.
    const struct {
        console::AssetKind kind;
        int id, lines;
        const char* among;
    } cases[] = {
        {HEAD, 9, 1, "道具:头像{0,9}\t路径:configs/settings/TcItemHead\t错误原因:TcItemHead缺少对应的配置, ItemId:9\n"},
        {CLOTHES, 1, 2, "role_half_head_1_1012.png\t错误原因:缺少未打包图"},
        {CLOTHES, 2, 3, "json路径:minister_spine_5,atlas路径:spine_minister_5"},
        {COSTUME, 1, 4, "minister_half_8_1.png"},
        {COSTUME, 3, 6, "assets/pack/half_concubine_img_8_0_3.png\t错误原因:缺少打包大图"},
        {COSTUME, 2, 1, "CostumeId:2"}, {EMOTICON, 4, 2, "pay_expressions_4_2.png"},
        {AMBIENCE, 2, 5, "theme_bg_2/theme_2_bg_3.jpg"}};
    for (const auto& [kind, id, lines, among] : cases) {
        const std::string found = missingOf(kind, id);
        EXPECT_EQ(std::ranges::count(found, '\n'), lines) << found;
        EXPECT_NE(found.find(among), found.npos) << found;
    }
}

TEST_F(AssetCheckTest, APatchedCopyOrTheLanguagesCountsInTheFastCheck) {
    files::setRoot(Folder::resources, documents);
    for (const char* file : {"a/own.png", "i18n/delete/zh-cn/a/copy.png", "patcher/77"})
        files::write(Folder::documents, file, " ");
    // A patched file lies under its hash, and "#" stands for the slash in its name: a/new.png is
    // found as patcher/77. For a/lost.png there is no patcher/78, so being on the list is not
    // enough.
    loaderMod().setPatchFiles(Value::parse(R"({"_HOTFIXASSETS": [{"fileName": ["a#new.png"], "hash": "77"},
        {"fileName": ["a#lost.png"], "hash": "78"}]})"));
    switches().LANGUAGE = "zh-cn";
    const auto isThere = [](const char* path) {
        console::AssetCheck check(true);
        check.image(path);
        return check.report().empty();
    };
    EXPECT_TRUE(isThere("a/own.png") && isThere("a/copy.png") && isThere("a/new.png"));
    EXPECT_FALSE(isThere("a/lost.png"));
    // Copies for a language count in the overseas edition alone.
    switches().ISOVERSEASVS = false;
    EXPECT_FALSE(isThere("a/copy.png"));
}

TEST_F(AssetCheckTest, OneReportComesAfterTheHaremsMapHoweverThatEnds) {
    login();
    switches().i18n.set("MAIN_THEME_LIST", Value::list({10, 9}));
    openView<console::AssetCheckWindow>(false);
    // Nothing is chosen yet, so this run writes an empty report at once and opens no address. The
    // next button inverts the choice, which then takes in all kinds.
    tapText("执行");
    EXPECT_EQ(report(), "");
    EXPECT_TRUE(isShown("检查结束  不存在资源缺少  请再次选择需要检测的资源") && opened.empty());
    tapText("反选");
    for (const Value& reply : {Value{{"Stat", 0}}, Value{{"Stat", 1}}, Value()}) {
        // The report of the round before has to go, or the check for "none" below would find that
        // one.
        files::remove(Folder::temporary, "图片错误记录.txt");
        tapText("执行");
        tapText("返回");
        EXPECT_EQ(toasts().back(), "当前正在检验 请稍等");
        EXPECT_EQ(report(), "none");
        answer(16150, reply);
        // The themes are listed as 10, 9 but reported by number. Sorted as texts, 10 would come
        // first.
        EXPECT_LT(report().find("{主城皮肤,9}"), report().find("{主城皮肤,10}"));
        passTime(3000);
    }
    // One address for each of the three replies: success, refusal and no value at all.
    EXPECT_EQ(opened.size(), 3u);
    picture("console_asset_check");
    tapText("返回");
    EXPECT_FALSE(isShown("反选"));
}

TEST_F(AssetCheckTest, AReportThatCannotBeWrittenIsSaidSo) {
    login();
    // A folder with the name of the report makes writing it fail.
    files::makeFolder(Folder::temporary, "图片错误记录.txt");
    openView<console::AssetCheckWindow>(false);
    tapText("执行");
    EXPECT_TRUE(
        std::ranges::any_of(shownTexts(), [](const std::string& text) { return text.starts_with("无法写入"); }));
    // The expected message is taken out of the reports as it is counted.
    EXPECT_EQ(std::exchange(reports, {}).size(), 1u);
}
