// Looks for the copies of a language among the loose files of a development tree, so that a new one shows at once.
#pragma once
#include "i18n/AtlasIndexes.h"
#include "i18n/LanguageCopies.h"

#include <map>
#include <set>

class ProbedCopies : public LanguageCopies {
public:
    explicit ProbedCopies(const std::string& code) : LanguageCopies(code), language(code) {}

    std::string tableFolder() const override;
    std::string asset(const std::string& path) override;
    std::string table(const std::string& path) override;    // of the language that a developer picked, if one is
    std::string frame(const std::string& pack, const std::string& name) override;

private:
    bool isThere(const std::string& path);
    std::string findTable(const std::string& ownPath, const std::string& path);

    const std::string language;
    std::set<std::string> found;                  // below the resources. What was not there may come yet
    std::map<std::string, std::string> tables;    // by the language's own path: where it lies, or nowhere
    AtlasIndexes indexes;
};
