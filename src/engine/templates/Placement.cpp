#include "engine/templates/Placement.h"

#include "engine/assets/ContentNumbers.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Transform.h"
#include "runtime/Describe.h"

namespace Engine {

namespace {

using Runtime::FormatException;

/// One side of the rectangle as the attributes see it.
struct Side {
    float AnchorMin, AnchorMax;
    float Pivot;
    float Length, Shift;  // between equal anchors
    float Near, Far;      // margins between different ones

    bool IsStretched() const { return AnchorMin != AnchorMax; }

    static Side Read(float anchorMin, float anchorMax, float pivot, float size, float position) {
        Side side{anchorMin, anchorMax, pivot, 0, 0, 0, 0};
        if (side.IsStretched()) {
            side.Near = position - size * pivot;
            side.Far = -side.Near - size;
        } else {
            side.Length = size;
            side.Shift = position - (pivot - anchorMin) * size;
        }
        return side;
    }
    void Write(float& anchorMin, float& anchorMax, float& pivot, float& size, float& position) const {
        anchorMin = AnchorMin;
        anchorMax = AnchorMax;
        pivot = Pivot;
        size = IsStretched() ? -Near - Far : Length;
        position = IsStretched() ? Near + size * Pivot : Shift + (Pivot - AnchorMin) * size;
    }

    void SetAnchor(float anchor) { AnchorMin = AnchorMax = anchor; }
    void SetLength(float length) {
        if (IsStretched()) throw FormatException("A stretched side takes its length from the margin");
        Length = length;
    }
    void SetMargin(float near, float far) {
        Near = near;
        Far = far;
        Shift = near * (1 - AnchorMin) - far * AnchorMin;
    }
    void Move(float distance) {
        Shift += distance;
        Near += distance;
        Far -= distance;
    }
};

/// "top left", or two shares.
Vector2 ReadPoint(const std::string& text) {
    Vector2 point{0.5f, 0.5f};
    if (Runtime::TypeOf<Vector2>().FromText(text, &point)) return point;
    for (const std::string& word : Runtime::Split(text, " ", Runtime::EmptyParts::Skip)) {
        if (word == "left" || word == "right")
            point.X = word == "right";
        else if (word == "top" || word == "bottom")
            point.Y = word == "top";
        else if (word != "center")
            throw FormatException("expected left, right, top, bottom, center, or two numbers");
    }
    return point;
}

template <class T>
T ReadNumbers(const std::string& text, const char* expected) {
    T value{};
    if (!ReadContentValue(Runtime::TypeOf<T>(), text, &value)) throw FormatException(expected);
    return value;
}

struct Placing {
    Transform& Target;
    Side X;
    Side Y;
};

void Stretch(Placing& p, const std::string& text) {
    Borders part{0, 0, 1, 1};
    const bool isHorizontal = text != "vertical", isVertical = text != "horizontal";
    if (isHorizontal && isVertical && text != "both")
        part = ReadNumbers<Borders>(text, "expected both, horizontal, vertical, or four numbers");
    if (isHorizontal) p.X = {part.Left, part.Right, p.X.Pivot, 0, 0, 0, 0};
    if (isVertical) p.Y = {part.Bottom, part.Top, p.Y.Pivot, 0, 0, 0, 0};
}

struct Attribute {
    const char* Name;
    void (*Set)(Placing& placing, const std::string& text);
};

/// In the order in which they build on each other.
const Attribute attributes[] = {
    {"anchor",
     [](Placing& p, const std::string& text) {
         const Vector2 anchor = ReadPoint(text);
         p.X.SetAnchor(anchor.X);
         p.Y.SetAnchor(anchor.Y);
     }},
    {"stretch", &Stretch},
    {"pivot",
     [](Placing& p, const std::string& text) {
         const Vector2 pivot = ReadPoint(text);
         p.X.Pivot = pivot.X;
         p.Y.Pivot = pivot.Y;
     }},
    {"size",
     [](Placing& p, const std::string& text) {
         const Vector2 size = ReadNumbers<Vector2>(text, "expected width and height");
         p.X.SetLength(size.X);
         p.Y.SetLength(size.Y);
     }},
    {"width", [](Placing& p,
                 const std::string& text) { p.X.SetLength(ReadNumbers<float>(text, "expected a number")); }},
    {"height", [](Placing& p,
                  const std::string& text) { p.Y.SetLength(ReadNumbers<float>(text, "expected a number")); }},
    {"margin",
     [](Placing& p, const std::string& text) {
         const Borders margin =
             ReadNumbers<Borders>(text, "expected one number, or four: left, bottom, right, top");
         p.X.SetMargin(margin.Left, margin.Right);
         p.Y.SetMargin(margin.Bottom, margin.Top);
     }},
    {"position",
     [](Placing& p, const std::string& text) {
         const Vector2 position = ReadNumbers<Vector2>(text, "expected two numbers");
         p.X.Move(position.X);
         p.Y.Move(position.Y);
     }},
    {"scale",
     [](Placing& p, const std::string& text) {
         const Vector2 scale = ReadNumbers<Vector2>(text, "expected one number or two");
         p.Target.LocalScale = {scale.X, scale.Y, 1};
     }},
    {"rotation",
     [](Placing& p, const std::string& text) {
         p.Target.Rotation = ReadNumbers<float>(text, "expected degrees");
     }},
    {"z",
     [](Placing& p, const std::string& text) { p.Target.Z = ReadNumbers<float>(text, "expected a number"); }},
};

}  // namespace

void Place(Transform& t,
           const std::function<std::optional<std::string>(const std::string& name)>& attribute) {
    Placing placing{t,
                    Side::Read(t.AnchorMin.X, t.AnchorMax.X, t.Pivot.X, t.SizeDelta.X, t.AnchoredPosition.X),
                    Side::Read(t.AnchorMin.Y, t.AnchorMax.Y, t.Pivot.Y, t.SizeDelta.Y, t.AnchoredPosition.Y)};
    if (attribute("margin") || attribute("position")) placing.X.Shift = placing.Y.Shift = 0;
    for (const Attribute& known : attributes) {
        const std::optional<std::string> text = attribute(known.Name);
        if (!text) continue;
        try {
            known.Set(placing, *text);
        } catch (const FormatException& e) {
            throw FormatException(Runtime::Format("{0}=\"{1}\": {2}", known.Name, *text, e.Message()));
        }
    }
    placing.X.Write(t.AnchorMin.X, t.AnchorMax.X, t.Pivot.X, t.SizeDelta.X, t.AnchoredPosition.X);
    placing.Y.Write(t.AnchorMin.Y, t.AnchorMax.Y, t.Pivot.Y, t.SizeDelta.Y, t.AnchoredPosition.Y);
}

const std::vector<std::string>& PlacementAttributes() {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all;
        for (const Attribute& attribute : attributes) all.push_back(attribute.Name);
        return all;
    }();
    return names;
}

}  // namespace Engine
