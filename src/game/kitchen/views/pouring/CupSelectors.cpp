/*
 * Gives a cup its animation, its skin and its drawing order, once, when the level begins. The two
 * selectors read the present upgrade levels and let NameByRules choose a name from their rules,
 * while the order comes from a fixed index. The three components work independently, so a cup can
 * have just the ones it needs.
 */
#include "game/kitchen/views/pouring/CupSelectors.h"

#include <algorithm>

#include "game/common_ui/GraphicsOrderer.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/kitchen/views/UpgradeLevels.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AnimationSelectionData, "Rerorod.Kitchen.Views.AnimationSelectionData") {
    type.member("CupUpgradeLevel", &AnimationSelectionData::CupUpgradeLevel);
    type.member("TeapotUpgradeLevel", &AnimationSelectionData::TeapotUpgradeLevel);
    type.member("AnimationName", &AnimationSelectionData::AnimationName);
}

DESCRIBE(CupAnimationAnimationSelector, "Rerorod.Kitchen.Views.CupAnimationAnimationSelector") {
    type.base<BaseLevelComponent>();
    type.member("CupUpgradeModel", &CupAnimationAnimationSelector::CupUpgradeModel);
    type.member("TeapotUpgradeModel", &CupAnimationAnimationSelector::TeapotUpgradeModel);
    type.member("AnimationRules", &CupAnimationAnimationSelector::AnimationRules);
    type.member("Animation", &CupAnimationAnimationSelector::Animation);
}

DESCRIBE(CupAnimationSkinSelector::Data, "Rerorod.Kitchen.Views.CupAnimationSkinSelector.Data") {
    type.member("UpgradeLevel", &CupAnimationSkinSelector::Data::UpgradeLevel);
    type.member("SkinName", &CupAnimationSkinSelector::Data::SkinName);
}

DESCRIBE(CupAnimationSkinSelector, "Rerorod.Kitchen.Views.CupAnimationSkinSelector") {
    type.base<BaseLevelComponent>();
    type.member("UpgradeModel", &CupAnimationSkinSelector::UpgradeModel);
    type.member("AnimationRules", &CupAnimationSkinSelector::AnimationRules);
    type.member("Animation", &CupAnimationSkinSelector::Animation);
}

DESCRIBE(CupAnimationGraphicsOrdererSetter, "Rerorod.Kitchen.Views.CupAnimationGraphicsOrdererSetter") {
    type.base<BaseLevelComponent>();
    type.member("GraphicsOrderer", &CupAnimationGraphicsOrdererSetter::GraphicsOrderer);
    type.member("Index", &CupAnimationGraphicsOrdererSetter::Index);
}

/// Throws when there are no rules.
template <class Rule, class Matches>
static std::string NameByRules(const std::vector<Rule>& rules, std::string Rule::* name, Matches matches) {
    // The first match wins, so of two rules for the same levels the later one has no effect unless
    // it is the last and serves as the fallback.
    const auto found = std::ranges::find_if(rules, matches);
    // A match with an empty name also falls back to the last rule. If the rule for level 2 has no
    // name and the last rule says "c", level 2 gets "c".
    if (found != rules.end() && !((*found).*name).empty()) return (*found).*name;
    // For an empty list the subtraction wraps around to the largest index, and at() throws rather
    // than reading outside the list.
    return rules.at(rules.size() - 1).*name;
}

void CupAnimationAnimationSelector::Init(LevelStarter&) {
    const int32_t cup = RequiredUpgradeLevel(CupUpgradeModel);
    const int32_t teapot = RequiredUpgradeLevel(TeapotUpgradeModel);
    // One rule must fit both levels; a match for the cup alone is passed over.
    Animation->SetupAnimation(NameByRules(
        AnimationRules, &AnimationSelectionData::AnimationName,
        [&](const auto& rule) { return rule.CupUpgradeLevel == cup && rule.TeapotUpgradeLevel == teapot; }));
}

void CupAnimationSkinSelector::Init(LevelStarter&) {
    const int32_t level = RequiredUpgradeLevel(UpgradeModel);
    Animation->SetupSkin(NameByRules(AnimationRules, &Data::SkinName,
                                     [&](const Data& rule) { return rule.UpgradeLevel == level; }));
}

void CupAnimationGraphicsOrdererSetter::Init(LevelStarter&) {
    // The index has to be in place before the sprites are reordered.
    GraphicsOrderer->StartIndex = Index;
    GraphicsOrderer->ReorderSprites();
}

}  // namespace Rerorod
