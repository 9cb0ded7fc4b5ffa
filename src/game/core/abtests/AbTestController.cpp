#include "game/core/abtests/AbTestController.h"

#include <algorithm>
#include <functional>
#include <ranges>

#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/ConfigUtils.h"
#include "game/config/abtests/AbTestConfig.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/abtests/AbTestUtils.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "ql/log/LogOnce.h"

namespace Rerorod {

namespace {

template <class Fault, class... Args>
void ReportFault(std::string_view pattern, const Args&... args) {
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<Fault>(Runtime::Format(pattern, args...)), true);
}

/// What has been changed in a document, to be taken back.
using OldValues = std::vector<std::pair<Engine::XmlNode, std::string>>;

void OverrideNodeValues(const Engine::XmlNode& root, const AbTestOverrideGroupOverrideInfo& change,
                        OldValues& oldValues) {
    constexpr std::string_view rootPrefix = "root/";
    std::string_view selector = change.Selector;
    if (Runtime::EqualsIgnoreCase(selector.substr(0, rootPrefix.size()), rootPrefix))
        selector.remove_prefix(rootPrefix.size());
    std::vector<Engine::XmlNode> nodes = root.SelectAll(selector);
    // A value in place of an element's content would wipe out a part of the config.
    if (std::ranges::any_of(nodes, &Engine::XmlNode::IsElement))
        throw Runtime::InvalidOperationException("An element cannot hold a value");
    for (Engine::XmlNode& node : nodes) {
        oldValues.emplace_back(node, node.Value());
        node.SetValue(change.Value);
    }
}

void TakeBack(OldValues& oldValues) {
    for (auto& [node, value] : std::views::reverse(oldValues)) node.SetValue(value);
    oldValues.clear();
}

}  // namespace

AbTestController::AbTestController(GameState& owner, AbTestConfigSelectionController& selection)
    : StateController(owner),
      _selection(selection),
      _intervalAsyncUpdater([this] { CheckCurrentActiveTests(AbTestRefreshTrigger::ConfigUpdate); },
                            UpdateInterval) {}

void AbTestController::Init() {
    OrvantaContext::Instance().ConfigsLoader->SetOverrides(
        std::static_pointer_cast<AbTestController>(shared_from_this()));
}

void AbTestController::PostLoad() {
    StateController::PostLoad();
    TryRefreshConfig();
    _intervalAsyncUpdater.Start();
    _selection.AbConfigVariantChanged.Subscribe(this, {this, &AbTestController::OnAfCampaignChanged});
    OnAfCampaignChanged(_selection.AbTestConfigVariant());
}

void AbTestController::Reset() {
    StateController::Reset();
    _intervalAsyncUpdater.Stop();
    _selection.AbConfigVariantChanged.Unsubscribe({this, &AbTestController::OnAfCampaignChanged});
}

void AbTestController::OnAfCampaignChanged(const std::string& variant) {
    Owner.TryRefreshConfigs();
    QL::EventManager::Fire(AbTestChangedVariant{variant});
}

void AbTestController::SetAfCampaignTestConfigVariant(const std::string& variant) {
    _state->AfCampaignTestConfigVariant = variant.empty() ? std::nullopt : std::optional(variant);
    Owner.Save(false);
}

void AbTestController::TryRefreshConfig() {
    // The document says in which groups the player is, and a group may name another document. Nobody else
    // hears of it before both have come to rest.
    constexpr int mostRounds = 10;
    const std::string previous = AfCampaignTestConfigVariant();
    bool isChanged = false, isMoving = true;
    for (int round = 0; isMoving; ++round) {
        if (round == mostRounds) return;
        if (round == mostRounds / 2) FixDocument();
        const bool isOther = TakeDocument();
        const bool hasChanged = TryChangeTests(AbTestRefreshTrigger::ConfigUpdate);
        isChanged |= hasChanged;
        isMoving = isOther || hasChanged;
    }
    if (_state->IsDocumentFixed && !HasGroupThatChoosesDocument()) _state->IsDocumentFixed.reset();
    const bool isOtherVariant = previous != AfCampaignTestConfigVariant();
    if (isChanged || isOtherVariant) Owner.TryRefreshConfigs();
    // Long after it was chosen, if that was in a level or the document has only come now.
    if (isOtherVariant) QL::EventManager::Fire(AbTestChangedVariant{AfCampaignTestConfigVariant()});
}

