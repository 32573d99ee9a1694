// A finger on the posters and screens of the rankings.
#pragma once
#include "ui/Finger.h"
#include "ui/shown.h"

#include <algorithm>

namespace rankTouches {
inline bool showsPosters() { return timesShown("First Prize") == 1; }

inline void tapAndWait(float x, float y, double ms = 20) {
    tapAt(x, y);
    passTime(ms);
}
inline void tapEntry(int number) { tapAt(100, 59 + 96 * float(number)); }
inline void tapPoster() { tapAndWait(300, 220); }
inline void tapFigure() { tapAndWait(568, 380); }
inline void closeAwardBox() { tapAndWait(980, 62, 300); }
}
