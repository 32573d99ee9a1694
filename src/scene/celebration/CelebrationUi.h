// The anniversary's boxes that other features open.
#pragma once

void createCelebrationCardPoster();
