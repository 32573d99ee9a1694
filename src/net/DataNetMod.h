// The road to the game server over HTTP. It repeats what failed, renews the session's token, and asks the player only
// when nothing else helps.
#pragma once
#include "engine/Life.h"
#include "event/EventManager.h"
#include "net/Server.h"

#include <map>
#include <memory>
#include <vector>

class Group;
struct HttpAnswer;

class DataNetMod : public Server {
public:
    void load() { eventManager().addEventListener("__logout", onLogout); }

    void request(int action, Value fields, Reply answer) override;
    int lastTransferError() const { return transferError; }

private:
    struct Request {
        int action;
        Value fields;
        Reply answer;
        int session;
        std::string jwt;
        std::int64_t id;           // the same for every repetition
        double began, sent = 0;    // uptime
        int repetitions = 0;       // without asking the player
        std::weak_ptr<Group> indicator = {};

        bool isBackground() const;
        bool isOfThisSession() const;
        void endWaiting() const;    // the player may touch the screen again
        void endWithoutReply() const;
    };
    using Sent = std::shared_ptr<Request>;
    enum class Verdict { passes, ends, asksPlayer, repeats };

    void callFunc(const Sent& request);
    void receive(const Sent& request, const HttpAnswer& answer);
    void saveError(const Request& request, const Value& what);
    void deliver(const Request& request, const Value& body, const HttpAnswer& answer);
    void tellOfNoReply(const Request& request, const Value& code);

    // What an answer's code asks for. A request that ends here gets no reply.
    Verdict connecttionCodeJudge(const Value& body, const Sent& request);
    Verdict countFailure(const Sent& request, int code, const std::string& message);
    Verdict reRequest(const Sent& request, bool isSilent, const Value& code);
    Verdict reLoginBox(const Value& code, const std::string& message = {});
    Verdict waitForToken(const Sent& request);
    void clean();    // what waits for a new token ends without a reply

    std::map<int, int> failures;    // answers in a row that asked for a repetition, by action
    std::vector<Sent> parked;       // until the session's token is renewed
    bool isRenewing = false;
    int transferError = 0;
    std::int64_t lastId = 0;
    Listener onLogout{[this](Value) {
        failures.clear();
        clean();
    }};
    Life life, renewal;
};

inline DataNetMod& dataNetMod() { return module<DataNetMod>(); }
