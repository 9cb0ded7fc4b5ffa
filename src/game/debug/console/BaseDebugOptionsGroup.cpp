/*
 * Turns options into console entries and keeps a record of them by category and name. Register is
 * the way in: it drops a namesake, then puts the same shared object into the console and the
 * record. Removal relies on that, as the console finds an entry by comparing pointers.
 */
#include "game/debug/console/BaseDebugOptionsGroup.h"

#include "game/debug/DebugElements.h"
#include "libs/cross_promo/AppDetect.h"

namespace Rerorod {

std::shared_ptr<IDebugElement> BaseDebugOptionsGroup::SwitchWidget(Text text, std::function<void()> flip) {
    return std::make_shared<DebugButton>(std::move(text), std::move(flip));
}

std::shared_ptr<IDebugElement> BaseDebugOptionsGroup::ValueWidget(
    const std::string& name, Text text, std::function<void(const std::string&)> set) {
    // Two rows act as one widget: the text and, when there is a setter, a field for a new value
    // beneath it.
    const auto rows = std::make_shared<BaseDebugGroup>();
    rows->ChildElements.push_back(std::make_shared<DebugTextField>(std::move(text)));
    if (set)
        rows->ChildElements.push_back(
            std::make_shared<DebugTextFieldWithButton>("Set " + name, std::move(set)));
    return rows;
}

void BaseDebugOptionsGroup::AddOption(const std::string& name, std::function<void()> callback,
                                      const std::string& category, int32_t sortPriority) {
    Register({name, category, sortPriority, std::make_shared<DebugButton>(name, std::move(callback))});
}

void BaseDebugOptionsGroup::Register(OptionDefinition option) {
    if (option.Name.empty()) return;
    // Must come before the record is overwritten, since the old pointer is looked up there. The
    // same name may stand once in each category.
    RemoveOption(option.Name, option.Category);
    const auto added = std::make_shared<const OptionDefinition>(std::move(option));
    DebugConsole::Instance().AddOption(added);
    GetOrCreateOptionsCategory(added->Category).Set(added->Name, added);
}

void BaseDebugOptionsGroup::RemoveOption(const std::string& name, const std::string& category) {
    if (!name.empty()) DebugConsole::Instance().RemoveOption(GetOrCreateOptionsCategory(category).Get(name));
}

void BaseDebugOptionsGroup::ClearCustomOptions() {
    for (const auto& [category, options] : _options) {
        for (const auto& [name, option] : options) DebugConsole::Instance().RemoveOption(option);
    }
    // Last, because the record holds the pointers needed to clear the console.
    _options.Clear();
}

void BaseDebugOptionsGroup::ReloadContainer() {
    DeInit();
    DebugConsole::Instance().RemoveOptionContainer(this);
    Init();
    DebugConsole::Instance().AddOptionContainer(this);
}

void BaseDebugOptionsGroup::AddAppDetectOptions() {
    // The type is spelled out because it cannot be deduced from a lambda and nullptr.
    for (const std::string& appId : QL::AppDetect::AvailableAppIds())
        AddOption<bool>(
            appId, [appId] { return QL::AppDetect::IsAppInstalled(appId); }, nullptr, "AppDetect");
}

}  // namespace Rerorod
