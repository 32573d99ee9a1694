// Paid for in one edition of an event, delivered in this or in the next: also then everything paid for arrives, but the new
// edition's records, which begin anew, are not taken for the old one's.
#include "PayTest.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordShopMod.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/TowerGiftMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"
#include "modules/festivals/celebration/CelebrationMod.h"
#include "modules/festivals/charity/CharityMod.h"
#include "modules/festivals/jadeFish/JadeFishShopMod.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/fishGames/FishGamesMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/LimitFundMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/store/groupShopPack/GroupPurchaseMod.h"
#include "modules/store/newKingWarMakes/NewKingWarMakesMod.h"
#include "ui/shown.h"

namespace {
// One thing that can be bought, with what a test needs to sell it: the login that opens its event,
// the product's id, the reply's own fields and a way to read the record back. The texts are
// templates, so that one row can be played in two editions.
struct Sale {
    const char *what, *login, *product, *reply;    // EVENT stands for the edition's id
    // A function and not a value, because the record has to be read anew after each login and each
    // delivery.
    std::function<Value()> record;                 // that the purchase changes
    // Runs after the login, for events whose record exists only once something has been put into
    // it. By default it does nothing.
    std::function<void()> begin = [] {};           // the event is entered
};

// Logins shared by several sales of the same event. The conquest's has EVENT in two places, and
// both are filled with the same id.
constexpr const char *board = R"({"CrossMonopoly": {"ActivityData": {"ActivityId": EVENT}}})",
                     *tower = R"({"CrossTowerActivity": {"ActivityId": EVENT}})",
                     *celadon = R"({"CrossCeladonActivity": {"ActivityId": EVENT}})",
                     *patrol = R"({"CrossPatrolActivity": {"ActivityId": EVENT}})",
                     *siege = R"({"CrossSiegelordActivity": {"ActivityId": EVENT, "FieldId": EVENT}})",
                     *fishing = R"({"CrossFishActivity": {"ActivityId": EVENT}})";

Value ofBoard() { return crossMonopolyMod().role(); }
Value ofTower() { return crossTowerMod().getCrossTowerRoleData(); }
Value ofCeladon() { return crossCeladonMod().getCrossCeladonRoleDate(); }
// The patrol's pack and its pass are recorded in different places. Joined, a change in either one
// shows, so both sales can use the same reader.
Value ofPatrol() { return joined({crossPatrolMod().getRoleData(), crossPatrolMod().getShopRoleRecord()}); }
Value ofSiege() { return joined({crossSiegeLordMod().getRoleData(), siegeLordShopMod().getSiegeShopCfg()}); }
Value ofFishing() { return joined({fishGamesMod().getRoleData(), fishGamesMod().getActivityData()}); }

// The table that both tests walk through. A new product is covered by adding a row, provided that
// its reply changes what record returns; otherwise the delivery in the same edition fails the
// test.
const std::vector<Sale>& sales() {
    static const std::vector<Sale> all{
        {"stamina", board, "13_EVENT_1",
            R"({"ActivityCashGiftRoleRecord": {"CashGiftId": 1, "DailyPurchaseTimes": 1}})", ofBoard},
        {"the board's award pool", board, "14_EVENT", "{}", ofBoard},
        {"the board's investment", board, "17_EVENT_2", R"({"Laps": 2, "Score": 70})", ofBoard},
        {"the board's gift", board, "18_EVENT_1", R"({"Score": 70})", ofBoard},
        {"the board's pass", board, "5_13", R"({"RechargeUnlock": {"UnlockId": 13}})", ofBoard},
        {"the tower's gift", tower, "25_EVENT_1_a", R"({"AffairId": "a"})",
            [] { return towerGiftMod().getCrossTowerLimitGift(); },
            [] {
                // The affair must exist before its gift can be recorded. Its id, a, is also the
                // last part of the product and the AffairId of the reply.
                towerGiftMod().addNewCrossTowerLimitGiftData({{"AffairId", "a"}});
            }},
        {"the tower's pass", tower, "5_20", R"({"RechargeUnlock": {"UnlockId": 20}})", ofTower},
        {"the kiln's gift", celadon, "22_EVENT_1_a", R"({"Score": 70})", ofCeladon},
        {"the kiln's pass", celadon, "5_17", R"({"RechargeUnlock": {"UnlockId": 17}})", ofCeladon},
        {"the patrol's pack", patrol, "38_EVENT_1", R"({"AdvancedBuyStat": {"1": 1}})", ofPatrol},
        {"the patrol's pass", patrol, "5_29", R"({"RechargeUnlock": {"UnlockId": 29}})", ofPatrol},
        {"the conquest's pack", siege, "20_EVENT_7", R"({"RoleShopGiftBuyStat": {"7": {"BuyCount": 1}}})", ofSiege},
        {"the conquest's gift", siege, "21_EVENT_1_a", R"({"VitData": {"Remaining": 9}})", ofSiege},
        {"the conquest's pass", siege, "5_15", R"({"RechargeUnlock": {"UnlockId": 15}})", ofSiege},
        {"the fishing's pack", fishing, "28_EVENT_1", R"({"ShopBuyStat": {"4": {"1": 1}}})", ofFishing},
        {"the fishing's pass", fishing, "5_25", R"({"RechargeUnlock": {"UnlockId": 25}})", ofFishing},
        {"the island's pass", R"({"CrossIslandActivity": {"ActivityId": EVENT}})", "5_7",
            R"({"RechargeUnlock": {"UnlockId": 7}})", [] { return islandMod().getIslandRoleData(); }},
        {"the tournament's pack", R"({"CrossFightActivity": {"ActivityId": 5, "FightId": EVENT}})", "23_EVENT_1",
            R"({"ShopRole": {"SeniorShopStat": {"1": 1}}})", [] { return crossFightMod().getFightShopCfg(); }},
        {"the sea's pack", R"({"TradeSea": {"CrossTradeActivity": {"ActivityId": EVENT}}})", "29_EVENT_3",
            R"({"TradeRoleData": {"PrivilegeExp": 3000}})", [] { return crossSeaTradeMod().getRoleData(); }},
        {"the climb's pass", R"({"CrossChessActivity": {"ActivityId": EVENT}})", "5_27",
            R"({"RechargeUnlock": {"UnlockId": 27}})", [] { return crossChessMod().getChessRoleInfoData(); },
            [] {
                // Gives the climb a role record to start from, which its pass can then change.
                crossChessMod().visit().role = Value{{"Score", 1}};
            }},
        {"the contest's pass", R"({"CrossContendActivity": {"ActivityId": EVENT}})", "5_4",
            R"({"RechargeUnlock": {"UnlockId": 4}})", [] { return crossContendMod().getCrossContendtRoleDate(); }},
        {"match three's pass", R"({"CrossClearanceActivity": {"ActivityId": EVENT}})", "5_11",
            R"({"RechargeUnlock": {"UnlockId": 11}})", [] { return crossMatchThreeMod().getRoleData(); }},
        {"the jewellery's pass", R"({"CrossQueenActivity": {"ActivityId": EVENT}})", "5_6",
            R"({"RechargeUnlock": {"UnlockId": 6}})", [] { return crossQueenJewelryMod().getRoleRecord(); },
            [] { crossQueenJewelryMod().changeRoleRecord(); }},
        {"the feast's pass", R"({"CrossBanquetActivity": {"ActivityData": {"ActivityId": EVENT}}})", "5_9",
            R"({"RechargeUnlock": {"UnlockId": 9}})",
            [] { return crossManHanFeastMod().getManHanFeastActiveFuncData(); }},
        {"the calendar's surprises", R"({"CalendarActivity": {"CalendarActivityData": {"ActivityId": EVENT}}})", "5_10",
            R"({"IsUnlockAdvancedAward": 1, "AwardList": [], "ReissueAwardList": [[203, 0, 300]]})",
            [] { return calendarActivityMod().getCalendarActivityRole(); }},
        {"the anniversary's gift", R"({"Anniversary": {"ActivityData": {"ActivityId": EVENT}}})", "15_EVENT_4",
            R"({"AnniversaryPayRecord": {"4": 1}})", [] { return celebrationMod().getRoleData(); }},
        {"charity", R"({"CrossCharity": {"CharityActivity": {"ActivityId": EVENT}}})", "35_EVENT_1",
            R"({"CharityRole": {"Score": 9}})", [] { return charityMod().getRoleData(); }},
        {"the jade fish's gift", R"({"Promotion": {"ActivityData": {"ActivityId": EVENT}}})", "37_EVENT_2",
            R"({"GiftData": {"GiftId": 2, "BuyCount": 1}})", [] { return jadeFishShopMod().getRoleGiftDataList(); }},
        {"a group purchase", R"({"CrossGroupPurchaseActivity": {"ActivityId": EVENT}})", "16_EVENT_1",
            R"({"GroupPurchasePayFeedBack": {"GiftId": 1, "RedDot": true}})",
            [] { return Value::list({bool(groupPurchaseMod().getGroupShopRed())}); }},
        {"a monthly pass", R"({"NewMonthlyActivityData": {"NewMonthlyActivity": {"ActivityId": EVENT}}})", "33_EVENT",
            R"({"NewMonthlyRole": {"BuyData": [2]}})", [] { return newKingWarMakesMod().getRoleData(); }},
        {"a limited fund", R"({"LimitFundData": {"401": {"FundId": EVENT, "FundStatus": 0}}})", "9_401_EVENT",
            R"({"Stat": 0, "LimitFundData": {"401": {"FundId": EVENT, "FundStatus": 1}}})",
            [] { return limitFundMod().getLimitFundData(LimitFundMod::emperorFund); }}};
    return all;
}

class LateDeliveryTest : public PayTest {
protected:
    // Fills a template with an edition: for 31, 13_EVENT_1 becomes 13_31_1. Each round searches
    // from the start, and the loop ends because a number never brings in another EVENT. A text
    // without the word, such as 5_13, comes back unchanged.
    static std::string in(int event, std::string text) {
        for (std::size_t at; (at = text.find("EVENT")) != text.npos;) text.replace(at, 5, std::to_string(event));
        return text;
    }

