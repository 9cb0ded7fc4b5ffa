#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/abtests/AbTestControllerState.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/state/StateController.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class AbTestConfigSelectionController;
struct AbTestConfig;
struct AbTestGroupInfo;
struct AbTestInfo;
struct AbTestMigrationInfo;
struct AbTestOverrideGroupInfo;
struct AbTestOverrideGroupOverrideInfo;

enum class AbTestRefreshTrigger : int32_t { ConfigUpdate, NewEpisode };

/// Lets the game's makers try two games side by side. It puts the player into one group of each test that the
/// config runs, by the device's A/B id and without any server, and keeps the player there until the test
/// ends. What the player's groups change about configs and texts happens while these are read, so no other
/// part of the game knows of tests.
class AbTestController : public StateController<AbTestControllerState>, public IConfigOverrides {
public:
    /// Seconds between two looks at the tests' dates and levels.
    static constexpr float UpdateInterval = 10;
    /// Under this key of the device's storage testers choose an A/B id.
    static constexpr const char* TestIdKey = "test_id";

    AbTestController(GameState& owner, AbTestConfigSelectionController& selection);

    void Init() override;
    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;

    std::string Id() const;
    /// Empty in production.
    std::string TestId() const;
    /// The variant of the document with the tests; empty for the ordinary one.
    std::string AfCampaignTestConfigVariant() const {
        return _state->AfCampaignTestConfigVariant.value_or("");
    }
    void SetAfCampaignTestConfigVariant(const std::string& variant);

    // The player's tests and groups.
    const Runtime::OrderedMap<std::string, std::string>& ActiveTests() const { return _state->ActiveTests; }
    /// Empty unless IsTestingEnabledAndSet.
    std::vector<std::string> ActiveTestNames() const;
    bool HasActiveTest() const;
    bool IsTestingEnabledAndSet() const { return IsTestingEnabled() && HasActiveTest(); }
    bool IsGroupActive(const std::string& groupName) const;
    std::optional<std::string> TryGetActiveTestName(const std::string& groupName) const;

    // The document; what is found in it is valid until configs are refreshed, and null when missing.
    bool IsTestingEnabled() const;
    bool HasTest(const std::string& testName) const { return GetTestInfo(testName) != nullptr; }
    const AbTestInfo* GetTestInfo(const std::string& testName) const;
    std::vector<std::string> GetTestGroups(const std::string& testName) const;
    /// What the group's players see differently. A disabled entry counts as missing.
    const AbTestOverrideGroupInfo* GetOverrideGroupInfo(const std::string& groupName) const;
    const std::vector<AbTestOverrideGroupOverrideInfo>* GetOverrideGroupOverrides(
        const std::string& groupName) const;
    bool IsGroupPersist(const std::string& groupName) const;
    bool IsAllowedTimeForTest(const std::string& testName) const;
    bool IsAllowedTimeForTest(const AbTestInfo& test) const;
    /// Whether the document lets those go on who are in the test.
    bool IsTestRunning(const std::string& testName) const;
    bool MigrationLevelIsAppropriate(const AbTestMigrationInfo& migration) const;
    /// The group that this device would get, without joining it.
    const AbTestGroupInfo* CalculateTestGroup(const AbTestInfo& test) const;

    // What the groups change. Those of tests that start with a new episode have the last word.
    std::string TryReplaceConfigVariant(const std::string& configName,
                                        const std::string& variant) const override;
    bool CheckNeedUnload(const std::string& configName, const std::string& variant) const override;
    void TryOverrideConfig(const Engine::XmlNode& root, const std::string& configName,
                           const std::string& variant) const override;
    std::string TryOverrideLocaleId(const std::string& sourceId) const;
    bool IsGroupFromNewEpisodeTest(const std::string& groupName) const;
    /// The player's groups. Of their overrides the last one counts, of their replacements the first.
    std::vector<std::string> GetGroupsOrderedForOverride() const { return GetGroupsOrdered(false); }
    std::vector<std::string> GetGroupsOrderedForReplace() const { return GetGroupsOrdered(true); }

    /// Ends, moves and starts tests as the document says; a change refreshes all configs.
    void CheckCurrentActiveTests(AbTestRefreshTrigger trigger);
    void StartNewEpisodeTests() { CheckCurrentActiveTests(AbTestRefreshTrigger::NewEpisode); }
    // One test at a time. These save, and leave the refresh to the caller.
    bool TryStartTest(const AbTestInfo& test, int32_t level, AbTestRefreshTrigger trigger);
    bool TryRemoveActiveAbTest(const std::string& testName);

    // For testers.
    std::string ConfigVariants() const;
    bool Cheat_TryChangeActiveTestGroup(const std::string& testName, const std::string& groupName);

private:
    void OnAfCampaignChanged(const std::string& variant);
    /// Whether it is another one than before.
    bool TakeDocument();
    void FixDocument();
    /// Whether the player's tests or groups have changed.
    bool TryChangeTests(AbTestRefreshTrigger trigger);
    /// Whether a group has a say about the document of tests.
    bool HasGroupThatChoosesDocument() const;
    bool IsOutOfReach(const std::string& configName) const;
    int32_t PlayerLevel() const;
    bool TryEndTests();
    bool TryMigrateFromGroupsWithoutInfo();
    bool TryMigrateFromGroup(const std::string& groupName);
    bool TryRemoveGroupsWithoutInfo();
    void AddToUserGroup(const std::string& groupName);
    /// By the order of joining within either kind of test.
    std::vector<std::string> GetGroupsOrdered(bool newEpisodeFirst) const;
    std::vector<const AbTestOverrideGroupOverrideInfo*> GetOverrides(const std::string& configName,
                                                                     const std::string& variant) const;

    AbTestConfigSelectionController& _selection;
    std::shared_ptr<const AbTestConfig> _config;
    QL::IntervalAsyncUpdater _intervalAsyncUpdater;
};

}  // namespace Rerorod
