// Two sides that know only each other's public key agree on a secret one.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

class KeyExchange {
public:
    KeyExchange();    // a new pair of keys

    std::string publicKey() const;                                          // as Base64
    std::optional<std::string> sharedKey(std::string_view theirs) const;    // none if theirs is no such key

private:
    std::shared_ptr<void> key;
};
