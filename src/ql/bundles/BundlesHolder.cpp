#include "ql/bundles/BundlesHolder.h"

namespace QL {

BundlesHolder::BundlesHolder(bool autoClearBundleHolders)
    : _autoClear([this] { UnloadUnusedBundles(); }, 1, 1) {
    if (autoClearBundleHolders) _autoClear.Start();
}

BundleHandle BundlesHolder::Hold(const std::string& name, std::shared_ptr<Engine::Bundle> bundle) {
    if (!Contains(name)) _holders.Add(name, {std::move(bundle)});
    return Find(name);
}

BundleHandle BundlesHolder::Find(const std::string& name) {
    BundleHolder* holder = _holders.Find(name);
    if (!holder) return nullptr;
    std::shared_ptr<BundleWrapper> wrapper = holder->Wrapper.lock();
    if (!wrapper) holder->Wrapper = wrapper = std::make_shared<BundleWrapper>(BundleWrapper{holder->Bundle});
    return BundleHandle(wrapper, holder->Bundle.get());
}

void BundlesHolder::SetDependencies(const std::string& name, std::vector<BundleHandle> dependencies) {
    const BundleHolder* holder = _holders.Find(name);
    if (const auto wrapper = holder ? holder->Wrapper.lock() : nullptr)
        wrapper->Dependencies = std::move(dependencies);
}

void BundlesHolder::UnloadBundle(const std::string& name) {
    SetDependencies(name, {});  // two bundles that need each other would keep each other open
    _holders.Remove(name);
}

void BundlesHolder::UnloadBundles() {
    while (!_holders.IsEmpty()) UnloadBundle(std::string(_holders.EntryAt(_holders.Count() - 1).Key));
}

void BundlesHolder::UnloadUnusedBundles() {
    for (size_t i = _holders.Count(); i-- > 0;) {
        const auto& [name, holder] = _holders.EntryAt(i);
        if (holder.Wrapper.expired()) UnloadBundle(std::string(name));
    }
}

}  // namespace QL
