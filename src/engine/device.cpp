#include "engine/device.h"

#include <sys/utsname.h>

namespace {
utsname device() {
    utsname names{};
    uname(&names);
    return names;
}
}

std::string deviceModel() { return device().machine; }
std::string devicePlatform() { return device().sysname; }
