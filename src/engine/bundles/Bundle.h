#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Archive.h"
#include "engine/files/Resources.h"
#include "engine/objects/Ref.h"

namespace Engine {

class SceneObject;
class TemplateLibrary;

/// A packed part of the game's content: templates, pictures, sounds and data that are loaded and let go
/// together. While a bundle is open, all its files can be found by name, through Assets and Templates too; of
/// two open bundles with a file of the same name, the younger one answers.
class Bundle {
public:
    /// Shares the bundle when it is open already. Throws a Runtime::IOException for a broken archive.
    static std::shared_ptr<Bundle> Open(const std::string& name, const std::string& file);
    /// Null when no open bundle has that name.
    static std::shared_ptr<Bundle> Find(std::string_view name);
    /// A text of any open bundle, or of the program's own resources; "@level/Setup" is that of one bundle.
    static std::optional<std::string> Text(const std::string& path);

    Bundle(std::string name, Archive archive);
    Bundle(const Bundle&) = delete;
    ~Bundle();

    const std::string Name;
    const Resources& Files() const { return _files; }
    bool Contains(const std::string& name) const { return _files.Contains(name); }
    bool HasPicture(const std::string& name) const;
    bool HasSound(const std::string& name) const;
    /// The model of this bundle's own template, whatever other bundles hold; empty when it has none.
    Ref<SceneObject> Template(const std::string& name) const;

private:
    Resources _files;
};

/// The names of all templates among the files.
std::vector<std::string> TemplatesAmong(const Resources& files);

/// The running game's templates: those of all open bundles and of the program itself.
TemplateLibrary& Templates();

/// The folder of what the build packed: "content" beside the program or above it. Throws a
/// Runtime::IOException when there is none.
const std::string& ContentFolder();
/// One that ships with the program.
std::string ShippedBundle(std::string_view name);

}  // namespace Engine
