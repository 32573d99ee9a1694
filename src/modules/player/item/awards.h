// Awards that change more than a count. Their `Extra` is what the server made of them.
#pragma once
#include "value/value.h"

void saveExperience(const Value& award);
void saveIntimacy(const Value& award);
void saveDestiny(const Value& award);
void saveEquipment(const Value& award);
void saveImageItem(const Value& award);

// Newcomers at the court are introduced at once.
void saveMinister(const Value& award);
void saveConcubine(const Value& award);
