#include "ui/Face.h"

#include "ClientTest.h"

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
            for (int i = 0; i < people; i++) heads.insert(Face{kind, 1 + i * step + isWoman, isWoman}.head());
            EXPECT_EQ(heads.size(), people) << kind << isWoman;
        }
}

TEST_F(FaceTest, ACostumeChangesTheRobeAndNotTheFace) {
    const std::string plain = Face{Face::minister, 5}.figure(), dressed = Face{Face::minister, 5, false, 801}.figure();
    const auto faceOf = [](const std::string& name) { return name.substr(name.find("person_face")); };
    EXPECT_NE(plain, dressed);
    EXPECT_EQ(faceOf(plain), faceOf(dressed));
}

TEST_F(FaceTest, APlayersPortraitDecidesWhetherItIsAWoman) {
    setTable("TcItemHead", R"([{"ItemId": 31, "Sex": 0}])");
    EXPECT_TRUE(faceOfPlayer(31).isWoman);
    EXPECT_FALSE(faceOfPlayer(33).isWoman);
    EXPECT_TRUE(faceOfPlayer(34).isWoman);
}
}
