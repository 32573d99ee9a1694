// The server sends each configuration table as a list of rows; the built-in ones have forms of their own.
#pragma once
#include "value/value.h"

#include <string_view>

Value reshaped(std::string_view table, const Value& rows);    // the rows themselves stay as they are

// Of the tables that say which players may see what.
Value splitByVisibility(const Value& rows);
Value mergedByClass(const Value& rows);
Value mergedWithBase(const Value& rows);
