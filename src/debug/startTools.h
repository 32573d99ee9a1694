// What developers and maintainers see from the start on.
#pragma once

void showBranch();               // of the sources
void showMaintenanceBanner();    // until it is tapped
void showStartTools();           // those that the development switches ask for
