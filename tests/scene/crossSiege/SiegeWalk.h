// The player of the practice account in the city siege, from his sign-up to the battlefield.
#pragma once
#include "WalkTest.h"

class SiegeWalk : public WalkTest {
protected:
    void open() {
        visit("Cross-Server");
        press("City Siege");
    }

    void signUp() {
        open();
        EXPECT_TRUE(sees("The 100 strongest players take part."));
        look("siege_rules");
        back();
        press("Sign Up");
    }

    // Needs the Squads tab and picks attackers by the power on their buttons. The two OKs finish
    // the deployment and bring the page back.
    void deploy(const char* day, const std::vector<const char*>& attackers) {
        press(day, "Deploy");
        for (const char* attacker : attackers) press(attacker);
        press("OK");
        press("OK");
    }

    void awaitBattle() {
        EXPECT_TRUE(sees("Deployment ends in 00:0")) << "with a minute to build";
        passTime(60'000);
        press("Battlefield");
    }

    void goToBattle() {
        signUp();
        deploy("Day 1", {"1,610"});
        // Day 2 comes last on purpose: the wait shrinks to a minute only when no day is open.
        deploy("Day 3", {"979"});
        EXPECT_FALSE(sees("Deployment ends in 00:0")) << "a day is still to be deployed";
        deploy("Day 2", {"1,112"});
        awaitBattle();
    }

    // Returns a handle on the court's map, so setting HP on it changes the battle itself.
    static Value wallOf(int serverId) { return court().block("SiegeMap")["Citys"][serverId]; }
};
