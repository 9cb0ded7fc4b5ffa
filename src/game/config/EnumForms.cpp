/*
 * Builds the list of enumeration forms from which the class cache is made. Entries come from a
 * factory or from the default form, and some are wrapped so that they write nothing. ConfigClasses
 * takes the list once, so a form has to be in it from the start.
 */
#include "game/config/EnumForms.h"

#include "game/basics/enums/EnumFactories.h"
#include "ql/bundles/IBundlesLoader.h"

namespace Rerorod {

namespace {

// Replaces just the writing half and leaves the form's way of reading as it was. Whatever the
// value, the text is empty.
QL::ValueForm NeverWritten(QL::ValueForm form) {
    form.Serialize = [](const void*, const std::string&) { return std::string(); };
    return form;
}

// Gives an enumeration that keeps its exact names an explicit form, so that NeverWritten has one
// to change.
template <class E>
QL::ValueForm ExactForm() {
    return QL::DefaultForm(Runtime::TypeOf<E>());
}

}  // namespace

std::vector<QL::ValueForm> EnumForms() {
    using QL::FactoryForm;
    constexpr auto LowerCase = QL::EnumNames::LowerCase;
    return {
        FactoryForm(AccuracyGamePositionFactory()),
        FactoryForm(AdTypeFactory()),
        FactoryForm(BoosterTypeFactory()),
        FactoryForm(QL::EnumFactory<QL::BundlesType>()),
        FactoryForm(ConditionTypeFactory()),
        FactoryForm(CrosswordsRidoDirectionFactory()),
        FactoryForm(DifficultyGradeFactory()),
        FactoryForm(HeaderTypeFactory(), LowerCase),
        FactoryForm(LabelTypeFactory(), LowerCase),
        FactoryForm(LevelHandlerTypeFactory()),
        FactoryForm(LevelLimitFactory()),
        FactoryForm(LevelTargetFactory()),
        FactoryForm(LevelTypeFactory()),
        FactoryForm(MusicSceneTypeFactory()),
        FactoryForm(NotificationTypeFactory()),
        NeverWritten(FactoryForm(OfferRewardTextTypeFactory())),
        FactoryForm(PackSizeFactory(), LowerCase),
        FactoryForm(PlacementTypeFactory(), LowerCase),
        FactoryForm(PurchaseTypeFactory(), LowerCase),
        NeverWritten(ExactForm<RateDialogueTriggerType>()),
        NeverWritten(ExactForm<RateDialogueType>()),
        FactoryForm(RewardItemTypeFactory()),
        FactoryForm(SceneTypeFactory()),
        FactoryForm(SkillCheckPositionTypeFactory()),
        FactoryForm(TutorialSceneTypeFactory()),
        FactoryForm(UpgradeDialogEventTypeFactory()),
    };
}

}  // namespace Rerorod
