#include "sdkManager/SdkManager.h"

SdkManager::SdkManager() {
    distributeToGameServer = [](int, Value, Reply answer) { answer({}); };
}