void AbTestController::FixDocument() {
    _state->IsDocumentFixed = true;
    Owner.Save(true);
    QL::Log::TraceError(RerorodLogTag::AbTest,
                        "Groups of A/B tests send the player from document to document without end. Until "
                        "their tests are over they have no say about it");
}

bool AbTestController::TakeDocument() {
    RerorodConfigLoader& loader = *OrvantaContext::Instance().ConfigsLoader;
    // At first the one of the last time: without it, groups would have no say.
    std::string variant = _config ? _selection.ChooseVariant() : AfCampaignTestConfigVariant();
    auto config = loader.GetLatest<AbTestConfig>(variant);
    if (!config) {
        QL::LogErrorOnce(RerorodLogTag::AbTest, "Can't find ABTestConfig with suffix '{0}'", variant);
        variant.clear();
        config = loader.GetLatest<AbTestConfig>();
    }
    variant = loader.ChooseVariant("AbTestConfig", variant);
    if (variant != AfCampaignTestConfigVariant()) SetAfCampaignTestConfigVariant(variant);
    return std::exchange(_config, config) != config;
}

/// The configs that say which tests there are for the player.
static bool ChoosesDocument(const std::string& configName) {
    return configName == "AbTestConfig" || configName == "AbTestConfigSelectorConfig";
}

bool AbTestController::HasGroupThatChoosesDocument() const {
    return std::ranges::any_of(_state->Groups, [this](const std::string& group) {
        const AbTestOverrideGroupInfo* info = GetOverrideGroupInfo(group);
        return info && (std::ranges::any_of(info->Overrides, &ChoosesDocument,
                                            &AbTestOverrideGroupOverrideInfo::ConfigName) ||
                        std::ranges::any_of(info->ConfigReplacements, &ChoosesDocument,
                                            &AbTestConfigReplacementInfo::ConfigName));
    });
}

bool AbTestController::IsOutOfReach(const std::string& configName) const {
    return _state->IsDocumentFixed && ChoosesDocument(configName);
}

std::string AbTestController::Id() const {
    const std::string chosen = TestId();
    return chosen.empty() ? AbTestUtils::GetId() : chosen;
}

std::string AbTestController::TestId() const {
    return Configs::IsProd() ? "" : OrvantaContext::DeviceStorage().GetString(TestIdKey);
}

// The player's tests and the document

std::vector<std::string> AbTestController::ActiveTestNames() const {
    if (!IsTestingEnabledAndSet()) return {};
    std::vector<std::string> names;
    for (const auto& [test, group] : ActiveTests()) names.push_back(test);
    return names;
}

bool AbTestController::HasActiveTest() const {
    for (const auto& [test, group] : ActiveTests()) {
        if (HasTest(test)) return true;
    }
    return false;
}

bool AbTestController::IsGroupActive(const std::string& groupName) const {
    return std::ranges::count(_state->Groups, groupName) > 0;
}

std::optional<std::string> AbTestController::TryGetActiveTestName(const std::string& groupName) const {
    for (const auto& [test, group] : ActiveTests()) {
        if (group == groupName) return test;
    }
    return std::nullopt;
}

bool AbTestController::IsTestingEnabled() const {
    return _config && std::ranges::any_of(_config->TestInfos, [](const AbTestInfo& test) {
               return test.Enabled && !test.Name.empty() && !test.Groups.empty();
           });
}

const AbTestInfo* AbTestController::GetTestInfo(const std::string& testName) const {
    return _config ? FindByName(_config->TestInfos, testName) : nullptr;
}

std::vector<std::string> AbTestController::GetTestGroups(const std::string& testName) const {
    std::vector<std::string> names;
    if (const AbTestInfo* test = GetTestInfo(testName)) {
        for (const AbTestGroupInfo& group : test->Groups) names.push_back(group.Name);
    }
    return names;
}

const AbTestOverrideGroupInfo* AbTestController::GetOverrideGroupInfo(const std::string& groupName) const {
    const AbTestOverrideGroupInfo* info =
        _config && !groupName.empty() ? _config->Overrides.Groups.Find(groupName) : nullptr;
    return info && info->Enabled ? info : nullptr;
}

