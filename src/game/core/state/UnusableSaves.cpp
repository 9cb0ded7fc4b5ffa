#include "game/core/state/UnusableSaves.h"

#include "engine/files/Files.h"
#include "engine/objects/World.h"
#include "ql/docs/DocumentFile.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace Files = Engine::Files;

namespace {

/// The name for the latest unusable file; whatever has it now gets the first free number.
std::string FreeUnusableName(const std::string& path) {
    const std::string name = path + ".unusable";
    if (!Files::Exists(name)) return name;
    int number = 1;
    while (Files::Exists(name + "." + std::to_string(number))) ++number;
    Files::Move(name, name + "." + std::to_string(number));
    return name;
}

}  // namespace

UnusableSaves& UnusableSaves::Get() {
    return Engine::World::Get().Part<UnusableSaves>();
}

void UnusableSaves::SetAside(const std::string& path) {
    if (!_inTheWay.Add(path)) return;
    try {
        Move(path);
    } catch (const Engine::FileException&) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
}

void UnusableSaves::KeepCopy(const std::string& path) {
    try {
        Files::Copy(path, FreeUnusableName(path));
    } catch (const Engine::FileException&) {
        _inTheWay.Add(path);  // the next save sets the file itself aside
    }
}

void UnusableSaves::ClearWayFor(const QL::DocumentFile& file) {
    for (const std::string& path : {file.Path, file.BackupPath()}) {
        if (_inTheWay.Contains(path)) Move(path);
    }
}

void UnusableSaves::Forget(const QL::DocumentFile& file) {
    _inTheWay.Remove(file.Path);
    _inTheWay.Remove(file.BackupPath());
    Unreadable = {};
}

void UnusableSaves::Move(const std::string& path) {
    if (!QL::DocumentFile::IsMissing(path)) Files::Move(path, FreeUnusableName(path));
    _inTheWay.Remove(path);
}

void UnusableSaves::DeleteAll(const std::string& folder) {
    for (const std::string& path : Files::List(folder, "*.unusable*")) Files::Delete(path);
}

}  // namespace Rerorod
