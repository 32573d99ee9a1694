/*
 * Turns a Face into the names of pictures. The faceOf... functions gather kind, id, sex, costume
 * and dyes from the game's data; the methods of Face then look for a picture of its own with
 * artOf() and write down the skin's parts with partsOf(), and art::orSkin() gets both. Every
 * choice among the skin's parts is arithmetic on seedOf() or on the costume's number, without
 * chance or stored state, so equal faces give equal names.
 */
#include "ui/Face.h"

#include "engine/display/standIns.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/family/clothes/ClothesMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/tableRows.h"
#include "scene/page/view/inEnglish.h"
#include "ui/art.h"

#include <array>
#include <cstdlib>

namespace {
using Names = std::initializer_list<const char*>;

// The lists that tell people apart have lengths without a common divisor: only after some hundred ids do a hat, a robe
// and a beard meet again.
const char* oneOf(Names names, std::int64_t id) { return names.begin()[std::size_t(id) % names.size()]; }

// The place in a list is the remainder of the id, so adding or removing an entry changes the looks
// of nearly everybody. Id 12 takes robe 12 % 11 = 1, the second; with a twelfth robe it would take
// the first.
constexpr std::array robes{"#C24A38", "#3C8E92", "#D1A23C", "#5A62A8", "#4E9A68", "#A84A78", "#4A7FB5", "#D9813C",
    "#8A5AA6", "#8B9A46", "#71838C"};
constexpr std::array costumes{"#8E2F5C", "#2F6E8E", "#B5512E", "#3F7A4E", "#5B4394", "#A8852C", "#9C3B34"};

struct Head {    // hair, what is worn on it
    const char *hair, *worn;
};
constexpr std::array ministers{Head{"hair_man", "cap_wings"}, Head{"hair_knot", "cap_guan"},
    Head{"hair_man", "cap_scholar"}, Head{"hair_knot", "cap_band"}, Head{"hair_man", "cap_ridged"},
    Head{"hair_man", "cap_straw"}, Head{"hair_man", "cap_helmet"}};
constexpr std::array consorts{Head{"locks_buns", "pin_flowers"}, Head{"locks_high", "pin_gold"},
    Head{"locks_loose", "pin_chain"}, Head{"locks_side", "pin_peony"}, Head{"locks_loops", "pin_ribbons"},
    Head{"locks_loose", "pin_veil"}, Head{"locks_braid", "pin_phoenix"}, Head{"locks_low", "pin_gold"}};
constexpr std::array youngMen{Head{"hair_knot", "cap_guan"}, Head{"hair_man", "cap_scholar"},
    Head{"hair_boy", "cap_boy"}, Head{"hair_knot", "cap_band"}};
constexpr std::array emperors{Head{"hair_man", "cap_fur"}, Head{"hair_man", "cap_emperor"},
    Head{"hair_knot", "cap_guan"}, Head{"hair_man", "cap_dragon"}, Head{"hair_man", "cap_crown"}};
constexpr std::array empresses{Head{"locks_loose", "pin_chain"}, Head{"locks_side", "pin_peony"},
    Head{"locks_braid", "pin_phoenix"}, Head{"locks_high", "pin_gold"}, Head{"locks_buns", "pin_crown"}};
constexpr std::array boys{Head{"hair_boy", "cap_boy"}, Head{"hair_man", "cap_tiger"}, Head{"hair_boy", "cap_band"}};
constexpr std::array girls{
    Head{"locks_buns", "pin_girl"}, Head{"locks_loops", "pin_ribbons"}, Head{"locks_low", "pin_flowers"}};

template <std::size_t size> Head headIn(const std::array<Head, size>& heads, std::int64_t id) {
    return heads[std::size_t(id) % size];
}

// A woman among the ministers gets her head from the empresses' list, a man among the consorts
// from that of the young men. Soldiers all have the same head, whatever their id.
Head headOf(const Face& face, std::int64_t id) {
    switch (face.kind) {
    case Face::minister: return face.isWoman ? headIn(empresses, id) : headIn(ministers, id);
    case Face::consort: return face.isWoman ? headIn(consorts, id) : headIn(youngMen, id);
    case Face::heir: return face.isWoman ? headIn(girls, id) : headIn(boys, id);
    case Face::soldier: return {"hair_man", "cap_helmet"};
    case Face::ruler: break;
    }
    return face.isWoman ? headIn(empresses, id) : headIn(emperors, id);
}

// Writes down the parts of a picture, the lowest first.
class Parts {
public:
    explicit Parts(const char* cut) : names(cut) {}
    // The first part follows a colon, the others a plus:
    // "robe:person_robe_cross#C24A38+person_trim_cross". A tint is simply appended to its part.
    void add(const std::string& part, const std::string& tint = "") {
        names += (hasAny ? "+person_" : ":person_") + part + tint;
        hasAny = true;
    }
    std::string names;

private:
    bool hasAny = false;
};

// What the skin says of a foe decides alone. Otherwise the helmet tells, which among ministers
// falls to the ids with remainder 6 by 7, such as 6 and 13.
bool isArmed(const Face& face, std::int64_t id) {
    return face.foe ? face.foe["isArmed"] == true : headOf(face, id).worn == std::string("cap_helmet");
}

// Adds two parts, the robe and then its trimmings above it. A costume changes the robe's colour
// and, for an unarmed man, its cut to the mantle; an armed one keeps his armour but gets the
// costume's trimmings.
void addClothes(Parts& parts, const Face& face, std::int64_t id) {
    const std::string undyed = face.costume ? costumes[std::size_t(std::abs(face.costume)) % costumes.size()]
                                            : robes[std::size_t(id) % robes.size()];
    // Place 1 of the dyes is the robe, 2 the trimmings. An undyed robe falls back to its colour
    // from the lists, undyed trimmings to no tint.
    const std::string colour = face.dyes[1].text(undyed), trimmings = face.dyes[2].text();
    const char* cut = isArmed(face, id) ? "armour" : oneOf({"cross", "round"}, id / 2);
    if (face.isWoman) parts.add(id % 3 == 1 ? "robe_shawl" : "robe_lady", colour);
    else parts.add(std::string("robe_") + (face.costume && !isArmed(face, id) ? "mantle" : cut), colour);
    parts.add(std::string("trim_") + (face.costume ? "costume" : face.isWoman ? "lady" : cut), trimmings);
}

void addWoman(Parts& parts, const Face& face, std::int64_t id) {
    const Head head = headOf(face, id);
    const std::string hair = oneOf({"#22343B", "#4A3026", "#22343B", "#6E3A2A", "#2B2B45"}, id / 2);
    const bool isChild = face.kind == Face::heir;
    // Must come before the clothes: this is the hair that falls behind the back. Loose locks need
    // it with every id, other styles have it with odd ones, and children never.
    if (!isChild && (id % 2 == 1 || head.hair == std::string("locks_loose"))) parts.add("locks_long", hair);
    addClothes(parts, face, id);
    parts.add(isChild ? "face_child" : "face_lady");
    parts.add(isChild ? oneOf({"eyes_round", "eyes_lady"}, id) : oneOf({"eyes_lady", "eyes_dreamy", "eyes_proud"}, id));
    parts.add("brows_lady", hair);
    parts.add(isChild ? "mouth_smile" : oneOf({"mouth_lady", "mouth_lady_smile"}, id / 3));
    parts.add(head.hair, hair);
    parts.add(head.worn);
}

// Goes from the robe up to the hat, so that each part covers the one before. The ids are divided
// by 1, 2 or 3 before choosing, which keeps eyes, brows and mouth from changing in step.
void addMan(Parts& parts, const Face& face, std::int64_t id, bool isWhole) {
    const Head head = headOf(face, id);
    const bool isYoung = face.kind == Face::heir || face.kind == Face::consort, isChild = face.kind == Face::heir;
    // Three and eight have no common divisor, so eight ids in a row get eight different ages. Id 5
    // gives 15 % 8 = 7, white hair and the old face; id 2 gives 6, grey.
    const int age = isYoung ? 0 : int(id * 3 % 8);    // up to 5 his hair is dark, then it turns grey and white
    const std::string hair = age == 7 ? "#E9E6DE" : age == 6 ? "#8E979A" : age == 4 ? "#4A3426" : "#22343B";
    addClothes(parts, face, id);
    // Only pictures that show the body have the badge. Its number runs from 1 to 6: id 12 wears
    // badge_1.
    if (isWhole && face.kind == Face::minister && !isArmed(face, id) && !face.costume)
        parts.add("badge_" + std::to_string(id % 6 + 1));
    parts.add(isChild ? "face_child" : age >= 6 ? "face_old" : oneOf({"face_man", "face_broad"}, id / 3));
    parts.add(isChild ? oneOf({"eyes_round", "eyes_merry"}, id)
                      : oneOf({"eyes_round", "eyes_keen", "eyes_calm", "eyes_merry", "eyes_tired"}, id / 2));
    parts.add(isYoung ? "brows_even"
                      : oneOf({"brows_even", "brows_stern", "brows_thick", "brows_arched", "brows_long"}, id / 3),
        hair);
    parts.add(isYoung ? oneOf({"mouth_smile", "mouth_laugh"}, id / 2)
                      : oneOf({"mouth_smile", "mouth_stern", "mouth_laugh"}, id));
    // As many as the list below has entries; its empty first one stands for no beard and is never
    // added. Halving a ruler's id lets odd numbers reach all six: 1, 3, 5, 7, 9 give beards 1 to
    // 5, and 11 gives none.
    constexpr int beards = 6;
    // All emperors have odd numbers.
    if (const auto beard = (face.kind == Face::ruler ? id / 2 + 1 : id) % beards; !isYoung && beard > 0)
        parts.add(
            oneOf({"", "beard_moustache", "beard_full", "beard_goatee", "beard_long", "beard_strands"}, beard), hair);
    parts.add(head.hair, hair);
    // A foe wears what the skin names for him, if it names anything.
    parts.add(face.foe["worn"].text(head.worn));
}

const char* groundOf(const Face& face, std::int64_t id) {
    if (face.kind == Face::ruler) return "#EBCF86";
    if (face.foe) return "#D9A08C";
    // The kind shifts the choice, so a minister and a consort with the same id differ: for id 3
    // they get entries 7 % 5 = 2 and 8 % 5 = 3.
    return oneOf({"#BFD6C8", "#E6C8B4", "#C3D2E4", "#DCD3A6", "#D8C6DC"}, id * 2 + face.kind);
}

// Makes any id fit for choosing from lists, where a negative one would turn into a huge index. The
// remainder is taken first, because abs() of the smallest 64-bit number overflows. -7 becomes 7,
// and 1200345 becomes 345.
std::int64_t seedOf(const Face& face) { return std::abs(face.id % 100000); }

// `isWhole` is false for the head alone: that picture has a ground behind it and no badge.
std::string partsOf(const Face& face, const char* cut, bool isWhole) {
    const std::int64_t id = seedOf(face);
    Parts parts(cut);
    if (!isWhole) parts.add("ground", groundOf(face, id));
    // A beast is made of the skin's own list of parts, each with a name and a tint, and gets
    // nothing of a person.
    for (const Value part : face.foe["beast"].items()) parts.add(part[1].text(), part[2].text());
    if (face.foe["beast"]) return parts.names;
    if (face.isWoman) addWoman(parts, face, id);
    else addMan(parts, face, id, isWhole);
    return parts.names;
}

// By the place that each colours. One whose name tells nothing has the look of its number.
Value dyesOf(const Value& colours) {
    const Value dyes = Value::table();
    for (const Value& item : colours.items()) {
        const Value dye = clothesMod().getTcClothesColorByColorItemId(item);
        // The index is held within the list, so a ColorId of 40 takes the last robe's colour. This
        // is the fallback for a dye whose name the skin has no colour for.
        const std::string other = robes[dye["ColorId"].within(0, int(robes.size()) - 1)];
        // Without a positive ColorId the place stays out of the table, which addClothes() reads as
        // undyed.
        if (dye["ColorId"].integer() > 0)
            dyes.set(
                dye["ItemPositionId"], skinRule("dyes", page::inEnglish(dye["Name"].text()))["colour"].text(other));
    }
    return dyes;
}

// Only players, and those who wear a costume, have files of their own. A dyed robe is drawn by the skin.
art::Looks artOf(const Face& face) {
    // Without a costume, or without a row for it, the looks stay empty and the skin draws him.
    if (face.kind == Face::minister || face.kind == Face::consort) {
        const Value costume = face.costume ? configRow("TcCostume", {{"CostumeId", face.costume}}) : Value();
        return costume ? art::ofCostume(costume) : art::Looks();
    }
    // The number of a codex image could also be that of some clothes, whose picture would then be
    // shown by mistake.
    if (face.kind != Face::ruler || face.isOfCodex) return {};
    const Value head = configRow("TcItemHead", {{"ItemId", face.id}});
    // Costume 0 stands for the clothes of the start, which have the number of the face.
    const Value clothes = configRow("TcItemClothes", {{"ItemId", face.costume ? face.costume : face.id}});
    // Dyes rule out only the picture of the clothes; the head keeps its own.
    art::Looks looks = clothes && face.dyes.size() == 0 ? art::ofClothes(clothes) : art::Looks();
    if (head) looks.head = art::ofHead(head);
    return looks;
}

// The same in every language.
std::int64_t idByName(const std::string& english) {
    // Stays between 0 and 9972, and an empty name gives 0. For "ab" it is 97 * 31 + 98 = 3105. The
    // cast matters because char is signed on some platforms, where letters beyond ASCII would
    // count as negative.
    std::int64_t id = 0;
    for (const char letter : english) id = (id * 31 + std::uint8_t(letter)) % 9973;
    return id;
}
}

