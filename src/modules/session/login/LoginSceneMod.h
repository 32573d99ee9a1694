// Small things that the login screens ask for or keep between them.
#pragma once
#include "engine/Life.h"
#include "engine/registry.h"
#include "value/value.h"

class LoginSceneMod {
public:
    // The fixed number, if there is one. Draws within the same second are the same.
    Value getRandomNum(std::int64_t from, std::int64_t to, const Value& fixed = {}) const;

    void setNum(const Value& value);    // none keeps the last one
    Value getNum() const { return number; }
    void setReRegisterMark(const Value& value) { reRegisterMark = value; }
    Value getReRegisterMark() const { return reRegisterMark; }

    bool dayOrNight() const;       // true by day, on the device's clock
    bool isdeviceLogin() const;    // a guest, known by the device only
    void getAgentDelayTime();      // ends with "get_agent_delay_time" {delayTimeList}

private:
    Value number, reRegisterMark;
    Life life;
};

inline LoginSceneMod& loginSceneMod() { return module<LoginSceneMod>(); }
