/*
 * Plays through the mail page from the player's side. One test reads and claims letters and
 * follows the red dot until the last letter is read; the other empties the mailbox, then delivers
 * a letter without text. Both judge by what was sent, shown and told.
 */
#include "MarkWalk.h"
#include "scene/placeMap/Entrance.h"

using MailPageTest = MarkWalk;

TEST_F(MailPageTest, LettersAreReadAndTheirEnclosuresTaken) {
    visit("Mail");
    look("mail");
    press("A Gift for the Throne", "Read");
    EXPECT_TRUE(same(sent(12112), R"({"MailId": 1})"));
    EXPECT_TRUE(sees("modest tribute"));
    look("mail_letter");
    press("Claim");
    EXPECT_TRUE(same(sent(12113), R"({"MailId": 1})"));
    EXPECT_FALSE(sees("Claim"));
    back();

    press("Claim All");
    EXPECT_TRUE(sees("Rewards"));
    press("OK");
    press("Claim All");
    // The second press never reaches the server: the count stays at 1, and a toast answers
    // instead.
    EXPECT_EQ(timesSent(12114), 1);
    EXPECT_EQ(lastToast(), "There is nothing to claim.");
    EXPECT_EQ(court().count(6, 141), 1);
    expectOwnsWhatTheServerSays();

    back();
    EXPECT_TRUE(lastTold("mailRedDot")) << "one letter is unread";
    waitForSyncs();
    EXPECT_TRUE(lastTold("mailRedDot")) << "the server knows of it, too";
    visit("Mail");
    press("The Palace Gates", "Read");
    backToPalace();
    waitForSyncs();
    EXPECT_FALSE(lastTold("mailRedDot"));
    expectCleanVisits("Mail");
}

TEST_F(MailPageTest, NoLettersAndLettersOfNothingAreToldInWords) {
    court().block("Mails").clear();
    visit("Mail");
    EXPECT_TRUE(sees("No letter has come."));
    look("mail_empty");
    court().block("Mails").push({{"MailId", 9}, {"Attachment", "none"}});
    // The letter arrives while the page is open, so the dot and a sync must come before it can be
    // pressed.
    court().account().set("MailDot", 1);
    waitForSyncs();
    press("A Letter", "Read");
    EXPECT_TRUE(sees("This letter has no text."));
}