std::string Face::head() const { return art::orSkin(artOf(*this).head, partsOf(*this, "head", false)); }
std::string Face::figure() const { return art::orSkin(artOf(*this).figure, partsOf(*this, "figure", true)); }
std::string Face::bust() const { return art::orSkin(artOf(*this).half, partsOf(*this, "bust", true)); }

std::string Face::robe() const {
    Parts parts("robe");
    addClothes(parts, *this, seedOf(*this));
    return art::orSkin(artOf(*this).robe, parts.names);
}

// The face's number also decides the sex, and clothes with that same number become costume 0: face
// 3 in clothes 3 wears the everyday robe, in clothes 5 costume 5.
Face faceOfPlayer(const Value& smallHeadId, const Value& clothesId, const Value& colours) {
    const std::int64_t id = smallHeadId.integer(1);
    // Without a row in the server's table, the odd ones are men.
    const std::int64_t sex = configRow("TcItemHead", {{"ItemId", id}})["Sex"].integer(id % 2);
    // The clothes of the start come with the face.
    return {.kind = Face::ruler,
        .id = id,
        .isWoman = sex == 0,
        .costume = isSameId(clothesId, id) ? 0 : clothesId.integer(),
        .dyes = dyesOf(colours)};
}

Face faceOfRuler(const Value& clothesId, const Value& colours) {
    // The colours are asked for these clothes, so a call that names other clothes but no colours
    // gets the ones chosen for those.
    const Value worn = clothesId ? clothesId : roleMod().getHeadId();
    return faceOfPlayer(roleMod().getSmallHeadId(), worn, colours ? colours : clothesMod().getAllColorItemIdList(worn));
}

