// Picks ids out of a list: begin with the list, add conditions, take the ids that meet all of them, in the list's
// order. The query only points at its list, which must outlive it.
#pragma once

#include <functional>
#include <vector>

#include "foundation/Ids.h"

class ShipDataSource {
 public:
  using Filter = std::function<bool(u32)>;

  explicit ShipDataSource(const std::vector<u32>& source) : source_(&source) {}
  explicit ShipDataSource(std::vector<u32>&&) = delete;

  ShipDataSource& AddFilter(Filter filter);
  ShipDataSource& Where(Filter filter);
  ShipDataSource& WhereNot(Filter filter);

  std::vector<u32> Execute() const;
  std::vector<u32>& Select(std::vector<u32>& out) const;

 private:
  const std::vector<u32>* source_;
  std::vector<Filter> filters_;
};

std::vector<u32> JoinShipLists(const std::vector<u32>& first, const std::vector<u32>& second);
// Objects within the radius, in sub-sector sizes, of the sub-sector's centre; 0.5 is the sub-sector itself.
std::vector<u32> ShipsInSubSector(int sector, int subSector, float radius);
