// What the subjects of the allied countries share: their requests name the allies and the country.
#pragma once
#include "modules/Module.h"

class AlliesRequests : public Module {
protected:
    // Adds `AlliesId`, and the player's `CountryId` unless the fields name one. `answered` gets the reply, whatever it
    // says. `lost` runs when none will come; without allies nothing is sent.
    void post(int action, Value fields, Reply answered, Callback<> lost = {});

    // The same with the common ends. `failed` gets a refusal before its reason is shown, and none for a lost request.
    void ask(int action, Value fields, Reply agreed, Reply failed = {});

    static Value texts(const char* key);                      // of the table `ALLIES`
    static Value raised(const Value& gain, double factor);    // an integer wherever the product is whole
    static void announce(std::initializer_list<const char*> events);
};
