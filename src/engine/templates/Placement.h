#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

class Transform;

/// The attributes that say where an object stands in its parent. Lengths are units of the canvas, up and
/// right are positive.
///
///     anchor="top left"    The point of the parent that the same point of the object lies on: any of left,
///                          right, top, bottom, center, or shares such as "0.25 1". Center when left out.
///     position="20 -30"    moves it away from there
///     size="300 120"       its size; width and height set one side alone
///     stretch="both"       makes it as large as the parent; "horizontal" and "vertical" stretch one side,
///                          "0 0 0.5 1" over a part of the parent, from the lower left to the upper right
///     margin="10"          keeps the object away from the edges that it is stretched to or anchored at;
///                          "10 20 10 20" stands for left, bottom, right, top
///     pivot="center"       the point that it turns, grows and is moved by, as anchor; it never shifts
///                          the object
///     scale="1.2"          or "1 -1"
///     rotation="15"        degrees, counter-clockwise
///     z="5"                decides what lies in front
///
/// Places the transform by these attributes, of which `attribute` gives the text, or nothing for one that is
/// left out: that keeps its value. Throws a FormatException that says what was expected.
void Place(Transform& transform,
           const std::function<std::optional<std::string>(const std::string& name)>& attribute);
const std::vector<std::string>& PlacementAttributes();

}  // namespace Engine
