#include "ui/itemMark.h"

#include "PracticeTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"

#include <map>
#include <set>

namespace {
using ItemMarkTest = ClientTest;

TEST_F(ItemMarkTest, AnItemLooksLikeWhatItsNameSays) {
    setTable("TcItemType", R"([{"ItemType": 3, "CfgTable": "TcItemSpecial", "KeyName": "ItemId"}])");
    setTable("TcItemSpecial", R"([{"ItemId": 1, "Name": "Strong Tea"}, {"ItemId": 2, "Name": "Awakening Stone"},
        {"ItemId": 3, "Name": "Qilin"}, {"ItemId": 4, "Name": "Phoenix"}, {"ItemId": 5, "Name": "Stone of Luck"}])");
    const auto markOf = [](int id) { return itemMark(ITEMTYPE::SPECIAL_ITEM, id); };
    EXPECT_EQ(markOf(1).picture, "mark_tea");
    EXPECT_EQ(markOf(2).picture, "mark_stone");
    EXPECT_NE(markOf(2).hue, markOf(5).hue) << "two stones";
    EXPECT_EQ(markOf(3).picture, markOf(4).picture) << "words that nobody knows: its type decides";
    EXPECT_NE(markOf(3).hue, markOf(4).hue);
}

TEST_F(ItemMarkTest, EachCurrencyHasAnIconOfItsOwn) {
    std::set<std::string> pictures;
    const std::initializer_list<int> currencies{ITEMTYPE::SILVER, ITEMTYPE::FOOD, ITEMTYPE::SOLDIER,
        ITEMTYPE::GAME_GOLD, ITEMTYPE::INTIMATE, ITEMTYPE::SEASON_SCORE, ITEMTYPE::DAN_EXP, ITEMTYPE::EXP,
        ITEMTYPE::PERCEPTION, ITEMTYPE::POWER, ITEMTYPE::MORALE, ITEMTYPE::HUNT_SCORE, ITEMTYPE::FOREIGN_POINT,
        ITEMTYPE::GARDEN_SCORE, ITEMTYPE::ALLIANCE_CONTRIBUTION, ITEMTYPE::ALLIES_CONTRIBUTION,
        ITEMTYPE::SEA_TRADE_HANG_COIN, ITEMTYPE::CROSS_FIGHT_COIN_TYTE};
    for (const int type : currencies) pictures.insert(itemMark(type, 0).picture);
    EXPECT_EQ(pictures.size(), currencies.size());
}

TEST_F(ItemMarkTest, APieceOfEquipmentLooksLikeItsKind) {
    setTable("TcEquipmentToQuality", R"([{"EquipmentId": 1, "QualityId": 1, "EquipmentName": "Bronze Helm"},
        {"EquipmentId": 2, "QualityId": 1, "EquipmentName": "Hemp Gown"},
        {"EquipmentId": 3, "QualityId": 1, "EquipmentName": "Tiger Tally"}])");
    setTable("TcEquipment", R"([{"EquipmentId": 1, "StartQuality": 1}, {"EquipmentId": 2, "StartQuality": 1},
        {"EquipmentId": 3, "StartQuality": 1}])");
    const auto markOf = [](int id) { return itemMark(ITEMTYPE::EQUIP, id).picture; };
    EXPECT_EQ(markOf(1) + " " + markOf(2) + " " + markOf(3), "mark_soldiers mark_garment mark_tally");
}

using ItemsOfThePracticeServerTest = PracticeTest;

TEST_F(ItemsOfThePracticeServerTest, LookTheSameInEachLanguage) {
    std::map<std::string, std::pair<std::string, std::string>> english;    // name and picture by type and id
    for (const char* language : {"en", "es-es", "pt-pt", "ru-ru", "th-la", "vi-vn"}) {
        enter(language);
        for (const Value& type : dataMod().getTcData("TcItemType").items())
            for (const Value& row : dataMod().getTcData(type["CfgTable"].text()).items()) {
                const Value kind = type["ItemType"], id = row[type["KeyName"]];
                const std::string name = itemMod().getItemName(kind, id), picture = itemMark(kind, id).picture;
                const auto [known, isFirst] =
                    english.try_emplace(kind.text() + "." + id.text(), std::pair(name, picture));
                if (isFirst) continue;
                EXPECT_EQ(picture, known->second.second) << language << ": " << name << ", " << known->second.first;
            }
    }
    EXPECT_EQ(itemMod().getItemName(ITEMTYPE::GAME_GOLD, 0), "Vàng");
}
}
