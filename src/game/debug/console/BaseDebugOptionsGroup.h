#pragma once

#include <functional>
#include <string>

#include "game/debug/console/DebugConsole.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class IDebugOptionsGroup {
public:
    virtual ~IDebugOptionsGroup() = default;
    virtual void Init() = 0;
    virtual void DeInit() = 0;
};

/// The base of groups of options in the debug console. It remembers what the group has added, so that an
/// option takes the place of its namesake, and all leave together. An option without a name is ignored.
class BaseDebugOptionsGroup : public IDebugOptionsGroup {
public:
    void Init() override { AddAppDetectOptions(); }
    void DeInit() override { ClearCustomOptions(); }

    /// A button.
    void AddOption(const std::string& name, std::function<void()> callback, const std::string& category = {},
                   int32_t sortPriority = 0);
    /// A flag, a number or a text; without a setter it can only be read.
    template <class T>
    void AddOption(const std::string& name, std::function<T()> getter, std::function<void(T)> setter,
                   const std::string& category = {}, int32_t sortPriority = 0);
    /// From the console; the group still knows of it.
    void RemoveOption(const std::string& name, const std::string& category = {});
    void ClearCustomOptions();
    void ReloadContainer();
    /// Tells for each of our apps whether it is installed.
    void AddAppDetectOptions();

protected:
    using Options = Runtime::OrderedMap<std::string, DebugConsole::Option>;

    BaseDebugOptionsGroup() = default;
    Options& GetOrCreateOptionsCategory(const std::string& categoryName) { return _options[categoryName]; }

private:
    using Text = std::function<std::string()>;

    static std::shared_ptr<IDebugElement> SwitchWidget(Text text, std::function<void()> flip);
    static std::shared_ptr<IDebugElement> ValueWidget(const std::string& name, Text text,
                                                      std::function<void(const std::string&)> set);
    void Register(OptionDefinition option);

    Runtime::OrderedMap<std::string, Options> _options;
};

template <class T>
void BaseDebugOptionsGroup::AddOption(const std::string& name, std::function<T()> getter,
                                      std::function<void(T)> setter, const std::string& category,
                                      int32_t sortPriority) {
    const Text text = [=] { return Runtime::Format("{0}: {1}", name, getter()); };
    std::shared_ptr<IDebugElement> widget;
    if (!setter) {
        widget = ValueWidget(name, text, nullptr);
    } else if constexpr (std::is_same_v<T, bool>) {
        widget = SwitchWidget(text, [=] { setter(!getter()); });
    } else if constexpr (std::is_same_v<T, std::string>) {
        widget = ValueWidget(name, text, setter);
    } else {
        widget = ValueWidget(name, text, [=](const std::string& typed) {
            if (const auto value = Runtime::ParseLenient<T>(typed)) setter(*value);
        });
    }
    Register({name, category, sortPriority, widget});
}

}  // namespace Rerorod
