// How large texts and images are, and where they stand, so that each language fits: one table for a family of screens.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

#include <map>
#include <string>

class UiMetrics {
public:
    UiMetrics(Value base, Value ofLanguage);
    // Throws for a key that the base table lacks, when the language has a table of its own.
    Value operator[](const std::string& key) const;

private:
    Value values;
    bool strict;
};

class I18nUiManager {
public:
    I18nUiManager();
    // `i18nUiManager()["ACTIVITY"]["PROTITLE_SIZE"]`: the language's value, or else the base table's.
    const UiMetrics& operator[](const std::string& table);

private:
    Value listOf(const std::string& language);

    const std::string clientLanguage;
    std::map<std::string, UiMetrics> tables;    // by folder and name
    Value lists = Value::table();               // by language: the names of its tables
};

inline I18nUiManager& i18nUiManager() { return module<I18nUiManager>(); }
