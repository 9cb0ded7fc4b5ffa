#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/motion/Curve.h"

namespace Engine {

class Sprite;

/// What a skeleton is made of, and how it can move: bones inside bones, sprites on the bones, skins that
/// exchange the sprites, and animations. It is read once and shared by all who show it.
///
///     <skeleton mix="0.2">
///         <bone name="body" y="40">
///             <bone name="arm" x="12" rotation="-30"/>
///         </bone>
///         <part name="body" bone="body" sprite="cook/body"/>
///         <part name="hand" bone="arm" sprite="cook/hand" x="20"/>
///         <skin name="golden"><part name="hand" sprite="cook/hand_golden"/></skin>
///         <animation name="wave" length="0.8">
///             <bone name="arm" rotation="0 0; 0.4 60; 0.8 0"/>
///             <part name="hand" alpha="0 1; 0.8 0.5"/>
///         </animation>
///     </skeleton>
///
/// Later parts lie in front. Places and turns of an animation are added to the setup pose, scales multiply
/// it.
class SkeletonData {
public:
    struct Placement {
        Vector2 Position;
        float Rotation = 0;
        Vector2 Scale{1, 1};

        Matrix ToParent() const { return Matrix::Placement(Position, Rotation, Scale); }
    };
    struct Bone {
        std::string Name;
        int Parent = -1;  // parents come first
        Placement Setup;
    };
    struct Part {
        std::string Name;
        int Bone = 0;
        std::shared_ptr<Engine::Sprite> Sprite;  // may be null: a place for the sprites of skins
        Placement Setup;
        Engine::Color Color;
        bool IsAdditive = false;
    };
    struct Skin {
        std::string Name;
        std::vector<std::pair<int, std::shared_ptr<Sprite>>> Sprites;  // by part
    };
    struct BoneCurves {
        int Bone = 0;
        Curve X, Y, Rotation, ScaleX, ScaleY;
    };
    struct PartCurves {
        int Part = 0;
        Curve Alpha;
    };
    struct Animation {
        std::string Name;
        float Length = 0;
        std::vector<BoneCurves> Bones;
        std::vector<PartCurves> Parts;
    };

    using SpriteSource = std::function<std::shared_ptr<Sprite>(const std::string& name)>;
    /// Throws a FormatException that names the line of the first fault.
    static std::shared_ptr<SkeletonData> Parse(std::string_view text, const SpriteSource& sprites);

    /// Null when there is none of that name.
    const Animation* FindAnimation(std::string_view name) const;
    const Skin* FindSkin(std::string_view name) const;

    std::vector<Bone> Bones;
    std::vector<Part> Parts;
    std::vector<Skin> Skins;
    std::vector<Animation> Animations;
    float DefaultMix = 0;  // seconds from one animation to the next
};

template <>
Asset<SkeletonData>::Asset(std::string_view name);
template <>
std::string Asset<SkeletonData>::ToString() const;

}  // namespace Engine
