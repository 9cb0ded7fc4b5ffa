#include "engine/net/HostAddresses.h"

#include <netdb.h>

#include <chrono>

#include "engine/device/Device.h"
#include "engine/objects/World.h"
#include "engine/tasks/AskOnThread.h"
#include "engine/tasks/Waits.h"

namespace Engine {

static AddressList AskSystem(const std::string& hostName) {
    addrinfo hints = {}, *first = nullptr;
    hints.ai_socktype = SOCK_STREAM;  // or each address comes once for every kind
    if (const int fault = getaddrinfo(hostName.c_str(), nullptr, &hints, &first))
        throw Runtime::IOException("No address of '" + hostName + "' is known: " + gai_strerror(fault));
    AddressList addresses;
    for (const addrinfo* entry = first; entry; entry = entry->ai_next) {
        char text[NI_MAXHOST] = "";
        getnameinfo(entry->ai_addr, entry->ai_addrlen, text, sizeof(text), nullptr, 0, NI_NUMERICHOST);
        addresses.emplace_back(text);
    }
    freeaddrinfo(first);
    return addresses;
}

static Task<AddressList> AskSystemOnThread(std::string hostName) {
    std::future<AddressList> answer = AskOnThread([hostName] { return AskSystem(hostName); });
    do co_await NextFrame();
    while (answer.wait_for(std::chrono::seconds(0)) != std::future_status::ready);
    co_return answer.get();
}

NameService& NameService::Get() {
    return World::Get().Part<NameService>();
}

NameService::NameService()
    : Resolve([](const std::string& hostName) { return AskSystemOnThread(hostName).Result(); }) {}

Task<std::optional<AddressList>> FindOwnAddresses(std::string hostName) {
    const Platform platform = Device::Shared().Profile.Platform;
    if (platform == Platform::Web) co_return std::nullopt;
    if (platform == Platform::MacOs || platform == Platform::Ios) {
        const AddressList addresses = Device::Shared().Addresses();
        if (!addresses.empty()) co_return addresses;
    }
    const Promise<AddressList> answer = NameService::Get().Resolve(hostName);
    co_return co_await answer;
}

}  // namespace Engine
