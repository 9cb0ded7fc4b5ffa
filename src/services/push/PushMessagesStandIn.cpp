/*
 * Makes up a push token on request and passes pushed messages to the listener; the token is held
 * only in memory.
 */
#include "services/push/PushMessagesStandIn.h"

#include "runtime/Random.h"

namespace Services {

std::shared_ptr<IPushMessages> IPushMessages::MakeStandIn() {
    return std::make_shared<PushMessagesStandIn>();
}

void PushMessagesStandIn::RequestToken() {
    Record("RequestToken");
    // A token already held is not announced again until DeleteToken has cleared it.
    if (Fails() || !_listener || !_token.empty()) return;
    _token = Runtime::NewGuid();
    Answer(std::bind(_listener->TokenReceived, _token));
}

void PushMessagesStandIn::DeleteToken() {
    Record("DeleteToken");
    _token.clear();
}

void PushMessagesStandIn::Push(Data data) {
    if (_listener) Answer(std::bind(_listener->MessageReceived, std::move(data)));
}

}  // namespace Services
