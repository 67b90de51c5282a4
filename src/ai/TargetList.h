// What a race's task forces should go after, the most urgent first, and which of them are assigned to it. Task forces
// of a target that is dropped return home.
#pragma once

#include <functional>
#include <iosfwd>
#include <vector>

#include "data/codes/Order.h"
#include "foundation/Ids.h"

class TargetList {
 public:
  static constexpr Order anyOrder = Order(~0u);  // no task force ever has it

  struct TargetTy {
    u32 targetId = 0;  // an object; planets are meant by theirs
    Order order = Order::None;
    u32 rallyPlanet = 0;  // where its task forces gather and withdraw to; 0 and -1 none
    u32 priority = 0;
    u32 turnAdded = 0;
    std::vector<u32> taskForces = {};

    bool Matches(u32 target, Order wantedOrder) const;
  };

  // Renews the target when it is there already.
  void Add(u32 targetId, u32 rallyPlanet, Order order, u32 priority);
  void Remove(u32 targetId);
  void RemoveIf(const std::function<bool(const TargetTy&)>& predicate);
  void ReleaseAll();  // and empties the list

  TargetTy* Find(u32 targetId, Order order);  // null for none
  const TargetTy* Find(u32 targetId, Order order) const;
  std::vector<TargetTy> SelectOwnedBy(int race) const;
  const TargetTy* FindByTaskForce(u32 tfId) const;
  void RemoveTaskForce(u32 tfId);
  void ReplaceTaskForce(u32 oldTfId, u32 newTfId);

  void Save(std::ostream& out) const;
  bool Load(std::istream& in, const GameVersion& version);

  auto begin() { return targets_.begin(); }
  auto end() { return targets_.end(); }
  auto begin() const { return targets_.begin(); }
  auto end() const { return targets_.end(); }

 private:
  void Sort();

  std::vector<TargetTy> targets_;
};