// The image is set as the costume afterwards, not passed as clothes: faceOfPlayer() would turn it
// into 0 if it had the number of the face.
Face faceOfFigure(const Value& imageId) {
    Face face = faceOfPlayer(roleMod().getSmallHeadId());
    face.costume = imageId.integer();
    face.isOfCodex = true;
    return face;
}

Face faceOfMinister(const Value& id, const Value& costumeId) {
    const Value costume = costumeId ? costumeId : ministerCfgMod().getMinisterCurrentCostumeId(id).first;
    return {Face::minister, id.integer(1), false, costume.integer()};
}

Face faceOfOwnMinister(const Value& id) {
    Face face = faceOfMinister(id);
    // The sex of the crown prince is asked only for his own id; every other minister is a man.
    face.isWoman = id == int(SPEC_MINISTER_ID::PRINCE) && princeMansionMod().getCrownPrinceSexual() == 0;
    return face;
}

Face faceOfConsort(const Value& id, const Value& costumeId) {
    const Value costume = costumeId ? costumeId : haremMod().getConcubineCostumeId(id).first;
    return {Face::consort, id.integer(1), haremMod().getConcubineSex(id) == HaremMod::woman, costume.integer()};
}

Face faceOfHeir(const Value& heir) { return {Face::heir, heir["Id"].integer(1), heir["Sexual"] == 0}; }

// The name gives both the seed and the skin's rule. Without a rule he is a common soldier with
// helmet and armour.
Face faceOfFoe(const Value& name) {
    const std::string english = page::inEnglish(name.text());
    return {.kind = Face::soldier, .id = idByName(english), .foe = skinRule("foes", english)};
}

// Goes from the surest knowledge to the vaguest: the player himself, a consort by id, a minister
// found by name, and at last a face made from the name alone. Thus somebody known from the court
// looks the same in a story.
Face faceOfSpeaker(const Value& role) {
    const Value kind = role["kind"], name = role["name"];
    if (kind == "player") return faceOfRuler();
    if (kind == "consort" && role["id"]) return faceOfConsort(role["id"]);
    if (const Value known = configRow("TcMinister", {{"Name", name}}); known && kind == "minister")
        return faceOfMinister(known["Id"]);
    const std::int64_t id = idByName(page::inEnglish(name.text()));
    // Without an id there is no sex to look up, so she is taken for a woman.
    if (kind == "consort") return {Face::consort, id, true};
    return {kind == "minister" ? Face::minister : kind == "soldier" ? Face::soldier : Face::ruler, id};
}
