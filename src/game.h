// The start of the client, and starting it again.
#pragma once

namespace game {
void reStart();    // from the publisher's screen on; an update that was applied loads everything anew
}
