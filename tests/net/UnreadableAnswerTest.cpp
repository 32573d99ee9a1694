/*
 * Feeds the client answers that are damaged, foreign or wrongly packed and checks how it takes
 * them. Most tests send a request with ask(), hand over the answer with answerWith() and then look
 * at what the fixture has gathered, such as replies, toasts, notes and the state of the popup. Two
 * tests call netModule directly, because they are about the reading alone.
 */
#include "ScriptedServer.h"
#include "engine/Timer.h"
#include "engine/crypto/base64.h"
#include "engine/crypto/cipher.h"
#include "engine/files.h"
#include "modules/session/archive/ArchiveMod.h"
#include "net/netModule.h"
#include "runtime/Switches.h"
#include "ui/NetPopup.h"

#include <random>

using UnreadableAnswerTest = ScriptedServer;

TEST_F(UnreadableAnswerTest, AnUnreadableAnswerIsNotedWithoutTheSessionsKeys) {
    struct {
        int action;
        bool isShown;
    } cases[] = {{11307, true}, {9999, false}, {9998, false}};
    for (const auto& row : cases) {
        ask(row.action);
        answerWith({"<secret"});
        const Value noted = archiveMod().getReqErrorData();
        // Lists of a Value count from 1, so the index size() gives the last record.
        const Value error = noted[noted.size()];
        EXPECT_EQ(error["ActionId"], row.action);
        EXPECT_EQ(error["Url"], web.address());
        EXPECT_EQ(error["ErrorInfo"]["event"].text().find("secret") != std::string::npos, row.isShown) << row.action;
    }
}

// Whatever a server sends, the client goes on.
TEST_F(UnreadableAnswerTest, DamagedAnswersNeverGetThrough) {
    // The fixed seed damages the same bytes in each run, so a failure can be repeated.
    std::mt19937 random(1);
    const std::string good[] = {reply(R"({"Stat":0,"List":[1,{"A":2}]})"), R"({"code":"0","data":"{\"code\":0}"})"};
    for (const bool isEnciphered : {false, true}) {
        switches().BUILDVER = isEnciphered;
        const std::string packed = gzip(R"({"Stat":0})");
        for (int i = 0; i < 5000; ++i) {
            std::string body = isEnciphered ? packed : good[i % 2];
            // The count starts at 0 to 3 and runs down to 0, so one to four bytes are overwritten.
            for (int change = int(random() % 4); change >= 0; --change) body[random() % body.size()] = char(random());
            // The damage was done before enciphering and base64, so it reaches the unpacking
            // instead of stopping at the outer layers.
            if (isEnciphered) body = reply(toBase64(rc4("key", body)).c_str());
            // Every seventh body is also cut short, down to nothing when the remainder is 0.
            if (i % 7 == 0) body.resize(random() % body.size());
            const int action = i % 3 ? 10051 : SESSION::findRole;
            const Value read = netModule::bodyOf(action, {false, body, {}});
            ASSERT_TRUE(read.isTable());
            const Value got = netModule::replyOf(action, read);
            ASSERT_TRUE(got.isNone() || got.isTable());
        }
    }
}

TEST_F(UnreadableAnswerTest, AnAnswerThatIsNoReplyIsToldInCommonWordsAndSavedAsAnExcerpt) {
    for (const std::string& page : {"<html>\xA9 " + std::string(100'000, 'x'), std::string(R"({"error":"gateway"})"),
             std::string(R"({"code":0,"jwt":"secret)")}) {
        ask(9999);
        // Five answers have four waits between them, and the session is over after the fifth.
        for (int i = 0; i < 5; i++) {
            answerWith({page});
            if (i < 4) timer().advance(30000);
        }
        ASSERT_TRUE(netPopup().isSessionOver()) << page.substr(0, 20);
        EXPECT_EQ(netPopup().shownErrors().back().message, "");
        // The caller hears null once for all five answers; the exchange empties the list for the
        // next page.
        EXPECT_EQ(std::exchange(replies, {}), std::vector<std::string>{"null"});
        registry::unload();
    }
    ask(11307);
    answerWith({"<html>\xA9 " + std::string(100'000, 'x')});
    const std::string saved = files::read(Folder::documents, "gLocalConfig.data").value();
    EXPECT_LT(saved.size(), 3000u);
    EXPECT_TRUE(Value::parse(saved)["reqErrorListData"]);
}

TEST_F(UnreadableAnswerTest, AnActionNeverEndsWithoutAWord) {
    ask(11307);
    answerWith({R"({"code":500})"});
    EXPECT_EQ(toasts().size(), 1u);
    EXPECT_FALSE(netPopup().isSessionOver());
    switches().BUILDVER = true;
    ask(11307);
    // The packing is right and only the key differs, so the content cannot be read although the
    // envelope can.
    answerWith({reply(toBase64(rc4("another key", gzip(R"({"Stat":0})"))).c_str())});
    EXPECT_TRUE(netPopup().isSessionOver());
    EXPECT_EQ(replies, (std::vector<std::string>{"null", "null"}));
    EXPECT_EQ(heads.size(), 2u) << "what the server has carried out is not sent again";
}

TEST_F(UnreadableAnswerTest, TheLogTellsWhatWasWrongWithAnAnswer) {
    struct {
        const char *answer, *note;
    } cases[] = {{"<html>", "request 10051: the answer is no JSON record with a code"},
        {R"({"code":11010})", "request 10051: the answer has code 11010"},
        {R"({"code":0,"info":"{"})",
            "request 10051: the answer's info is no JSON record, or was packed in another way"}};
    for (const auto& row : cases) {
        ask(10051, {{"notRequest", true}});
        answerWith({row.answer});
        EXPECT_EQ(std::exchange(notes, {}), std::vector<std::string>{row.note});
    }
    // The loop has emptied the notes, so whatever is found now comes from this refusal.
    ask(10051);
    answerWith({reply(R"({"Stat":1})")});
    EXPECT_EQ(notes, std::vector<std::string>{}) << "a refusal is no fault";
}

TEST_F(UnreadableAnswerTest, AReplyThatInflatesBeyondAllMeasureIsNotRead) {
    switches().BUILDVER = true;
    // Blanks after a JSON record are legal, so only the size of 17 MiB can be the reason to refuse
    // it.
    const std::string padded = R"({"Stat":0})" + std::string(17 << 20, ' ');
    EXPECT_FALSE(netModule::replyOf(11307, {{"code", 0}, {"info", toBase64(rc4("key", gzip(padded)))}}));
}
