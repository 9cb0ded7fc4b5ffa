/*
 * Reads a skeleton from XML into SkeletonData and hooks that type into the asset system. Reader
 * walks the elements once in document order and turns names into positions in the lists filled so
 * far, so bones must come before the parts that hang on them, and both before the skins and
 * animations that name them. Attributes notes each attribute asked for, and Finish rejects the
 * rest. Any problem throws out of Parse, and Assets::Make answers with a warning and a substitute.
 */
#include "engine/motion/SkeletonData.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/ContentNumbers.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Console.h"
#include "engine/xml/XmlDocument.h"
#include "runtime/Describe.h"

namespace Engine {

namespace {

using Runtime::Format;
using Runtime::FormatException;

/// The attributes of an element, each of which must be asked for.
class Attributes {
public:
    // Keeps a reference, so the element must outlive it.
    explicit Attributes(const XmlNode& element) : _element(element) {}

    template <class T>
    T Read(const char* name, T value = {}) {
        // Noted even when the attribute is absent, in which case the given default is returned.
        _known.push_back(name);
        const auto text = _element.Attribute(name);
        if (text && !ReadContentValue(Runtime::TypeOf<T>(), *text, &value))
            Fail(Format("{0}=\"{1}\" is no {2}", name, *text, Runtime::TypeOf<T>().ShortName()));
        return value;
    }
    // Scale defaults to 1 and the rest to 0, so an element without these attributes sits unchanged
    // at its parent's origin.
    SkeletonData::Placement ReadPlacement() {
        return {{Read<float>("x"), Read<float>("y")},
                Read<float>("rotation"),
                {Read<float>("scale-x", 1), Read<float>("scale-y", 1)}};
    }
    /// The position of the item with that name.
    template <class Item>
    int ReadName(const char* name, const std::vector<Item>& items) {
        // A missing attribute reads as an empty name, which fails like any other unless an item
        // has an empty name. Of equal names the first is taken.
        const std::string wanted = Read<std::string>(name);
        const auto found =
            std::find_if(items.begin(), items.end(), [&](const Item& item) { return item.Name == wanted; });
        if (found == items.end()) Fail(Format("{0}=\"{1}\" names nothing", name, wanted));
        return static_cast<int>(found - items.begin());
    }
    // Call it after the last Read, or attributes not yet read count as unknown. It turns a
    // misspelt "rotaton" into an error, where Read alone would quietly use the default.
    void Finish() const {
        for (const XmlNode& attribute : _element.Attributes()) {
            if (std::find(_known.begin(), _known.end(), attribute.Name()) == _known.end())
                Fail(Format("it has no '{0}'", attribute.Name()));
        }
    }

    [[noreturn]] void Fail(const std::string& problem) const {
        throw FormatException(Format("Line {0}, <{1}>: {2}", _element.Line(), _element.Name(), problem));
    }

private:
    const XmlNode& _element;
    std::vector<std::string> _known;
};

class Reader {
public:
    Reader(SkeletonData& data, const SkeletonData::SpriteSource& sprites) : _data(data), _sprites(sprites) {}

    void Read(const XmlNode& root) {
        Attributes attributes(root);
        // Left out, this is 0, and animations change without a blend.
        _data.DefaultMix = attributes.Read<float>("mix");
        attributes.Finish();
        for (const XmlNode& element : root.Children()) {
            if (element.HasName("bone"))
                AddBone(element, -1);
            else if (element.HasName("part"))
                AddPart(element);
            else if (element.HasName("skin"))
                AddSkin(element);
            else if (element.HasName("animation"))
                AddAnimation(element);
            else
                Attributes(element).Fail("expected bone, part, skin or animation");
        }
    }

private:
    // Adds the bone before its children, so that a parent's position is always lower than theirs,
    // which Skeleton::BonePlaces needs. A root with two children, the first with a child of its
    // own, gives the parents -1, 0, 1, 0.
    void AddBone(const XmlNode& element, int parent) {
        Attributes attributes(element);
        _data.Bones.push_back({attributes.Read<std::string>("name"), parent, attributes.ReadPlacement()});
        attributes.Finish();
        // A position and not a reference, because the calls below let Bones grow and may move its
        // items.
        const int self = static_cast<int>(_data.Bones.size()) - 1;
        for (const XmlNode& child : element.Children()) AddBone(child, self);
    }

    // No sprite name gives null: a part that shows nothing by itself, or, in a skin, one that the
    // skin hides.
    std::shared_ptr<Sprite> ReadSprite(Attributes& attributes) {
        const std::string name = attributes.Read<std::string>("sprite");
        return name.empty() ? nullptr : _sprites(name);
    }

    // Parts keep the order of the document, and Skeleton::Pose hands them out in that order, from
    // back to front.
    void AddPart(const XmlNode& element) {
        Attributes attributes(element);
        _data.Parts.push_back({attributes.Read<std::string>("name"), attributes.ReadName("bone", _data.Bones),
                               ReadSprite(attributes), attributes.ReadPlacement(),
                               attributes.Read<Color>("color"), attributes.Read<bool>("additive")});
        attributes.Finish();
    }

