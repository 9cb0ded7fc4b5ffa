#pragma once

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_network/AdNetworkHelper.h"
#include "libs/ad_network/AdNetworkSettings.h"
#include "ql/log/PrefixedLog.h"

namespace Quenlor::Ostrel {

/// What every part of one network shares: the host's settings, the log and the helper.
struct NetworkContext {
    NetworkContext(AdCommonSettings common, AdNetworkSettings settings)
        : Common(std::move(common)), Settings(std::move(settings)) {}

    /// In a catch block: hands what was caught to the host, and gives it.
    Runtime::ExceptionPtr ReportCaught() const {
        const auto caught = Runtime::ExceptionPtr::Current();
        Common.LogExceptionCallback(caught);
        return caught;
    }
    /// For the host's own code, whose faults must not break a flow of the network.
    void Guard(const std::function<void()>& action) const {
        try {
            action();
        } catch (...) {
            ReportCaught();
        }
    }

    const AdCommonSettings Common;
    const AdNetworkSettings Settings;
    const QL::PrefixedLog Log{Common.LogCallback, "Quenlor"};
    AdNetworkHelper Helper{Common.LogExceptionCallback, Settings.IsWantedCallback};
};

}  // namespace Quenlor::Ostrel