    // Old order list requests are dropped before the login, so that the answer given in deliver
    // goes to the request of this login. begin comes last, since it works on what the login has
    // set up.
    void enter(const Sale& sale, int event) {
        dropRequests(90103);
        login(Value::parse(in(event, sale.login)));
        sale.begin();
    }

    // Puts the order straight into the order book as paid, without playing the payment itself.
    void pay(const Sale& sale, int event) {
        // A pass's product, such as 5_13, does not say which edition it was bought in, so the
        // edition is noted beside the order. The other products carry it in their id and leave the
        // note empty.
        const bool isPass = std::string_view(sale.product).starts_with("5_");
        orderBook().takePaid({order, in(event, sale.product)},
            {{"Role", std::to_string(role)}, {"Uid", loginMod().getData("uid").text()},
                {"PaidAt", dataMod().getNowTime()}, {"Event", isPass ? std::to_string(event) : ""}});
    }

    // It brings gold and an event's item, too.
    void deliver(const Sale& sale, int event) {
        const std::string product = in(event, sale.product);
        // The server lists the order as paid and not yet verified, which is what sets off its
        // delivery after the login.
        answer(90103, {{"Stat", 0}, {"OrderList", Value::list({Value{{"OrderId", order}, {"HasVerify", 0}}})}});
        // The client lets some time pass before it asks for the delivery. Without this there would
        // be no 90102 to answer.
        passTime(3000);
        // Stat is the product's first number, 13 for 13_31_1. The awards are the same for each
        // sale: 300 gold and 5 of an item that belongs to an event.
        const Value reply{{"Stat", Value(product.substr(0, product.find('_'))).integer()}, {"ProductId", product},
            {"AwardList", Value::parse("[[203, 0, 300], [37, 1, 5]]")}};
        // The sale's own fields are laid over the common ones. The limited fund thereby sets Stat
        // to 0 instead of 9, and the calendar empties AwardList and brings its 300 gold as
        // reissued awards.
        reply.merge(Value::parse(in(event, sale.reply)));
        answer(90102, reply);
        passTime(500);
    }

