// The copies of a language as the build has listed them (tools/language-paths): nothing is looked up on the disk.
#pragma once
#include "i18n/LanguageCopies.h"
#include "value/value.h"

class ListedCopies : public LanguageCopies {
public:
    explicit ListedCopies(const std::string& language);

    std::string asset(const std::string& path) override;
    std::string table(const std::string& path) override;
    std::string frame(const std::string& pack, const std::string& name) override;
    bool hasSheet(const std::string& name) override { return bool(spritePathCfg[name]); }

private:
    Value assetsPathCfg, configsPathCfg, packImgPathCfg, spritePathCfg;
};
