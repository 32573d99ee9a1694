/*
 * Checks which face and figure a person gets. The looks are compared by the names that head() and
 * figure() return, so equal names mean equal looks. Where the sex or the dress depends on tables
 * or on the player's own data, the test sets these first and then asks the matching faceOf
 * function.
 */
#include "ui/Face.h"

#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "ui/HaremUi.h"
#include "ui/shown.h"

#include <set>

namespace {
using FaceTest = ClientTest;

TEST_F(FaceTest, NobodyAtCourtLooksLikeAnother) {
    for (const Face::Kind kind : {Face::ruler, Face::minister, Face::consort, Face::heir})
        for (const bool isWoman : {false, true}) {
            std::set<std::string> heads;
            constexpr int people = 50;
            // Where rulers are concerned, men have the odd numbers and women the even ones.
            const int step = kind == Face::ruler ? 2 : 1;
            // Rulers run through 1, 3 ... 99 for men and 2, 4 ... 100 for women; other kinds
            // through 1 to 50 and 2 to 51. The set drops equal heads, so 50 entries mean 50
            // different ones.
            for (int i = 0; i < people; i++) heads.insert(Face{kind, 1 + i * step + isWoman, isWoman}.head());
            EXPECT_EQ(heads.size(), people) << kind << isWoman;
        }
}

TEST_F(FaceTest, ACostumeChangesTheRobeAndNotTheFace) {
    const std::string plain = Face{Face::minister, 5}.figure(), dressed = Face{Face::minister, 5, false, 801}.figure();
    // Keeps the name from the face part on, which leaves out the robe. If there is no such part,
    // substr throws and the test fails instead of comparing nothing.
    const auto faceOf = [](const std::string& name) { return name.substr(name.find("person_face")); };
    EXPECT_NE(plain, dressed);
    EXPECT_EQ(faceOf(plain), faceOf(dressed));
}

TEST_F(FaceTest, APlayersPortraitDecidesWhetherItIsAWoman) {
    // Sex 0 is a woman, and the table goes before the number: 31 is odd and would otherwise be a
    // man. 33 and 34 are not in it, so odd and even decide.
    setTable("TcItemHead", R"([{"ItemId": 31, "Sex": 0}])");
    EXPECT_TRUE(faceOfPlayer(31).isWoman);
    EXPECT_FALSE(faceOfPlayer(33).isWoman);
    EXPECT_TRUE(faceOfPlayer(34).isWoman);
}

TEST_F(FaceTest, OnlyThePlayersOwnCrownPrincessIsKnownAsAWoman) {
    // The number under which the crown prince stands among the ministers; his sex is read from
    // CrownPrince, where 0 is a woman.
    constexpr int prince = 100;
    for (const int sex : {0, 1}) {
        login({{"CrownPrince", {{"PrinceId", 4}, {"CrownPrinceSexual", sex}}}});
        EXPECT_EQ(faceOfOwnMinister(prince).isWoman, sex == 0);
        EXPECT_FALSE(faceOfOwnMinister(12).isWoman);
        // Without "own" the minister may be another player's, so the login data must not decide.
        EXPECT_FALSE(faceOfMinister(prince).isWoman);
    }
}

TEST_F(FaceTest, AConsortHasTheFormThatIsAskedForOrElseHerOwn) {
    login(Value::parse(R"({"TbConcubine": [{"CfgId": 3, "Sex": 0}, {"CfgId": 4, "Sex": 1}]})"));
    // Only the difference between the two is checked here, not which of them is the woman.
    const bool isThird = faceOfConsort(3).isWoman;
    EXPECT_NE(faceOfConsort(4).isWoman, isThird);
    // A sex that is asked for wins over her own, and here 1 means a woman, unlike in
    // CrownPrinceSexual. An empty one falls back to her own form.
    for (const auto& [id, sex, isWoman] : {std::tuple<int, Value, bool>{3, 0, false}, {3, 1, true}, {4, 0, false},
             {4, 1, true}, {3, {}, isThird}, {4, {}, !isThird}})
        EXPECT_EQ(shownImages("", haremUi().createConcubineImg(id, sex)).front()->picture().file,
            (Face{Face::consort, id, isWoman}.figure()))
            << id << sex.text();
}

TEST_F(FaceTest, FoesLookLikeWhatTheirNamesSay) {
    std::set<std::string> looks;
    // A word in the name picks the cap or the beast; the two tigers share one picture and differ
    // in the colour before the plus sign.
    for (const auto& [name, part] :
        {std::pair{"Pirate Captain", "cap_scarf"}, {"River Bandit", "cap_mask"}, {"The Rebel General", "cap_general"},
            {"Gate Guard", "cap_iron"}, {"Grey Wolf", "beast_wolf"}, {"White Tiger", "#FFFFFF+person_beast_tiger"},
            {"Tiger", "#F0A548+person_beast_tiger"}, {"Sea Serpent", "beast_serpent"}, {"Rival", "cap_helmet"}}) {
        const std::string head = faceOfFoe(name).head();
        EXPECT_NE(head.find(part), head.npos) << name << ": " << head;
        looks.insert(head);
    }
    EXPECT_EQ(looks.size(), 9);
    // The rest of the name counts too, so two pirates are not twins.
    EXPECT_NE(faceOfFoe("Pirate Scout").head(), faceOfFoe("Pirate Cook").head());
}

TEST_F(FaceTest, WhoeverIsNamedInAStoryHasOneFaceInEveryLanguage) {
    std::set<std::string> faces;
    for (const char* language : {"en", "es-es", "ru-ru"}) {
        setLanguage(language);
        // The name is read anew in each language, so it may be spelt differently while the face
        // has to stay.
        const Value name = cfgManager().contents("GUIDE")["CHANCELLOR"];
        // Both heads go into one entry, so a single entry at the end means that neither changed
        // with the language.
        faces.insert(faceOfSpeaker({{"name", name}, {"kind", "minister"}}).head() + faceOfFoe(name).head());
    }
    EXPECT_EQ(faces.size(), 1);
}

TEST_F(FaceTest, ADyeColoursTheRobeOfTheRulerWhoWearsIt) {
    setTable(
        "TcItemClothesColor", R"([{"ItemId": 22, "HeadId": 1, "ItemPositionId": 1, "ColorId": 1, "Name": "Cinnabar"},
        {"ItemId": 23, "HeadId": 1, "ItemPositionId": 1, "ColorId": 2, "Name": "Indigo"},
        {"ItemId": 21, "HeadId": 1, "ItemPositionId": 1, "ColorId": 0, "Name": "Undyed"}])");
    // The ruler wears clothes 1 and has chosen dye 22 for them, which faceOfRuler() without
    // arguments must find by itself.
    login({{"TbRole", {{"HeadId", 1}, {"SmallHeadId", 1}}},
        {"RoleClothesColor", Value::parse(R"([{"HeadId": 1, "DefaultColor": [22]}])")}});
    EXPECT_EQ(faceOfRuler().figure(), faceOfRuler(1, Value::list({22})).figure()) << "what he has chosen";
    EXPECT_NE(faceOfRuler().figure(), faceOfRuler(1, Value::list({23})).figure());
    // Dye 21 has ColorId 0 and must give the same figure as no dye.
    EXPECT_EQ(faceOfRuler(1, Value::list({21})).figure(), faceOfPlayer(1).figure()) << "undyed";
}
}
