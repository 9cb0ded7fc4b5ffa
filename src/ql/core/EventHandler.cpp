#include "ql/core/EventHandler.h"

#include <algorithm>

#include "ql/core/Exceptions.h"
#include "ql/log/Log.h"

namespace QL {

namespace {

struct EventCallbackException : WrapperException {
    EventCallbackException(const std::type_info& event, Runtime::ExceptionPtr inner)
        : WrapperException("Failed to call event callback for " +
                               (event == typeid(void) ? "UntypedHandler" : Runtime::ShortTypeName(event)),
                           std::move(inner)) {}
};

}  // namespace

EventHandler::Subscription* EventHandler::Find(const Subscription& like) const {
    for (const auto& subscription : _subscriptions) {
        if (!subscription->IsDead() && subscription->HasSameAction(like)) return subscription.get();
    }
    return nullptr;
}

void EventHandler::Add(std::unique_ptr<Subscription> subscription) {
    const Subscription* present = Find(*subscription);
    if (present && !present->IsRemoved) return;
    // It takes the place of the one that was given up, which may be running and waits for the clean-up.
    if (present)
        std::ranges::find(_subscriptions, present, [](const auto& held) {
            return held.get();
        })->swap(subscription);
    _subscriptions.push_back(std::move(subscription));
}

void EventHandler::Remove(const Subscription& like) {
    if (Subscription* present = Find(like)) present->IsRemoved = true;
}

void EventHandler::Fire(const void* argument) {
    ++_deliveries;
    for (size_t i = 0; i < _subscriptions.size(); ++i) {  // subscribers may add others
        const Subscription& subscription = *_subscriptions[i];
        if (subscription.IsRemoved || subscription.IsDead()) continue;
        try {
            subscription.Call(argument);
        } catch (...) {
            Log::TraceException(
                Runtime::ExceptionPtr::Make<EventCallbackException>(_event, Runtime::ExceptionPtr::Current()),
                true);
        }
    }
    --_deliveries;
    CleanUp();
}

void EventHandler::CleanUp() {
    // Only after the outermost delivery: a subscriber may still be running, and none must be passed over.
    if (_deliveries > 0) return;
    std::vector<std::unique_ptr<Subscription>>
        removed;  // they end last: what they hold may unsubscribe others
    for (auto& subscription : _subscriptions) {
        if (subscription->IsRemoved) removed.push_back(std::move(subscription));
    }
    if (!removed.empty()) std::erase(_subscriptions, nullptr);
}

void EventHandler::FixWatchers() {
    for (const auto& subscription : _subscriptions) {
        if (subscription->IsDead()) subscription->IsRemoved = true;
    }
    CleanUp();
}

}  // namespace QL
