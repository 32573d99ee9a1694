/*
 * Checks the search for a single frame of a packed sheet among the loose files it was packed from.
 * The sheet's index, a .tps file, is found by the name of the pack, and its entries tell which
 * folders and files to look at, with the language's copies in mind. Where an index lies is
 * recorded in the documents folder, so that a later start need not search for it.
 */
#include "i18n/ProbedCopies.h"

#include "ClientTest.h"
#include "engine/files.h"
#include "engine/jsonFile.h"

namespace {
const std::string own = "i18n/delete/es-es/";

class ProbedCopiesTest : public ClientTest {
protected:
    ProbedCopiesTest() { files::setRoot(Folder::resources, documents / "resources"); }

    void write(const std::string& path, const std::string& content = " ") {
        files::write(Folder::documents, "resources/" + path, content);
    }
    // Each entry becomes a filename element, as a folder or a file relative to the index.
    void writeIndex(const std::string& path, std::initializer_list<const char*> entries) {
        std::string list;
        for (const char* entry : entries) list += std::string("<filename>") + entry + "</filename>";
        write(path, "<data><struct><key>files</key><array>" + list + "</array></struct></data>");
    }
    // A new object for every question keeps nothing in memory, so only the record on disk carries
    // over, as after a restart.
    static std::string frame(const char* pack, const char* name) { return ProbedCopies("es-es").frame(pack, name); }
};
}

TEST_F(ProbedCopiesTest, AFrameIsSoughtWhereItsSheetWasPackedFrom) {
    // From a/b/c, "../../up" is a/up. The entry for secret climbs six levels out of a folder five
    // deep and so leaves the resources; plan must not be found.
    const std::initializer_list<const char*> entries = {
        "", "../../up", "inner", "listed.png", "../absent.jpg", "../../../../../../secret", "/etc"};
    writeIndex("assets/delete/a/b/c/aa-court.tps", entries);
    writeIndex("assets/delete/half_concubine_img_1/aa-half_concubine_img_1.tps", {"./", "listed.png"});
    for (const char* path : {"assets/delete/a/b/c/inner/deep/", "assets/delete/a/up/deep/"})
        write(path + std::string("x"));
    for (const char* path : {"a/b/c/here.jpg", "a/b/c/both.jpg", "a/up/both.png", "a/up/up.jpg", "a/up/up.png",
             "a/up/deep/no.png", "a/b/c/inner/deep/deep.png", "a/b/c/inner/deep/listed.png", "a/b/absent.png"})
        write(own + "assets/delete/" + path);
    write("assets/delete/a/b/c/listed.png");
    write("assets/delete/a/b/c/base.png");
    write("assets/delete/half_concubine_img_1/base.png");
    write("secret/plan.png");
    // Within one folder up.png comes before up.jpg. The entry listed.png names a single file, so
    // the copy in inner/deep does not count. A frame that only the base has gives nothing for
    // court, but is returned for half_concubine_img_1.
    const struct {
        const char *pack, *name;
        std::string path;
    } cases[] = {
        {"court", "here", own + "assets/delete/a/b/c/here.jpg"},
        {"court", "both", own + "assets/delete/a/b/c/both.jpg"},    // the folders count before the endings
        {"court", "up", own + "assets/delete/a/up/up.png"},
        {"court", "no", ""},    // folders reached upwards are not searched deeper
        {"court", "deep", own + "assets/delete/a/b/c/inner/deep/deep.png"},
        {"court", "listed", "assets/delete/a/b/c/listed.png"},    // and never sought in a folder
        {"court", "absent", ""},
        {"court", "base", ""},
        {"court", "plan", ""},
        {"half_concubine_img_1", "base", "assets/delete/half_concubine_img_1/base.png"},
        {"half_concubine_img_1", "listed", ""},
    };
    for (const auto& [pack, name, path] : cases) EXPECT_EQ(frame(pack, name), path) << name;
}

TEST_F(ProbedCopiesTest, AnIndexFoundOnceIsFoundAtOnceAfterARestart) {
    writeIndex("assets/delete/deep/down/aa-court.tps", {"./"});
    write(own + "assets/delete/deep/down/seal.png");
    const std::string found = own + "assets/delete/deep/down/seal.png";
    EXPECT_EQ(frame("court", "seal"), found);
    const Value record = readJson(Folder::documents, "tpsFileDocument");
    EXPECT_EQ(record["court"], (documents / "resources/assets/delete/deep/down/aa-court.tps").string());

    // A record that is of no use is made anew.
    for (const std::string& recorded :
        {std::string("{"), "{\"court\": \"" + (documents / "resources/gone.tps").string() + "\"}",
            std::string(R"({"court": "/etc/passwd"})"), std::string("[]")}) {
        files::write(Folder::documents, "tpsFileDocument", recorded);
        EXPECT_EQ(frame("court", "seal"), found) << recorded;
        EXPECT_TRUE(readJson(Folder::documents, "tpsFileDocument").sameContent(record)) << recorded;
    }
    EXPECT_EQ(std::exchange(reports, {}).size(), 1u) << "the broken record";
    // The record still leads to this index, but without readable entries there are no folders to
    // search, although seal.png is still there.
    write("assets/delete/deep/down/aa-court.tps", "<data><struct>");
    EXPECT_EQ(frame("court", "seal"), "");
    EXPECT_EQ(std::exchange(reports, {}), std::vector<std::string>{"damaged: assets/delete/deep/down/aa-court.tps"});
}
