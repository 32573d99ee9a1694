// The whole client on the practice server. It is noon on 1 May 2026, and the clock goes on with `passTime`.
#pragma once
#include "ClientTest.h"
#include "practice/Court.h"
#include "ui/Finger.h"

class PracticeTest : public ClientTest {
protected:
    PracticeTest();

    static Court& court();    // what a test changes there before `enter`, the login brings

    // Starts the client anew, in this language, and taps the way in to the main screen.
    void enter(const std::string& language = "en");
    bool hasSeenInvitations = true;    // else they greet the player there
};
