// How somebody looks: his id chooses among the skin's faces, hair, beards, hats and robes, so he is the same everywhere
// and nobody else at court has his looks.
#pragma once
#include "value/value.h"

#include <string>

struct Face {
    enum Kind { ruler, minister, consort, heir, soldier } kind = ruler;
    std::int64_t id = 1;
    bool isWoman = false;
    std::int64_t costume = 0;    // changes the robe; 0: the one of every day

    // The names of his pictures.
    std::string head() const;
    std::string figure() const;
};

// A player's face follows `smallHeadId` alone.
Face faceOfPlayer(const Value& smallHeadId, const Value& clothesId = {});
Face faceOfRuler(const Value& clothesId = {});                        // the player's own; none: the clothes he wears
Face faceOfMinister(const Value& id, const Value& costumeId = {});    // none: what he wears
Face faceOfConsort(const Value& id, const Value& costumeId = {});
Face faceOfHeir(const Value& heir);       // {Id, Sexual}
Face faceOfSpeaker(const Value& role);    // of a story: {name, kind}. Whoever has no kind is a ruler
inline Face faceOfSoldier(const Value& id = 1) { return {Face::soldier, id.integer(1)}; }
