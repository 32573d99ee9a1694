#pragma once
#include "value/value.h"

// What lies in the bag, in the order in which it is shown. Nobody may change this list.
Value bagItems();
