#pragma once

#include "engine/net/HostAddresses.h"

/// The name service knows every host under these addresses, and says so at once: a test with a thread in it
/// would not be repeatable.
inline void AnswerHostNames(const Engine::AddressList& addresses = {"10.0.0.2"}) {
    Engine::NameService::Get().Resolve = [addresses](const std::string&) {
        return Engine::Promise<Engine::AddressList>::Resolved(addresses);
    };
}
