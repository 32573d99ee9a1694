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
    Value foe = {};              // of a soldier: what the skin knows of his kind
    Value dyes = {};             // the colours of his robe and of its trimmings; none: undyed
    bool isOfCodex = false;      // what he wears is no clothes, though its number may be that of some

    // The names of his pictures.
    std::string head() const;
    std::string figure() const;
    std::string bust() const;    // small, with what he wears
    std::string robe() const;    // that alone
};

// A player's face follows `smallHeadId` alone. The colours of his clothes are a list of items.
Face faceOfPlayer(const Value& smallHeadId, const Value& clothesId = {}, const Value& colours = {});
// The player's own; none: the clothes that he wears, and the colours that he has chosen for them.
Face faceOfRuler(const Value& clothesId = {}, const Value& colours = {});
Face faceOfFigure(const Value& imageId);                              // the player as an image of the codex shows him
Face faceOfMinister(const Value& id, const Value& costumeId = {});    // none: what he wears
Face faceOfOwnMinister(const Value& id);    // who may be the crown princess. Those of other players have the same id
Face faceOfConsort(const Value& id, const Value& costumeId = {});
Face faceOfHeir(const Value& heir);       // {Id, Sexual}
Face faceOfSpeaker(const Value& role);    // of a story: {name, kind, id}. Whoever has no kind is a ruler
Face faceOfFoe(const Value& name);        // a pirate, a general, a tiger: the words of the name tell
inline Face faceOfSoldier(const Value& id = 1) { return {Face::soldier, id.integer(1)}; }
