// The page of the delicacy event.
#pragma once

namespace catePage {
void showLeaderBoard();    // as it was fetched last
}
