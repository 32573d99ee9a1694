// A game server that says what the test has put down, first come, first served.
#pragma once
#include "ClientTest.h"
#include "engine/Http.h"
#include "engine/LocalServer.h"
#include "net/DataNetMod.h"
#include "runtime/Runtime.h"

#include <zlib.h>

// Points the client at web and records both sides: heads and bodies are what the server received,
// replies are what the callers were told.
class ScriptedServer : public ClientTest {
protected:
    ScriptedServer() {
        runtime().httpUrl = web.address();
        runtime().jwt = "token";
        runtime().SK = "key";
    }

    void ask(int action, Value fields = Value::table()) {
        dataNetMod().request(action, fields, [this](Value reply) { replies.push_back(reply.json()); });
    }

    // Lets the server answer all that is asked meanwhile. Time does not pass.
    void answerWith(std::vector<std::string> next) {
        answers.insert(answers.end(), next.begin(), next.end());
        // Both conditions are needed, since an answer leaves the queue before the client has
        // received it. More answers than requests make this fail.
        ASSERT_TRUE(passFramesUntil([&] {
            web.serve();
            return answers.empty() && http().isIdle();
        }));
    }

    static std::string gzip(std::string text) {
        z_stream stream{};
        // Adding 16 to MAX_WBITS makes zlib write a gzip header instead of its own.
        deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, 16 + MAX_WBITS, 8, Z_DEFAULT_STRATEGY);
        // With room for the largest possible result, a single deflate() call with Z_FINISH is
        // enough.
        std::string packed(deflateBound(&stream, text.size()), '\0');
        stream.next_in = reinterpret_cast<Bytef*>(text.data());
        stream.avail_in = uInt(text.size());
        stream.next_out = reinterpret_cast<Bytef*>(packed.data());
        stream.avail_out = uInt(packed.size());
        deflate(&stream, Z_FINISH);
        packed.resize(stream.total_out);
        deflateEnd(&stream);
        return packed;
    }

    static std::string reply(const char* json) { return Value({{"code", 0}, {"info", json}}).json(); }

    std::vector<std::string> heads, replies;
    std::vector<Value> bodies;
    std::deque<std::string> answers;
    std::string renewal;    // the answer to a session that asks for a new token
    // Declared last, so that the containers its handler uses are built before it and destroyed
    // after it.
    LocalWeb web{[this](const std::string& head, const std::string& body) {
        heads.push_back(head);
        bodies.push_back(Value::parse(body));
        // A token request is answered apart from the queue, since its place among the other
        // requests is not fixed.
        if (head.find("Game-Action-Id: 9998") != head.npos && !renewal.empty()) return LocalWeb::page(renewal);
        // A request that no test expected makes at() throw instead of reading an empty queue.
        const std::string next = answers.at(0);
        answers.pop_front();
        // A text that begins with HTTP/ is sent as the whole response, which lets a test choose
        // the status.
        return next.starts_with("HTTP/") ? next : LocalWeb::page(next);
    }};
};
