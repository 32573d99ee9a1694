// The tutorials that begin on the main screen. Their scripts are the table `guideCfgs`, by their names.
#pragma once

// The first that has steps left for this player runs. `asksForReview`: when the pavilion's has ended.
void startMapTutorials(bool asksForReview);
