// One account on two phones, and all that goes wrong between them, the publisher and the game server: answers are slow,
// lost, doubled or contradict each other, the server is busy, programs are killed and installed anew, money is given back.
#pragma once
#include "PayTest.h"
#include "modules/store/recharge/Market.h"

#include <array>
#include <map>
#include <random>
#include <sstream>

class Phones : public PayTest {
protected:
    explicit Phones(unsigned seed);
    ~Phones() override;

    void enter(int ruler = 0);    // none: the same one
    void kill();                  // the program
    void installAnew();
    void take(std::size_t phone);
    void travel(double days);    // with the phones switched off
    void wait(double seconds);

    // What the records at hand have of a ware, for its limit
    int shown(int ware) const;
    int installation() const { return installations[phone]; }

    int random(int low, int high) { return std::uniform_int_distribution(low, high)(chance); }
    bool happens(int percent) { return random(1, 100) <= percent; }

    template <class... Words> void tell(const Words&... words) {
        std::ostringstream line;
        line << market.now << ": ";
        ((line << words << " "), ...);
        story += line.str() + "\n";
    }

    virtual void expectAgreement(int ware) = 0;    // the publisher is asked for it

    Market market;
    std::string story;      // for whoever looks for the reason of a failure
    bool isCalm = false;    // nothing goes wrong, and nobody pays
    bool wasAsked = false;
    std::shared_ptr<void> masks;    // each request that the player waits for holds them

private:
    using Part = std::function<void()>;
    using Agenda = std::multimap<double, Part>;

    void connect(const std::function<void(int, Value, Reply)>& others);
    void startAnew(const Part& between = [] {});
    double soon(int seconds) { return market.now + (isCalm ? 0.1 : random(0, seconds * 10) / 10.); }
    void bring(int action, const Value& fields, const Reply& answer);
    int wareOf(const Value& order) const;    // of the publisher's
    Paid newPayment(int ware);
    void takePayment(const SdkManager::Payment& payment);

    std::mt19937 chance;
    std::array<int, 2> installations{1, 2};
    std::size_t phone = 0;
    std::vector<std::pair<int, double>> seen;    // deliveries that the records at hand have: ware and time
    Agenda atServer, atClient;
    Listener onDelivery{[this](const Value& reply) {
        for (int ware = 0; ware < int(market.wares.size()); ware++) {
            const Product& product = market.wares[std::size_t(ware)].product;
            if (reply["ProductId"] == product.id() && reply["Amount"] == product.amount)
                seen.emplace_back(ware, market.now);
        }
    }};
};
