/*
 * Says for each kind of cosmetic which ids to check and how to check one. `passOf` and
 * `palacePass` bundle the kind, its labels, the key of its skip list, the ids and a test function;
 * the window then calls the test once for each id that is not skipped. Tests that read a table row
 * find it by the checker's subject, so the subject must be set to the same id beforehand. The
 * tests return nothing: what is missing collects in the checker.
 */
#include "debug/console/assetPasses.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SHOW_CLASS_TYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremMapCache/HaremMapCacheMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/player/role/TitleMod.h"
#include "runtime/Switches.h"
#include "tools/column.h"
#include "ui/RoleUi.h"
#include "ui/art.h"

namespace console {
namespace {
// Takes in the items that only their owner can see, whose files are needed just as much.
Value shownIds(int showClass) {
    const Value lists = roleMod().getCanSeeByClassCfg(showClass);
    return joined({lists["AllCanSee"], lists["OnlyOwnerCanSee"]});
}

void testFrame(AssetCheck& check, const Value& id) { check.image(art::ofHeadFrame(id)); }

void testHead(AssetCheck& check, const Value&) {
    if (const Value row = check.row("TcItemHead", "ItemId")) check.image(art::ofHead(row));
}

void testEmoticon(AssetCheck& check, const Value& id) {
    const int count = check.row("TcItemEmoticons", "ItemId")["EmoticonsNum"].within(0, 1000);
    // Pictures are numbered from 1: a count of 3 tests 1, 2 and 3, a count of 0 none.
    for (int index = 1; index <= count; index++) check.image(art::ofEmoticon(id, index));
}

void testClothes(AssetCheck& check, const Value&) {
    constexpr int firstStill = 1007, lastStill = 1018;
    const Value row = check.row("TcItemClothes", "ItemId"), image = row["ImgId"], figure = row["ImageIndexes"];
    // `row` has already recorded the miss, and without it no file name can be formed.
    if (!row) return;
    const art::Looks looks = art::ofClothes(row);
    check.image(looks.figure);
    check.image(looks.half);
    const std::string worn = row["Sex"].text() + "_" + image.text();
    // Images 1007 to 1018, both included, are tested for their pictures alone; 1019 goes on to the
    // animations.
    if (image.integer() >= firstStill && image.integer() <= lastStill) return;
    if (figure == "role") check.skeleton("role_spine_" + worn, "role_spine_" + worn);
    // The json and the atlas order their words differently: image 20 needs "minister_spine_20" and
    // "spine_minister_20". For a role both names are the same.
    if (figure == "minister") check.skeleton("minister_spine_" + image.text(), "spine_minister_" + image.text());
    if (figure != "concubine") return;
    // These files are named after the consort, not the image: an image that leads to consort 12 of
    // sex 1 needs "concubine_spine_12_1".
    const Value consort = cfgManager()["envset"]["OWL_CLOTHESID_TO_CONCUBINEID"][image];
    const std::string name = consort.text() + "_" + std::to_string(haremMod().getConcubineSex(consort));
    check.skeleton("concubine_spine_" + name, "spine_concubine_" + name);
}

void testSkin(AssetCheck& check, const Value& id) {
    constexpr int ofMinister = 1, ofSexZero = 3;
    const Value row = check.row("TcCostume", "CostumeId"), type = row["CostumeType"];
    if (!row) return;
    const art::Looks looks = art::ofCostume(row);
    // An empty path means that this costume has no such picture, which is not a finding.
    for (const std::string& file : {looks.robe, looks.head, looks.figure, looks.half})
        if (!file.empty()) check.image(file);
    const std::string whose = row["CfgId"].text();
    if (type == ofMinister) {
        // Here the json and the atlas share a name: costume 31 of minister 7 gives
        // "spine_minister_costume_7_31".
        const std::string animation = "spine_minister_costume_" + whose + "_" + id.text();
        check.skeleton(animation, animation);
        return;
    }
    // Type 3 puts 0 into the name and any type left besides it puts 1: costume 40 of consort 12
    // with type 3 gives "12_0_40". The half picture below uses the same ending.
    const std::string name = whose + (type == ofSexZero ? "_0_" : "_1_") + id.text();
    check.skeleton("concubine_spine_costume_" + name, "spine_concubine_costume_" + name);
    check.image("assets/pack/half_concubine_img_" + name + ".png");
}

void testTitle(AssetCheck& check, const Value& id) {
    const std::string animation = "title_spine_" + id.text();
    // A title is either animated or a still picture, and only the one that applies is tested.
    if (containsId(roleUi().getHasSpineTitleList(), id)) check.skeleton(animation, animation);
    else check.image(art::ofTitle(id));
}

void testTheme(AssetCheck& check, const Value& id) {
    const std::string number = id.text();
    check.image(art::ofTheme(id));
    // Theme 5 needs "theme_bg_5/theme_5_bg_1.jpg" and the same with 2 and 3, besides its sheet of
    // buildings.
    for (const char* layer : {"1", "2", "3"})
        check.image("assets/unpack/theme/theme_bg_" + number + "/theme_" + number + "_bg_" + layer + ".jpg");
    check.image("assets/pack/building" + number + ".png");
}

void testHall(AssetCheck& check, const Value& id) {
    const art::Building hall = art::ofHall(id);
    check.image(hall.whole);
    check.image(hall.icon);
}

void testPalace(AssetCheck& check, const Value& id) {
    const art::Building palace = art::ofPalace(id);
    check.image(palace.icon);
    check.image(palace.whole);
}
}

AssetPass passOf(AssetKind kind) {
    namespace shown = SHOW_CLASS_TYPE;
    switch (kind) {
    case AssetKind::HEAD: return {kind, "头像", "HEAD", ITEMTYPE::HEAD_ITEM, shownIds(shown::HEAD), testHead};
    case AssetKind::HEAD_FRAME:
        return {kind, "头像框", "HEAD_FRAME", ITEMTYPE::HEAD_FRAME, shownIds(shown::HEAD_FRAME), testFrame};
    case AssetKind::EMOTICON:
        return {kind, "表情包", "EMOTICON", ITEMTYPE::ITEM_EMOTICONS, shownIds(shown::EMOJI), testEmoticon};
    case AssetKind::CLOTHES:
        return {kind, "君王时装", "CLOTHES", ITEMTYPE::CLOTHES, shownIds(shown::CLOTHES), testClothes};
    case AssetKind::COSTUME: return {kind, "皮肤", "COSTUME", ITEMTYPE::COSTUME_ITEM, shownIds(shown::SKIN), testSkin};
    case AssetKind::TITLE:
        return {kind, "称号", "TITLE", ITEMTYPE::TITLE, column(titleMod().getAppTitle(), "TitleId"), testTitle};
    case AssetKind::AMBIENCE:
        // The item type is a plain label here, as in the halls and palaces; it serves only to name
        // the item in the report.
        return {kind, "主城皮肤", "AMBIENCE", "主城皮肤", switches().i18n["MAIN_THEME_LIST"], testTheme};
    // Leaves the switch for the banquet halls below. They share this kind with the palaces but
    // have a skip list of their own.
    case AssetKind::HAREM_BUIDING: break;
    }
    return {kind, "宴会厅", "DINEEER_BUIDING", "宴会厅", column(haremMapCacheMod().getMainBuildingCfgList(), "DressId"),
        testHall};
}

// Kept apart from `passOf` because the window calls it only after asking for the harem map.
AssetPass palacePass() {
    const Value ids = column(haremMapCacheMod().getCfgPalaceCostume(), "ImageId");
    // Leaves the ids above 0 and below 1000: 999 is tested, while 0 and 1000 are dropped and do
    // not count in the progress.
    ids.removeIf([](const Value& id) { return id.number() <= 0 || id.number() >= 1000; });
    return {AssetKind::HAREM_BUIDING, "后宫", "HAREM_BUIDING", "后宫建筑", ids, testPalace};
}
}