const std::vector<AbTestOverrideGroupOverrideInfo>* AbTestController::GetOverrideGroupOverrides(
    const std::string& groupName) const {
    const AbTestOverrideGroupInfo* info = GetOverrideGroupInfo(groupName);
    return info ? &info->Overrides : nullptr;
}

bool AbTestController::IsGroupPersist(const std::string& groupName) const {
    const AbTestOverrideGroupInfo* info = GetOverrideGroupInfo(groupName);
    return info && info->Persist;
}

bool AbTestController::IsAllowedTimeForTest(const std::string& testName) const {
    const AbTestInfo* test = GetTestInfo(testName);
    return test && IsAllowedTimeForTest(*test);
}

bool AbTestController::IsAllowedTimeForTest(const AbTestInfo& test) const {
    if (!AbTestUtils::IsTimeValid(test.StartTime)) return true;
    const Runtime::DateTime now = Owner.TimeController->InterpolatedTime();
    return now > test.StartTime && (now < test.EndTime || !AbTestUtils::IsTimeValid(test.EndTime));
}

bool AbTestController::IsTestRunning(const std::string& testName) const {
    const AbTestInfo* test = GetTestInfo(testName);
    return test && test->Enabled && IsTestingEnabled() && IsAllowedTimeForTest(*test);
}

bool AbTestController::MigrationLevelIsAppropriate(const AbTestMigrationInfo& migration) const {
    return PlayerLevel() >= migration.MinLevel && PlayerLevel() <= migration.MaxLevel;
}

// Joining and leaving

void AbTestController::CheckCurrentActiveTests(AbTestRefreshTrigger trigger) {
    if (TryChangeTests(trigger)) Owner.TryRefreshConfigs();
}

bool AbTestController::TryChangeTests(AbTestRefreshTrigger trigger) {
    // One load that fails must not end all of the player's tests. The copy holds while listeners refresh
    // configs.
    const std::shared_ptr<const AbTestConfig> config = _config;
    if (!config) return false;

    bool isChanged = TryMigrateFromGroupsWithoutInfo();
    isChanged |= TryRemoveGroupsWithoutInfo();
    if (isChanged) Owner.Save(true);
    isChanged |= TryEndTests();
    if (IsTestingEnabled()) {
        for (const AbTestInfo& test : config->TestInfos)
            isChanged |= TryStartTest(test, PlayerLevel(), trigger);
    }
    return isChanged;
}

int32_t AbTestController::PlayerLevel() const {
    return Owner.ProgressController->FinishedRegularLevelsCount();
}

bool AbTestController::TryStartTest(const AbTestInfo& test, int32_t level, AbTestRefreshTrigger trigger) {
    // Tests are ended by name: a second one of the same name would start and end for ever.
    if (!test.Enabled || test.Name.empty() || &test != GetTestInfo(test.Name) ||
        ActiveTests().Contains(test.Name))
        return false;
    if (test.StartSinceNewEpisode && trigger != AbTestRefreshTrigger::NewEpisode) return false;
    if (level < test.MinUserLevel || level > test.MaxUserLevel) return false;
    const AbTestGroupInfo* group = CalculateTestGroup(test);
    if (!group) return false;

    _state->ActiveTests.Add(test.Name, group->Name);
    AddToUserGroup(group->Name);
    Owner.Save(true);
    QL::EventManager::Fire(AbTestStarted{{test.Name, group->Name, "test_start"}});
    return true;
}

const AbTestGroupInfo* AbTestController::CalculateTestGroup(const AbTestInfo& test) const {
    const auto lacksBound = [](const AbTestGroupInfo& group) {
        return group.CohortMinValue.empty() || group.CohortMaxValue.empty();
    };
    if (!IsTestingEnabled() || std::ranges::any_of(test.Groups, lacksBound) || !IsAllowedTimeForTest(test))
        return nullptr;

    const AbTestUtils utils(LogInitializer::LogFormatCallback(RerorodLogTag::AbTest));
    const std::string cohort = utils.GetCohort(Id(), test.StartDigit, test.Length);
    if (cohort.empty()) return nullptr;
    if (const auto value = AbTestUtils::TryParseCohortValue(cohort))
        return utils.SelectCurrentTestGroup(*value, test.Groups);
    QL::Log::TraceErrorFormat(RerorodLogTag::AbTest, "CalculateCurrentTestGroup: wrong cohort value: '{0}'",
                              cohort);
    return nullptr;
}

