// Keeps what goes wrong in development builds: in "error.txt" of the documents, and on the screen.
#pragma once
#include "engine/registry.h"

#include <functional>
#include <string>

class ErrorManager {
public:
    ErrorManager();
    ~ErrorManager();

private:
    void keep(const std::string& error);

    std::function<void(const std::string&)> before;    // who heard of it until now, and still does
    bool isKeeping = false;
};

inline ErrorManager& errorManager() { return process<ErrorManager>(); }
