#pragma once

#include "game/basics/enums/ClientEnums.h"
#include "game/basics/enums/KitchenEnums.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/enums/SceneEnums.h"
#include "ql/core/EnumFactory.h"

/// The enumerations that code turns into text and back: `BoosterTypeFactory::TryParse(name, type)`,
/// `QL::ConvertToString(type)`. Names are read in any letter case.
namespace Rerorod {

using AccuracyGamePositionFactory = QL::EnumFactory<AccuracyGamePosition>;
using AdTypeFactory = QL::EnumFactory<AdType>;
using BoosterTypeFactory = QL::EnumFactory<BoosterType>;
using ConditionTypeFactory = QL::EnumFactory<ConditionType>;
using ConfigPackFactory = QL::EnumFactory<ConfigPack>;
using CrosswordsRidoDirectionFactory = QL::EnumFactory<CrosswordsRidoDirection>;
using CurrencyTypeFactory = QL::EnumFactory<CurrencyType>;
using DifficultyGradeFactory = QL::EnumFactory<DifficultyGrade>;
using HeaderTypeFactory = QL::EnumFactory<HeaderType>;
using LabelTypeFactory = QL::EnumFactory<LabelType>;
using LevelHandlerTypeFactory = QL::EnumFactory<LevelHandlerType>;
using LevelLimitFactory = QL::EnumFactory<LevelLimitType, LevelLimitType::Unknown>;
using LevelTargetFactory = QL::EnumFactory<LevelTarget>;
using LevelTypeFactory = QL::EnumFactory<LevelType>;
using MusicSceneTypeFactory = QL::EnumFactory<MusicSceneType>;
using NotificationTypeFactory = QL::EnumFactory<NotificationType>;
using OfferRewardTextTypeFactory = QL::EnumFactory<OfferRewardTextType>;
using PackSizeFactory = QL::EnumFactory<PackSize>;
using PlacementTypeFactory = QL::EnumFactory<PlacementType>;
using PurchaseTypeFactory = QL::EnumFactory<PurchaseType>;
using RewardItemTypeFactory = QL::EnumFactory<RewardItemType>;
using SaleShowTriggerFactory = QL::EnumFactory<SaleShowTrigger>;
using SceneTypeFactory = QL::EnumFactory<SceneType>;
using SkillCheckPositionTypeFactory = QL::EnumFactory<SkillCheckPosition>;
using TutorialSceneTypeFactory = QL::EnumFactory<TutorialSceneType>;
using UpgradeDialogEventTypeFactory = QL::EnumFactory<UpgradeDialogEventType>;

}  // namespace Rerorod
