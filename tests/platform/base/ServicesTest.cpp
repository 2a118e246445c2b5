/*
 * Checks how The finds or makes the one object of a type in the innermost Services. An object is
 * constructed first and then given its Init, and that is where it may look up others. Provide and
 * Replace put in a ready-made object instead.
 */
#include "platform/base/Services.h"

#include <gtest/gtest.h>

namespace tumbro {
namespace {

struct Purse {
  int gems = 5;
  static Type Describe() { return Described<Purse>("Purse", {Field("gems", &Purse::gems)}); }
};

struct Bank;
struct Shop {
  void Init();
  Bank* bank = nullptr;
};
struct Bank {
  // Reached while Shop's own Init is still running, so Shop must be findable before its Init has
  // ended.
  void Init() { shop = &The<Shop>(); }
  Shop* shop = nullptr;
};
void Shop::Init() {
  bank = &The<Bank>();
}

struct Hasty {
  Hasty() { The<Purse>(); }
};

struct Weather {
  virtual ~Weather() = default;
};
struct Rain : Weather {};

TEST(Services, ManagersThatNeedEachOtherAreMadeOnce) {
  Services services;
  EXPECT_EQ(The<Shop>().bank->shop, &The<Shop>());
}

TEST(Services, InnerServicesStartCleanAndGiveTheOuterBack) {
  Services outer;
  The<Purse>().gems = 1;
  {
    Services inner;
    // The 5 shows a new purse, as the outer one was set to 1.
    EXPECT_EQ(The<Purse>().gems, 5);
  }
  EXPECT_EQ(The<Purse>().gems, 1);
}

TEST(Services, AConstructorThatLooksUpIsToldSo) {
  Services services;
  EXPECT_THROW(The<Hasty>(), std::logic_error);
  EXPECT_EQ(The<Purse>().gems, 5);
}

struct Unlucky {
  void Init() {
    ++tries;
    throw std::runtime_error("no luck");
  }
  // Static, so it counts over all objects of the type: the second lookup throws again without
  // another Init.
  static inline int tries = 0;
  static Type Describe() { return Described<Unlucky>("Unlucky", {}); }
};

TEST(Services, WhoseInitFailedIsNeverUsed) {
  Services services;
  for (int i = 0; i < 2; ++i) EXPECT_THROW(The<Unlucky>(), std::runtime_error);
  EXPECT_EQ(Unlucky::tries, 1);
  EXPECT_FALSE(services.Has<Unlucky>());
  EXPECT_FALSE(services.Find("Unlucky"));
}

TEST(Services, AFakeTakesThePlaceOfTheRealThing) {
  Services services;
  services.Provide<Purse>(std::make_unique<Purse>()).gems = 1;
  // Provide refuses a type that already has its object; Replace is the way to change it.
  EXPECT_THROW(services.Provide<Purse>(std::make_unique<Purse>()), std::logic_error);
  services.Replace<Purse>(std::make_unique<Purse>()).gems = 2;
  EXPECT_EQ(The<Purse>().gems, 2);
  EXPECT_EQ(services.Find("Purse").Find("gems").at, &The<Purse>().gems);
  // Finding by name makes nothing, and nobody has looked up a shop here.
  EXPECT_FALSE(services.Find("Shop"));
}

TEST(Services, AnInterfaceMustBeProvided) {
  struct Sky {
    virtual ~Sky() = default;
    virtual void Fall() = 0;
  };
  Services services;
  // An abstract type can't be constructed on demand.
  EXPECT_THROW(The<Sky>(), std::logic_error);
  services.Provide<Weather>(std::make_unique<Rain>());
  EXPECT_NE(dynamic_cast<Rain*>(&The<Weather>()), nullptr);
}

}  // namespace
}  // namespace tumbro
