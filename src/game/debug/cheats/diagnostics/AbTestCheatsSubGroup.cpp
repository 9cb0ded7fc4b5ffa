/*
 * Lists the player's A/B tests and lets a tester move between their groups. The rows depend on
 * which tests are active, so the whole list is built by one method, which runs once at
 * construction and again whenever the variant changes. The subscription made in the constructor
 * has to be undone in Deinit, or the event would reach a group that is gone.
 */
#include "game/debug/cheats/diagnostics/AbTestCheatsSubGroup.h"

#include "engine/objects/Object.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/abtests/PartialConfigRolloutController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

using Runtime::Format;

AbTestCheatsSubGroup::AbTestCheatsSubGroup() {
    RefreshAbTestCheats();
    QL::EventManager::Subscribe<AbTestChangedVariant>(this, {this, &AbTestCheatsSubGroup::OnVariantChanged});
}

// The destructor calls this too, so it can run a second time after an explicit call. Unsubscribing
// needs the same pair of object and method that was subscribed.
void AbTestCheatsSubGroup::Deinit() {
    CheatsGroup::Deinit();
    QL::EventManager::Unsubscribe<AbTestChangedVariant>({this, &AbTestCheatsSubGroup::OnVariantChanged});
}

void AbTestCheatsSubGroup::RefreshAbTestCheats() {
    const PartialConfigRolloutController& rollout = *State().PartialConfigRolloutController;
    // Old rows go first, or each refresh would add a second set below them.
    ChildElements.clear();
    AddLabel(VariantsReport);
    AddLabel([] { return "ua campaign: " + State().AbTestConfigSelectionController->UaCampaign(); });
    AddLabel([] { return "Payer info: " + State().AbTestConfigSelectionController->GetDebugInfo(); });
    AddTextField("Set ua campaign", [](const std::string& name) {
        State().AbTestConfigSelectionController->OverrideUaCampaign(name);
    });
    // This label and the next take finished strings, so they keep their text until the next
    // refresh, unlike the three labels above, which are functions.
    AddLabel("Partial rollout debug info:\n " + rollout.GetPartialRolloutDebugInfo());
    AddLabel(Format("Is partial rollout used: {0}", rollout.IsPartialRolloutEnabled()));
    AddButton("Force recheck rollout", [] { State().PartialConfigRolloutController->IsDeviceInRollout(); });
    for (const auto& [test, group] : State().AbTestController->ActiveTests()) AddActiveTest(test, group);
}

void AbTestCheatsSubGroup::AddActiveTest(const std::string& test, const std::string& currentGroup) {
    const std::vector<std::string> groups = State().AbTestController->GetTestGroups(test);
    AddLabel(Format("{0}. available groups: {1}", test, groups.size()));
    // A test without groups still gets its label, with a count of 0, but no choice, as there would
    // be nothing to pick.
    if (groups.empty()) return;
    // The test's name is copied into the callback, which outlives the loop that passed it. The
    // state is saved only if the controller accepted the change.
    AddChoice(groups, currentGroup, 2, [test](const std::string& group) {
        if (State().AbTestController->Cheat_TryChangeActiveTestGroup(test, group)) State().Save(false);
    });
}

std::string AbTestCheatsSubGroup::VariantsReport() {
    // Keeps a heading from standing alone: with no active tests the joined names are empty and the
    // line shows "-".
    const auto orDash = [](const std::string& text) { return text.empty() ? "-" : text; };
    const AbTestController& tests = *State().AbTestController;
    return Format("<b>Tests config variant:</b> {0}\n<b>ConfigVariants:</b> {1}\n<b>ActiveTest:</b> {2}\n",
                  tests.AfCampaignTestConfigVariant(), orDash(tests.ConfigVariants()),
                  orDash(Runtime::Join("\n", tests.ActiveTestNames())));
}

}  // namespace Rerorod
