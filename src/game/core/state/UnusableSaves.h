#pragma once

#include <string>

#include "runtime/Exception.h"
#include "runtime/OrderedSet.h"

namespace QL {
class DocumentFile;
}

namespace Rerorod {

/// Keeps the save files that the game could not use, or not in full, for they may be all that is left of a
/// player's progress. The latest is called "save.json.unusable", earlier ones have a number behind that.
/// Setting a file aside only renames it. While that fails, the file stays where it is, and nothing may be
/// saved over it.
class UnusableSaves {
public:
    /// The running game's instance.
    static UnusableSaves& Get();

    void SetAside(const std::string& path);
    /// Copies a file that stays in use.
    void KeepCopy(const std::string& path);
    /// Before a write: tries again what failed for the file or its backup, and throws a FileException when it
    /// still does.
    void ClearWayFor(const QL::DocumentFile& file);
    /// The file is being read anew.
    void Forget(const QL::DocumentFile& file);

    static void DeleteAll(const std::string& folder);

    /// Why a save that is there cannot be read. It may be as good as ever, so it is not set aside: nothing is
    /// saved any more, and the program ends.
    Runtime::ExceptionPtr Unreadable;

private:
    void Move(const std::string& path);

    Runtime::OrderedSet<std::string> _inTheWay;
};

}  // namespace Rerorod
