// The order in which this player last saw the ministers to choose from: 1 from the strongest, -1 from the weakest, none
// before the first choice. Features take it to propose a minister.
#pragma once
#include "value/value.h"

Value pickerOrder();
void savePickerOrder(int order);
