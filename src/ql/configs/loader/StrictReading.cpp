#include "ql/configs/loader/StrictReading.h"

#include "ql/configs/serializer/ConfigSchema.h"
#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace QL {

void LoadStrictly(IConfig& config, const Engine::XmlNode& root) {
    UnreadableValues unreadable;
    if (!config.Load(root)) throw Runtime::FormatException("It does not load");
    std::vector<std::string>& faults = unreadable.Faults;
    if (!unreadable.Texts.empty()) faults.push_back("Unreadable: " + Runtime::Join(", ", unreadable.Texts));
    if (!faults.empty()) throw Runtime::FormatException(Runtime::Join("; ", faults));
}

std::string FindFault(const ConfigClass& type, const ReflectionCache& classes, const Engine::XmlNode& root) {
    const std::shared_ptr<IConfig> config = type.Create();
    const auto faults = FindConfigFaults(classes, Runtime::TypeOfObject(*config), root);
    if (!faults.empty()) return Runtime::Join("; ", faults);
    try {
        LoadStrictly(*config, root);
        return {};
    } catch (const Runtime::Exception& fault) {
        return fault.Message();
    }
}

}  // namespace QL
