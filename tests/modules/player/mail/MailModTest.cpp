/*
 * Checks the mail list through its whole life: asked for, kept, marked as read or received, and
 * dropped. Answers are given by action number, after which the tests compare the list's records
 * and the awards that reached the bag.
 */
#include "modules/player/mail/MailMod.h"
#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "ui/GameUi.h"

namespace {
class MailModTest : public ClientTest {
protected:
    void loginWithMails() {
        login();
        mailMod().askMailData({});
        answer(12111, Value::parse(R"({"Stat":0,"MailList":[{"MailId":1},{"MailId":2},{"MailId":3}]})"));
    }
    // Item 1 of type 3 is what the enclosures in these tests contain.
    static std::int64_t held() { return itemMod().getItemNum(3, 1); }
};
}

TEST_F(MailModTest, TheListStaysUntilTheNextOneOrAnotherPlayer) {
    login();
    EXPECT_FALSE(mailMod().getMailList());
    loginWithMails();
    // The same role logs in again, and its list survives.
    login();
    EXPECT_EQ(mailMod().getMailList().size(), 3);
    mailMod().askMailData({});
    answer(12111, {{"Stat", 1}, {"Info", "Later"}});
    EXPECT_EQ(mailMod().getMailList().size(), 3);
    mailMod().askMailData({});
    // A success without a MailList means an empty list, unlike the refusal before it, which
    // changes nothing.
    answer(12111, {{"Stat", 0}});
    EXPECT_TRUE(same(mailMod().getMailList(), "[]"));
    // Another role must not see these mails: the list is gone, not merely empty.
    role = 8;
    login();
    EXPECT_FALSE(mailMod().getMailList());
}

TEST_F(MailModTest, AnEnclosureIsReceivedAndShown) {
    loginWithMails();
    int done = 0;
    mailMod().readMail(2, [&] { done++; });
    answer(12112, {{"Stat", 0}});
    mailMod().receiveEnclosure(2, [&] { done++; });
    answer(12113, Value::parse(R"({"Stat":0,"Award":[{"ItemType":3,"ItemId":1,"Count":5}]})"));
    EXPECT_EQ(done, 2);
    EXPECT_EQ(held(), 5);
    EXPECT_EQ(gameUi().shownAwardEffects().size(), 1u);
    EXPECT_TRUE(
        same(mailMod().getMailList(), R"([{"MailId":1},{"MailId":2,"IsRead":1,"IsAttachmentOpened":1},{"MailId":3}])"));
    mailMod().receiveEnclosure(3, [&] { done++; });
    answer(12113, {{"Stat", 1}, {"Info", "The bag is full."}});
    EXPECT_EQ(done, 2);
    EXPECT_EQ(toasts(), std::vector<std::string>{"The bag is full."});
    EXPECT_FALSE(mailMod().getMailList()[3]["IsAttachmentOpened"]);
}

TEST_F(MailModTest, AllEnclosuresAreSavedOnceAndHandedOver) {
    loginWithMails();
    Value shown;
    mailMod().receiveAllEnclosure([&](Value awards, Value, Value) { shown = awards; });
    // Both award lists describe the same 7 pieces, merged and by mail, so saving both would give
    // 14. Mail 9 is not in the list and is passed over. Mail 1 is only marked as opened, mail 3 as
    // read too.
    answer(12114, Value::parse(R"({"Stat":0,"MergeAwardList":[[3,1,7]],"AwardList":[[3,1,3],[3,1,4]],
        "NoticeMailIdList":[1,9],"AwardMailIdList":[3]})"));
    EXPECT_EQ(held(), 7);
    EXPECT_TRUE(same(shown, "[[3,1,3],[3,1,4]]"));
    // Showing the awards is left to the callback.
    EXPECT_TRUE(gameUi().shownAwardEffects().empty());
    EXPECT_TRUE(same(mailMod().getMailList(),
        R"([{"MailId":1,"IsAttachmentOpened":1},{"MailId":2},{"MailId":3,"IsRead":1,"IsAttachmentOpened":1}])"));
}
