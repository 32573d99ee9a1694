// The road from the program's start to the login screen, and the way back to its beginning.
#pragma once

namespace game {
void start();

// From the publisher's screen on. Everything is loaded anew after an update, or when `isComplete` asks for it.
void reStart(bool isComplete = false);
}
