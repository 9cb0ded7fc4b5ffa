/*
 * Finds the objects that keep changing on a screen left alone. Looks paints what is visible into
 * fingerprints and adds these up by path; Movers takes five such snapshots with a short wait
 * between them and counts the changes.
 */
#include "support/Movers.h"

#include <map>

#include "engine/graphics/Fingerprint.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/ui/Camera.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Graphic.h"

using namespace Engine;

/// By path, as the stage finds out whether a frame looks like the last one.
static std::map<std::string, uint64_t> Looks() {
    // The renderer needs a device, so without a current one a null device is opened and held until
    // the end of the function.
    const auto nowhere = GraphicsDevice::Current() ? nullptr : GraphicsDevice::OpenNull(1, 1);
    Renderer renderer(*GraphicsDevice::Current());
    DrawList list;
    list.Build(World::Get());
    std::vector<Camera*> viewers = Camera::All();
    viewers.push_back(nullptr);

    std::map<std::string, uint64_t> looks;
    for (const DrawList::Item& item : list.Items()) {
        const Color tint = item.Graphic->Tint();
        if (item.Opacity * tint.A <= 0) continue;
        Fingerprint look;
        renderer.Diverted = &look;
        for (const Camera* viewer : viewers) {
            if (!list.IsSeenBy(item, viewer)) continue;
            look.Add(viewer ? viewer->View() : Matrix(), item.Clip.value_or(Rect()));
            item.Graphic->Paint({renderer, item.Place, item.Opacity, tint});
        }
        // Graphics with the same path share one sum, which doesn't depend on their order.
        looks[item.Graphic->Owner().Path()] += look.Value();
    }
    return looks;
}

std::vector<std::string> Movers(Player& player) {
    std::map<std::string, int> changes;
    std::map<std::string, uint64_t> last = Looks();
    for (int frame = 0; frame < 4; ++frame) {
        player.Wait(0.01);
        std::map<std::string, uint64_t> looks = Looks();
        // A path that is new counts as changed; one that has vanished does not.
        for (const auto& [path, look] : looks) changes[path] += !last.contains(path) || last[path] != look;
        last = std::move(looks);
    }
    std::vector<std::string> movers;
    for (const auto& [path, count] : changes) {
        // A single change is no movement: looks of 5, 5, 7, 7, 7 count 1 and pass, while 5, 7, 5,
        // 7, 7 count 3.
        if (count > 1) movers.push_back(path);
    }
    return movers;
}
