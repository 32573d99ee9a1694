// A walk through the client by taps, on the practice server:
//     visit("Mail");
//     press("Spoils of the Hunt", "Claim");
//     EXPECT_TRUE(same(sent(12113), R"({"MailId": 2})"));
//     EXPECT_TRUE(sees("Rewards"));
//     expectCleanVisits("Mail");
// Only what lies on top counts, not what a box or a page covers. Lists are scrolled as far as it takes, and each step
// waits for its replies.
#pragma once
#include "PracticeTest.h"

class WalkTest : public PracticeTest {
protected:
    WalkTest();
    void TearDown() override;    // whoever is at play owns what the server says

    // Logs in unless that was done, and taps the entrance of this label, in whichever list it is.
    void visit(const std::string& entrance);
    void press(const std::string& text);                                  // a tab, a button, a cell
    void press(const std::string& rowText, const std::string& button);    // in the first row that has both
    void type(const std::string& text);                                   // into the line to type in
    void back();                                                          // the back key
    void backToPalace();
    static bool isAtPalace();    // and nothing lies over it

    // As a part of the texts, read one after another with blanks between: "Gold 3,000".
    testing::AssertionResult sees(const std::string& text);
    bool seesDot() const;                            // a red one
    static std::vector<DisplayPtr> thingsToTap();    // on top: all texts, and the buttons that have none
    // Every list from its top to its end, until this gives true.
    static bool scrollThrough(const std::function<bool()>& isFound);
    std::string lastToast() const;

    Value sent(int action) const;    // the last request's own fields; none if there was none
    int timesSent(int action) const;
    void forgetRequests() { requests.clear(); }

    void look(const std::string& name);    // `picture`, once effects and toasts have passed
    void expectOwnsWhatTheServerSays();
    // Coming, pressing these one after another, and going leaves nothing behind.
    void expectCleanVisits(const std::string& entrance, const std::vector<std::string>& presses = {});

private:
    std::vector<std::pair<int, Value>> requests;
    Life life;    // a page that goes with the client may still send
};
