#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class TextWrapper;

/// What one sector of the wheel says.
class RadialSkillCheckMultiplierText : public Engine::Component {
public:
    static constexpr const char* MultiplierTextTemplate = "x{0}";

    Engine::Ref<TextWrapper> Text;
    /// Turns about the wheel's middle.
    Engine::Ref<Engine::SceneObject> PivotTransform;

    void SetupMultiplier(float multiplier, float angle);
    void HideMultiplier();
};

/// The wheel of multipliers. It turns clockwise at an even speed under a pointer at its top, and its sectors
/// count counter-clockwise from the one that begins there. Every sixth pays the most, and the others pay an
/// average and a small multiplier in turn.
class WinWindowRadialSkillCheck : public Engine::Component {
public:
    static constexpr float FullTurn = 360;  // degrees

    Engine::Ref<Engine::SceneObject> WheelTransform;
    std::vector<Engine::Ref<RadialSkillCheckMultiplierText>> MultipliersTexts;
    int32_t SegmentsCount = 12;
    /// Half a sector: each label stands in the middle of its own.
    float WheelAngleOffset = 15;

    /// It begins to turn, once round in so many seconds.
    void Init(int32_t curCoins, int32_t curLevel, float fullCycleTime);
    void StopMovement() { _isMoving = false; }
    void Deinit();

    /// Of the sector under the pointer.
    float GetMultiplier() const { return _multipliersSet.at(static_cast<size_t>(GetMultiplierIndex())); }
    int32_t GetMultiplierIndex() const;
    /// The first sector that pays so much, counted from 1; 0 when there is none.
    int32_t GetNormalizedMultiplierIndexByMult(float mult) const;
    float GetSectorArcLength() const { return FullTurn / static_cast<float>(SegmentsCount); }

    void OnFrame() override;

private:
    void SetupMultipliers(float lateral, float average, float max);
    void SetupMultiplierViews();
    void TurnTo(float angle);

    std::vector<float> _multipliersSet;
    float _fullCycleTime = 0;
    float _currentAngle = 0;
    bool _isMoving = false;
};

}  // namespace Rerorod