void AbTestController::AddToUserGroup(const std::string& groupName) {
    if (!groupName.empty() && !IsGroupActive(groupName)) _state->Groups.push_back(groupName);
}

bool AbTestController::TryEndTests() {
    std::vector<std::string> ended;
    for (const auto& [name, group] : ActiveTests()) {
        if (!IsTestRunning(name)) ended.push_back(name);
    }
    for (const std::string& name : ended) TryRemoveActiveAbTest(name);
    return !ended.empty();
}

bool AbTestController::TryRemoveActiveAbTest(const std::string& testName) {
    if (!ActiveTests().Contains(testName)) return false;
    const std::string group = ActiveTests().Get(testName);
    if (!IsGroupPersist(group)) {
        std::erase(_state->Groups, group);
        QL::EventManager::Fire(AbTestRemoved{{testName, group, "test_removed"}});
    }
    _state->ActiveTests.Remove(testName);
    Owner.Save(true);
    return true;
}

bool AbTestController::TryMigrateFromGroupsWithoutInfo() {
    const std::vector<std::string> newestFirst(_state->Groups.rbegin(), _state->Groups.rend());
    bool hasMoved = false;
    for (const std::string& group : newestFirst) {
        if (!GetOverrideGroupInfo(group)) hasMoved |= TryMigrateFromGroup(group);
    }
    return hasMoved;
}

bool AbTestController::TryMigrateFromGroup(const std::string& groupName) {
    const std::optional<std::string> oldTest = TryGetActiveTestName(groupName);
    if (!oldTest) {
        ReportFault<AbTestMigrationException>(
            "TryMigrateFromDisabledGroups: can't find test name for disabled group '{0}'", groupName);
        return false;
    }

    bool hasMoved = false;
    const std::vector<AbTestMigrationInfo> migrations = _config->MigrationInfos;
    for (const AbTestMigrationInfo& migration : migrations) {
        if (migration.OldTestName != *oldTest || migration.OldGroupName != groupName) continue;
        if (!MigrationLevelIsAppropriate(migration)) continue;
        const std::string& newTest = migration.NewTestName;
        if (!HasTest(newTest)) {
            ReportFault<AbTestMigrationException>(
                "TryMigrateFromDisabledGroups: can't find test info for '{0}'", newTest);
        } else if (!IsTestRunning(newTest)) {
            // It would end at once, and the old one begin again.
            ReportFault<AbTestMigrationException>(
                "TryMigrateFromDisabledGroups: can't migrate to test '{0}', which does not run", newTest);
        } else if (ActiveTests().Contains(newTest)) {
            ReportFault<AbTestMigrationException>(
                "TryMigrateFromDisabledGroups: can't migrate to test '{0}' – test already active", newTest);
        } else {
            if (!std::exchange(hasMoved, true)) {
                std::erase(_state->Groups, groupName);
                _state->ActiveTests.Remove(*oldTest);
                QL::EventManager::Fire(AbTestRemoved{{*oldTest, groupName, "test_migrate"}});
            }
            _state->ActiveTests.Set(newTest, migration.NewGroupName);
            AddToUserGroup(migration.NewGroupName);
            QL::EventManager::Fire(AbTestStarted{{newTest, migration.NewGroupName, "test_migrate"}});
        }
    }
    return hasMoved;
}

bool AbTestController::TryRemoveGroupsWithoutInfo() {
    return std::erase_if(_state->Groups,
                         [this](const std::string& group) { return !GetOverrideGroupInfo(group); }) > 0;
}

// What the groups change

bool AbTestController::IsGroupFromNewEpisodeTest(const std::string& groupName) const {
    const std::optional<std::string> testName = TryGetActiveTestName(groupName);
    const AbTestInfo* test = testName ? GetTestInfo(*testName) : nullptr;
    return test && test->StartSinceNewEpisode;
}

std::vector<std::string> AbTestController::GetGroupsOrdered(bool newEpisodeFirst) const {
    std::vector<std::string> ordered = _state->Groups;
    std::ranges::stable_partition(ordered, [&](const std::string& group) {
        return IsGroupFromNewEpisodeTest(group) == newEpisodeFirst;
    });
    return ordered;
}

