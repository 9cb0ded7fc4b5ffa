#pragma once

#include <memory>

#include "ql/core/DeviceStorage.h"

namespace QL {

/// Settings that end with the storage and never reach the disk: preferences of its own, without a file.
class InMemoryStorage final : public PreferenceStorage {
public:
    InMemoryStorage() : InMemoryStorage(std::make_unique<Engine::Preferences>()) {}

private:
    explicit InMemoryStorage(std::unique_ptr<Engine::Preferences> units)
        : PreferenceStorage(*units), _units(std::move(units)) {}

    const std::unique_ptr<Engine::Preferences> _units;
};

}  // namespace QL
