#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/objects/Scene.h"
#include "engine/templates/Styles.h"
#include "engine/templates/TemplateException.h"
#include "engine/xml/XmlDocument.h"

namespace Engine {

/// The windows, widgets and scenes that designers write as XML, by name. Each is read once, when it is first
/// asked for, into a model: a tree of objects that never comes to life and is there to be copied. Anything
/// wrong in a template throws a TemplateException that names the file, the line and what was expected.
/// The library belongs to the running world and must end before it does.
///
///     <object name="Shop" stretch="both">
///         <Image Sprite="ui/panel" Color="$cream"/>
///         <object name="Title" anchor="top" size="600 90" position="0 -40">
///             <Text Value="Shop" Color="$tomato"/>
///         </object>
///         <use template="Buttons/Round" name="Close" anchor="top right">
///             <Text at="Label" Value="x"/>
///         </use>
///         <ShopWindow Title="Title" Buttons="Close, Rows/Buy" Row="template:Shop/Row"/>
///     </object>
///
/// Elements in lower case are structure, those with a capital are components.
///
/// OBJECTS
///     <object>          a new object; name, layer, active="false" to hide it, and its place: see Placement.h
///     <use template>    what the template of that name holds, with changes: the same attributes as on
///                       <object>, more children, and members of its components
///     at="Panel/Title"  on an <object> or a component: no new one, but the one at this path below the
///                       element that it stands in. That is how the inside of a used template is changed.
///
/// COMPONENTS
///     The name is the class's, in full when two have the same short one. Attributes are the described
///     members by their exact names; what is left out keeps its default. A member's value can also stand in
///     a child element of its name, and must when it has parts:
///
///     <Wheel Speed="1.5" Letters="A, B, C">                 values; lists of values, parted by commas
///         <Hint>A long text, "with quotes"</Hint>           a value again
///         <Prize Sprite="icons/coin" Count="5"/>            a record: its members
///         <Steps><item Angle="30"/><item Angle="60"/></Steps>               a list of records
///         <Names><item key="ru">Колесо</item><item key="en">Wheel</item></Names>     a map
///         <Reward type="CoinReward" Count="5"/>             an object of a derived class
///     </Wheel>
///
/// REFERENCES
///     A path from the object that carries the component: "Panel/Title", "../Title", "." for itself. A
///     component is found on the object by its class. "template:Shop/Row" refers to the model of another
///     template, to be copied.
///
/// STYLES
///     $name stands for the style value of that name, anywhere in an attribute or text; $$ for a dollar sign.
class TemplateLibrary {
public:
    /// Gives the text of the template with that name, "Windows/Shop"; nothing when there is none.
    using Reader = std::function<std::optional<std::string>(const std::string& name)>;
    explicit TemplateLibrary(Reader reader);

    Engine::Styles Styles;

    /// A new tree under the parent, or in the active scene.
    Ref<SceneObject> Build(const std::string& name, const Ref<SceneObject>& parent = nullptr) {
        return Model(name)->Copy(parent);
    }
    /// The tree that is copied. It stays as long as the library.
    Ref<SceneObject> Model(const std::string& name);

private:
    friend class TemplateBuilder;

    const XmlDocument& Document(const std::string& name);

    Reader _reader;
    std::map<std::string, XmlDocument> _documents;
    std::map<std::string, Ref<SceneObject>> _models;
    std::set<std::string> _inProgress;
    Scene _scene{"Templates"};  // inactive as a whole
};

}  // namespace Engine
