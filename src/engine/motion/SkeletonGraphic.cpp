/*
 * Keeps one skeleton per widget and draws its pose part by part. The public fields are the
 * starting state: Initialize carries them into the skeleton, which is made on creation or on first
 * use. After that OnLateFrame advances it and Paint turns the current pose into quads, both
 * reaching it through Skeleton().
 */
#include "engine/motion/SkeletonGraphic.h"

#include "engine/motion/SpriteQuad.h"
#include "engine/objects/Console.h"
#include "engine/tasks/Clock.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(SkeletonGraphic, "Engine.SkeletonGraphic") {
    type.base<Graphic>();
    type.member("Data", &SkeletonGraphic::Data);
    type.member("Animation", &SkeletonGraphic::Animation);
    type.member("IsLooping", &SkeletonGraphic::IsLooping);
    type.member("Skin", &SkeletonGraphic::Skin);
    type.member("FlipX", &SkeletonGraphic::FlipX);
    type.member("TimeScale", &SkeletonGraphic::TimeScale);
}
DESCRIBE(SkeletonRenderer, "Engine.SkeletonRenderer") {
    type.base<SkeletonGraphic>();
    type.member("SortingLayer", &SkeletonRenderer::SortingLayer);
    type.member("SortingOrder", &SkeletonRenderer::SortingOrder);
}

void SkeletonGraphic::Initialize(bool overwrite) {
    if (_skeleton && !overwrite) return;
    _skeleton = std::make_unique<Engine::Skeleton>(Data);
    // FlipX, Skin and Animation are read only here, so a later change of these fields needs
    // Initialize(true) to show.
    _skeleton->FlipX = FlipX;
    if (!_skeleton->SetSkin(Skin))
        Console::Warning("The skeleton " + Data.ToString() + " has no skin " + Skin);
    if (!Animation.empty()) _skeleton->SetAnimation(Animation, IsLooping);
}

Skeleton& SkeletonGraphic::Skeleton() {
    Initialize();
    return *_skeleton;
}

void SkeletonGraphic::OnLateFrame() {
    Skeleton().Advance(static_cast<double>(Clock::Get().FrameTime * TimeScale));
}

void SkeletonGraphic::Paint(const Painter& painter) {
    Engine::Material additive = Material;
    // The copy is made in each paint, so it follows changes of Material and leaves Material itself
    // unmarked.
    additive.SetFloat("_Additive", 1);
    for (const auto& [part, sprite, place, alpha] : Skeleton().Pose()) {
        // One mesh serves each part in turn, so it must be emptied before the next quad.
        _mesh.Clear();
        const Engine::Color color = Color * part->Color;
        AddSprite(_mesh, *sprite, place, color.WithAlpha(color.A * alpha));
        painter.Draw(_mesh, sprite->Texture, part->IsAdditive ? additive : Material);
    }
}

}  // namespace Engine
