// A subject of the trade that doesn't end with a sea: cities, teams and the shop. Their answers may tell of the sea, too.
#pragma once
#include "modules/Module.h"

class TradeCitySubject : public Module {
protected:
    // Of an answer that comes after the next sea has begun, what it tells of the last one is left out.
    void send(int action, Value fields, Agreed agreed, Reply failed = {});
};
