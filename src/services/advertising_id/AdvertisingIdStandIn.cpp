/*
 * Answers the question for an advertising id at once or later, with an id derived from the
 * device's own.
 */
#include "services/advertising_id/AdvertisingIdStandIn.h"

#include "engine/device/Device.h"
#include "runtime/Format.h"

namespace Services {

std::shared_ptr<IAdvertisingId> IAdvertisingId::MakeStandIn() {
    return std::make_shared<AdvertisingIdStandIn>();
}

AdvertisingIdStandIn::AdvertisingIdStandIn() {
    const uint64_t number = std::hash<std::string>()(Engine::Device::Shared().UniqueId());
    // The shift leaves at most 48 bits, which fit the twelve hex digits of the last group.
    Device.Id = Runtime::Format("00000000-0000-4000-8000-{0:x12}", number >> 16);
}

IAdvertisingId::Info AdvertisingIdStandIn::GetAdvertisingIdInfo() {
    Record("GetAdvertisingIdInfo");
    if (Fails()) throw Runtime::NotSupportedException(Failure);
    return Device;
}

void AdvertisingIdStandIn::RequestAdvertisingIdentifier(std::function<void(const Info&)> done) {
    Record("RequestAdvertisingIdentifier");
    // The result is bound now, so a change to Device or Failure before the delivery does not reach
    // this answer.
    Answer(std::bind(done, Fails() ? Info{.Id = {}, .Error = Failure} : Device));
}

}  // namespace Services
