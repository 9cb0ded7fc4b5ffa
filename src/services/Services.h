#pragma once

#include <memory>

#include "engine/objects/World.h"

/// What a phone gets from the kits of other makers: store, ads, reviews and so on. Each is a thin interface
/// that names its stand-in, `static std::shared_ptr<IReviews> MakeStandIn()`. The running game has one of
/// each: the stand-in, unless the program or a test has chosen another before the first use.
namespace Services {

template <class Interface>
struct Chosen {
    std::shared_ptr<Interface> Service;
};

template <class Interface>
void Use(std::shared_ptr<Interface> service) {
    Engine::World::Get().Part<Chosen<Interface>>().Service = std::move(service);
}

template <class Interface>
Interface& Get() {
    std::shared_ptr<Interface>& service = Engine::World::Get().Part<Chosen<Interface>>().Service;
    if (!service) service = Interface::MakeStandIn();
    return *service;
}

/// For tests, which script it and read its calls: `Services::Script<ReviewsStandIn>().Manner =
/// Manner::Fails`.
template <class StandIn>
StandIn& Script() {
    return dynamic_cast<StandIn&>(Get<typename StandIn::Interface>());
}

}  // namespace Services
