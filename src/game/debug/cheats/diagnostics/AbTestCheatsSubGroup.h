#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

struct AbTestChangedVariant;

/// The player's A/B tests, each with a choice of its groups. Another variant of their document brings other
/// tests, and so other rows.
class AbTestCheatsSubGroup final : public CheatsGroup {
public:
    AbTestCheatsSubGroup();
    ~AbTestCheatsSubGroup() override { AbTestCheatsSubGroup::Deinit(); }
    void Deinit() override;

private:
    static std::string VariantsReport();
    void OnVariantChanged(const AbTestChangedVariant&) { RefreshAbTestCheats(); }
    void RefreshAbTestCheats();
    void AddActiveTest(const std::string& test, const std::string& currentGroup);
};

}  // namespace Rerorod