    void AddSkin(const XmlNode& element) {
        Attributes attributes(element);
        // The reference holds, since nothing else is added to Skins until this one is read.
        SkeletonData::Skin& skin = _data.Skins.emplace_back();
        skin.Name = attributes.Read<std::string>("name");
        attributes.Finish();
        for (const XmlNode& child : element.Children()) {
            Attributes part(child);
            // The part must have been read already. The skin stores its position, so Parts must
            // not be reordered later.
            const int index = part.ReadName("name", _data.Parts);
            skin.Sprites.emplace_back(index, ReadSprite(part));
            part.Finish();
        }
    }

    void AddAnimation(const XmlNode& element) {
        Attributes attributes(element);
        SkeletonData::Animation& animation = _data.Animations.emplace_back();
        animation.Name = attributes.Read<std::string>("name");
        // Left out, the length is 0, and the animation completes as soon as it is advanced.
        animation.Length = attributes.Read<float>("length");
        attributes.Finish();
        for (const XmlNode& child : element.Children()) {
            Attributes moved(child);
            // Each child that is not a bone is looked up among the parts.
            if (child.HasName("bone")) {
                animation.Bones.push_back({moved.ReadName("name", _data.Bones), moved.Read<Curve>("x"),
                                           moved.Read<Curve>("y"), moved.Read<Curve>("rotation"),
                                           moved.Read<Curve>("scale-x"), moved.Read<Curve>("scale-y")});
            } else {
                animation.Parts.push_back({moved.ReadName("name", _data.Parts), moved.Read<Curve>("alpha")});
            }
            moved.Finish();
        }
    }

    SkeletonData& _data;
    const SkeletonData::SpriteSource& _sprites;
};

}  // namespace

std::shared_ptr<SkeletonData> SkeletonData::Parse(std::string_view text, const SpriteSource& sprites) {
    const auto data = std::make_shared<SkeletonData>();
    // The parsed document is a temporary that lives to the end of this statement, long enough for
    // the references into it. If reading throws, the half-filled data goes with it.
    Reader(*data, sprites).Read(XmlDocument::Parse(text).Root());
    return data;
}

// Gives the first of equal names. The pointer leads into the vector, so it holds only while the
// data lives and its list does not change; Skeleton keeps such pointers and shares the data for
// that reason.
template <class Item>
static const Item* FindNamed(const std::vector<Item>& items, std::string_view name) {
    for (const Item& item : items) {
        if (item.Name == name) return &item;
    }
    return nullptr;
}

const SkeletonData::Animation* SkeletonData::FindAnimation(std::string_view name) const {
    return FindNamed(Animations, name);
}
const SkeletonData::Skin* SkeletonData::FindSkin(std::string_view name) const {
    return FindNamed(Skins, name);
}

/// What is missing or broken shows as a picture that nobody overlooks.
template <>
std::shared_ptr<void> Assets::Make<SkeletonData>(Assets& assets, const std::string& name,
                                                 const std::optional<std::string>& file) {
    // An absent file is reported and a broken one is warned about with the line from the message;
    // both then go on to the substitute, so the caller gets data either way.
    if (file) {
        try {
            return SkeletonData::Parse(*file,
                                       [&](const std::string& sprite) { return assets.Sprite(sprite); });
        } catch (const Runtime::Exception& e) {
            Console::Warning("The skeleton " + name + " is broken: " + e.Message());
        }
    } else {
        assets.Report("skeleton", name);
    }
    const auto substitute = std::make_shared<SkeletonData>();
    // The part needs a bone to hang on, as Skeleton::Pose looks one up for every part with a
    // sprite. There are no animations, so each one set on it counts as unknown.
    substitute->Bones.emplace_back();
    substitute->Parts.emplace_back().Sprite = Engine::Sprite::Substitute(name);
    return substitute;
}

template <>
std::shared_ptr<SkeletonData> Assets::Load(std::string_view name) {
    // The cast back from void is right because the Make handed over here returns nothing but
    // SkeletonData.
    return std::static_pointer_cast<SkeletonData>(
        Load(typeid(SkeletonData), std::string(name), &Make<SkeletonData>));
}

// An empty name gives a null asset without asking Assets, so no substitute appears for it.
template <>
Asset<SkeletonData>::Asset(std::string_view name)
    : std::shared_ptr<SkeletonData>(name.empty() ? nullptr : Assets::Get().Load<SkeletonData>(name)) {}

template <>
std::string Asset<SkeletonData>::ToString() const {
    return Assets::Get().NameOf(get());
}

static const Runtime::ValueRegistration<Asset<SkeletonData>> registration("Engine.SkeletonData");

}  // namespace Engine