    // Grows by an x for each round, so that a new payment is not taken for one that was delivered
    // in an earlier round.
    std::string order = "order";
};
}

// Each sale is paid for in edition 31 and delivered twice over: once with 31 still running, once
// after a login into 32. The first round proves that the reply does change the record, without
// which an unchanged record in the second would prove nothing.
TEST_F(LateDeliveryTest, ChangesNothingInTheNextEditionAndLosesNothing) {
    constexpr int before = 31, after = 32;
    for (const Sale& sale : sales())
        for (const int now : {before, after}) {
            SCOPED_TRACE(std::string(sale.what) + (now == after ? " of the last edition" : ""));
            order += "x";
            enter(sale, before);
            pay(sale, before);
            enter(sale, now);
            // Kept as text, so that the delivery cannot change the copy along with the record. It
            // is read after the second login, as that is the state the delivery meets.
            const std::string record = sale.record().json();
            deliver(sale, before);
            if (now == after) {
                EXPECT_EQ(sale.record().json(), record);
                EXPECT_TRUE(isShown("300"));
            } else EXPECT_NE(sale.record().json(), record);
            // The gold belongs to no event and arrives in both editions. It is exactly 300 each
            // time, so nothing is given twice.
            EXPECT_EQ(roleMod().getResource("Golds"), 300);
            // The 5 event items belong to edition 31 and must not turn up as items of 32.
            EXPECT_EQ(itemMod().getItemNum(37, 1, after), 0);
        }
}

// Delivers the greater pass first and the lesser one after it, for example UnlockId 14 and then 13
// for the board. The second must leave the record as the first made it.
TEST_F(LateDeliveryTest, ThePassForSomeLevelsTakesNothingFromTheOneForAll) {
    constexpr int event = 31;
    int passes = 0;
    for (const Sale& sale : sales()) {
        SCOPED_TRACE(sale.what);
        const std::int64_t forSome = Value::parse(sale.reply)["RechargeUnlock"]["UnlockId"].integer();
        // Sales whose reply has no RechargeUnlock read as 0 here and are no passes.
        if (forSome == 0) continue;
        const auto deliverPass = [&](std::int64_t id) {
            // The base class is named because the deliver of this class hides it. Here the reply
            // goes in directly, without an order or an edition.
            PayTest::deliver(Value{{"Stat", 5}, {"RechargeUnlock", {{"UnlockId", id}}}}.json().c_str());
            return sale.record().json();
        };
        enter(sale, event);
        // The two are set from left to right, so before is read ahead of the delivery that makes
        // withAll.
        const std::string before = sale.record().json(), withAll = deliverPass(forSome + 1);
        if (withAll == before) continue;    // there is only one
        EXPECT_EQ(deliverPass(forSome), withAll);
        passes++;
    }
    // Guards the two continues above: if passes stopped being recognised, the loop would skip them
    // and the test would pass without having compared anything.
    EXPECT_EQ(passes, 10);
}
