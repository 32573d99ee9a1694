// Scripts of tutorials name their texts, so that one script serves every language.
#pragma once
#include "value/value.h"

// A copy in which "$WELCOME" has become that text of the table GUIDE.
Value withTexts(const Value& script);