std::vector<const AbTestOverrideGroupOverrideInfo*> AbTestController::GetOverrides(
    const std::string& configName, const std::string& variant) const {
    if (IsOutOfReach(configName)) return {};
    std::vector<const AbTestOverrideGroupOverrideInfo*> overrides;
    for (const std::string& group : GetGroupsOrderedForOverride()) {
        const AbTestOverrideGroupInfo* info = GetOverrideGroupInfo(group);
        if (!info) continue;
        for (const AbTestOverrideGroupOverrideInfo& change : info->Overrides) {
            if (change.ConfigName == configName && change.ConfigVariant == variant)
                overrides.push_back(&change);
        }
    }
    return overrides;
}

std::string AbTestController::TryReplaceConfigVariant(const std::string& configName,
                                                      const std::string& variant) const {
    if (IsOutOfReach(configName)) return variant;
    for (const std::string& group : GetGroupsOrderedForReplace()) {
        const AbTestOverrideGroupInfo* info = GetOverrideGroupInfo(group);
        if (!info) continue;
        for (const AbTestConfigReplacementInfo& replacement : info->ConfigReplacements) {
            if (replacement.ConfigName == configName && replacement.OldVariant == variant)
                return replacement.NewVariant;
        }
    }
    return variant;
}

bool AbTestController::CheckNeedUnload(const std::string& configName, const std::string& variant) const {
    return !GetOverrides(configName, variant).empty();
}

void AbTestController::TryOverrideConfig(const Engine::XmlNode& root, const std::string& configName,
                                         const std::string& variant) const {
    std::vector<const AbTestOverrideGroupOverrideInfo*> changes = GetOverrides(configName, variant);
    OldValues oldValues;
    const auto apply = [&](const AbTestOverrideGroupOverrideInfo* change) {
        try {
            OverrideNodeValues(root, *change, oldValues);
            return true;
        } catch (const Runtime::Exception& failure) {
            ReportFault<AbTestOverrideException>("OverrideNodeValue: can't find node: '{0}': {1}",
                                                 change->Selector, failure.Message());
            return false;
        }
    };
    const auto findFault = [&] {
        return oldValues.empty() ? "" : OrvantaContext::Instance().ConfigsLoader->FindFault(configName, root);
    };
    std::erase_if(changes, std::not_fn(apply));
    if (findFault().empty()) return;

    // Together they are tried first, for some need each other, as a phrase and its crypted form do. With a
    // bad one among them, each has to do alone.
    TakeBack(oldValues);
    for (const AbTestOverrideGroupOverrideInfo* change : changes) {
        apply(change);
        if (const std::string fault = findFault(); !fault.empty()) {
            TakeBack(oldValues);
            ReportFault<AbTestOverrideException>("{0} cannot have the value '{1}' at '{2}': {3}", configName,
                                                 change->Value, change->Selector, fault);
        }
        oldValues.clear();
    }
}

std::string AbTestController::TryOverrideLocaleId(const std::string& sourceId) const {
    std::string id = sourceId;
    for (const std::string& group : _state->Groups) {
        const AbTestOverrideGroupInfo* info = GetOverrideGroupInfo(group);
        if (!info) continue;
        for (const AbTestConfigLocaleIdOverrideInfo& change : info->LocaleIdOverrides) {
            if (change.SourceId == id) id = change.ResultId;
        }
    }
    return id;
}

// For testers

std::string AbTestController::ConfigVariants() const {
    std::string text;
    for (const std::string& group : _state->Groups) {
        const AbTestOverrideGroupInfo* info = GetOverrideGroupInfo(group);
        if (!info) continue;
        for (const auto& [config, oldVariant, newVariant] : info->ConfigReplacements)
            text += Runtime::Format("\n'{0}':\n '{1}' => '{2}'", config, oldVariant, newVariant);
    }
    return text;
}

bool AbTestController::Cheat_TryChangeActiveTestGroup(const std::string& testName,
                                                      const std::string& groupName) {
    if (Configs::IsProd()) return false;
    std::string* current = _state->ActiveTests.Find(testName);
    if (!current) {
        QL::Log::TraceErrorFormat(RerorodLogTag::AbTest, "No active test '{0}'", testName);
        return false;
    }
    if (std::erase(_state->Groups, *current) == 0)
        QL::Log::TraceErrorFormat(RerorodLogTag::AbTest, "No group '{0}'", *current);
    *current = groupName;
    AddToUserGroup(groupName);
    return true;
}

}  // namespace Rerorod
