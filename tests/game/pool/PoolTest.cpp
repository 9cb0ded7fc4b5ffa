#include <doctest/doctest.h>

#include "engine/objects/World.h"
#include "game/common_ui/pool/PoolsHolderBase.h"
#include "runtime/Describe.h"

using namespace Rerorod;
using Engine::Ref;
using Engine::SceneObject;

namespace {

struct Plate : PoolItemBase<Plate> {
    int Number = 0;
};
DESCRIBE(Plate, "Test.Plate") {
    type.base<Engine::Component>();
}

struct NumberedPlates : Pool<Plate> {
    void InitPoolItem(Plate& plate) override { plate.Number = ++Count; }
    int Count = 0;
};

struct Shelf : PoolsHolderBase<std::string, Plate> {
    using PoolsHolderBase::CreatePool;
    using PoolsHolderBase::GetItem;
};

}  // namespace

TEST_CASE("a pool lends copies of one object") {
    Engine::World world;
    const Ref<Plate> sample = SceneObject::Create("Plate")->AddComponent<Plate>();
    const Ref<SceneObject> table = SceneObject::Create("Table");
    const Ref<NumberedPlates> pool = SceneObject::Create("Pool")->AddComponent<NumberedPlates>();
    pool->Initialize(sample, nullptr, "", 2);
    CHECK(pool->Owner().ChildCount() == 2);
    CHECK_FALSE(pool->Owner().Child(0)->IsActive());
    CHECK(sample->Owner().IsActive());

    const Ref<Plate> second = pool->GetItem(table), first = pool->GetItem(table),
                     third = pool->GetItem(table);
    CHECK(std::vector{first->Number, second->Number, third->Number} == std::vector{1, 2, 3});
    CHECK(third->Owner().Parent() == table);
    CHECK(third->Owner().IsActive());

    third->Owner().Transform.SetLocalPosition({5, 5});
    third->Owner().Transform.LocalScale = {2, 2, 1};
    first->ReturnToPool();
    third->ReturnToPool();
    CHECK(third->Owner().Parent() == &pool->Owner());
    CHECK(third->Owner().Transform.GetLocalPosition() == Engine::Vector3());
    CHECK(third->Owner().Transform.LocalScale.X == 1);
    CHECK(pool->GetItem(table) == third);
    CHECK(pool->GetItem(table, true) == first);

    // Any of several.
    const Ref<Plate> other = SceneObject::Create("Saucer")->AddComponent<Plate>();
    pool->AddFromList({sample, other, sample, other});
    std::string names;
    for (int i = 0; i < 4; ++i) names += pool->GetItem(nullptr, true)->Owner().Name + " ";
    CHECK(names.find("Plate") != std::string::npos);
    CHECK(names.find("Saucer") != std::string::npos);
    CHECK(pool->Count == 7);
}

TEST_CASE("a holder has one pool for each kind") {
    Engine::World world;
    const Ref<Plate> sample = SceneObject::Create("Plate")->AddComponent<Plate>();
    const Ref<Shelf> shelf = SceneObject::Create("Shelf")->AddComponent<Shelf>();
    shelf->CreatePool("deep", sample, "DeepPlates", 3);
    CHECK(shelf->Owner().Find("DeepPlates")->ChildCount() == 3);
    CHECK(shelf->GetItem("deep", nullptr)->Owner().IsActive());
    CHECK_THROWS_AS(shelf->CreatePool("deep", sample, "Again", 3), Runtime::ArgumentException);
    CHECK(shelf->Owner().ChildCount() == 1);
    CHECK_THROWS_AS(shelf->GetItem("flat", nullptr), Runtime::KeyNotFoundException);
}
