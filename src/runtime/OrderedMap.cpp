#include "runtime/OrderedMap.h"

#include <algorithm>
#include <bit>

namespace Runtime {

void HashIndex::Clear() {
    std::fill(_slots.begin(), _slots.end(), Slot());
}

void HashIndex::Add(size_t hash, uint32_t position) {
    // At least half of the slots stay empty, so that searches end soon.
    const size_t needed = 2 * (size_t{position} + 1);
    if (needed > _slots.size()) {
        std::vector<Slot> old(std::bit_ceil(std::max<size_t>(needed, 8)));
        old.swap(_slots);
        for (const Slot& slot : old) {
            if (slot.Position != Empty) Insert(slot);
        }
    }
    Insert({hash, position});
}

void HashIndex::Insert(Slot slot) {
    const size_t mask = _slots.size() - 1;
    size_t i = slot.Hash & mask;
    while (_slots[i].Position != Empty) i = (i + 1) & mask;
    _slots[i] = slot;
}

void HashIndex::Remove(size_t hash, uint32_t position) {
    const size_t mask = _slots.size() - 1;
    size_t hole = hash & mask;
    while (_slots[hole].Position != position) hole = (hole + 1) & mask;
    // What was pushed past the hole by a collision moves into it, or searches would stop there.
    for (size_t i = (hole + 1) & mask; _slots[i].Position != Empty; i = (i + 1) & mask) {
        const size_t distance = (i - _slots[i].Hash) & mask;
        if (distance < ((i - hole) & mask)) continue;
        _slots[hole] = _slots[i];
        hole = i;
    }
    _slots[hole] = Slot();
    for (Slot& slot : _slots) {
        if (slot.Position != Empty && slot.Position > position) --slot.Position;
    }
}

}  // namespace Runtime
