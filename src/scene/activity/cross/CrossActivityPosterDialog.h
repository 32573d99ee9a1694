#pragma once
// The ways into the cross-server rankings.
#include "ui/widgets/View.h"

// Of the ranking that `getCrossActivityData` has fetched.
void showCrossActivityPosterDialog();
// Of the one that `getCrossActivitySignInfoData` has fetched.
std::shared_ptr<View> createSignInfoGroup();

// The reminders to sign up; null when none is due.
std::shared_ptr<View> createWuxingJoinTipsBox();
std::shared_ptr<View> createEquipmentJoinTipsBox();
