// Some consorts can be shown as men. The form decides their names, texts, pictures and costumes. It is 0 for a man and 1
// for a woman, the reverse of the `Sex` that the server keeps.
#pragma once
#include "value/value.h"

#include <string>

class ConcubineForms {
public:
    enum Form { man = 0, woman = 1 };

    int getClientConcubineSex(const Value& serverSex = {}) const;    // none: of a consort whom the player does not have
    int getConcubineSex(const Value& concubineId) const;
    bool getBoyConcubine(const Value& concubineId) const;    // shown to this player as a man before joining
    bool getHaveMale(const Value& concubineId) const;
    void setConcubineSex(const Value& concubineId, const Value& serverSex);
    Value getFirstReborn(const Value& concubineId) const;    // 1 once the sex was changed

    std::string getConcubineName(const Value& concubineId, const Value& form = {}) const;
    std::string getConcubineExplain(const Value& concubineId) const;
    Value getTcConcubineTitleWordCfg(const Value& title, const Value& form) const;
    Value getConcubineWordCfg(const Value& concubineId) const;
};
