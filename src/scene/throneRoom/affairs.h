// What the throne room does beside its levies, each in a box.
#pragma once

namespace throneRoom {
void openStores();
void openMemorials();
void openTraining();    // of the alliance's soldiers
}
