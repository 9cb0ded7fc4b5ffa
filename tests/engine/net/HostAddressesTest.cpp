#include <doctest/doctest.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/device/Device.h"
#include "engine/objects/World.h"
#include "support/HostNames.h"

using namespace Engine;

TEST_CASE("a host's name is looked up while the game goes on") {
    World world;
    const auto answerFor = [&](const std::string& name) {
        const Promise<AddressList> answer = NameService::Get().Resolve(name);
        CHECK_FALSE(answer.IsSettled());
        for (int i = 0; i < 30'000 && !answer.IsSettled(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            world.Step();
        }
        return answer;
    };
    const AddressList addresses = answerFor("localhost").Value();
    CHECK(std::ranges::count(addresses, "127.0.0.1") + std::ranges::count(addresses, "::1") > 0);
    CHECK(answerFor(std::string(300, 'x')).Error().As<Runtime::IOException>());
}

TEST_CASE("each platform tells the device's own addresses in its way") {
    const AddressList ofName{"10.0.0.2"}, ofInterfaces{"192.168.0.2"};
    const struct {
        Engine::Platform Platform;
        AddressList Interfaces;
        std::optional<AddressList> Found;
    } cases[] = {{Platform::Android, ofInterfaces, ofName},
                 {Platform::Ios, ofInterfaces, ofInterfaces},
                 {Platform::MacOs, {}, ofName},
                 {Platform::Web, ofInterfaces, std::nullopt}};
    for (const auto& [platform, interfaces, found] : cases) {
        World world;
        AnswerHostNames(ofName);
        Device::Shared().Profile.Platform = platform;
        Device::Shared().Addresses = [list = interfaces] { return list; };
        CHECK(FindOwnAddresses("phone").Result().Value() == found);
    }
    Device::Shared() = Device();
}
