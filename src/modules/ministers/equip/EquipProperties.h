// What equipment is worth. A property record has four entries, one for each attribute, in each of its parts
// `Attribute`, `Aptitude`, `AptitudeRatio` and `Buff`; a buff is a pair of a value and a percentage.
// A worn set is a list or a map of pieces or of their uids.
#pragma once
#include "value/value.h"

#include <utility>

class EquipProperties {
public:
    // The rows of one piece
    struct Rows {
        Value EquipmentCfg, QualityCfg, StageCfg, EquipmentLvCfg;
        bool IsLegal = false;    // all are there
    };
    std::pair<Value, Rows> getEquipAddProperty(const Value& piece) const;
    Value getEquipListAddAttribute(const Value& pieces) const;    // of a worn set, with its suit

    Value checkSuitByEquipList(const Value& pieces) const;           // the row of the suit that a worn set makes
    Value getEquipSuitCfgList(const Value& equipmentId) const;       // the kinds of its suit, itself first
    Value getSuitAddPropertStringList(const Value& suitId) const;    // for each suit level a heading and lines

    std::int64_t getEquipArtifactScore(const Value& piece) const;
    std::pair<std::int64_t, std::int64_t> getEquipArtifactScoreDiff(const Value& first, const Value& second) const;

    // Lines for the player to read. As templates they are triples: the text with "{num}", the number, what follows.
    // An attribute that gains nothing has no line, or a 0 in its place.
    Value getAddPropertyStrList(const Value& property, bool asTemplates = false, bool withZeros = false) const;
};
