#include "fleet/selection/ShipDataSource.h"

#include <algorithm>

#include "galaxy/ObjectsNearCell.h"

ShipDataSource& ShipDataSource::AddFilter(Filter filter) {
  filters_.reserve(8);  // enough for most questions
  filters_.push_back(std::move(filter));
  return *this;
}

ShipDataSource& ShipDataSource::Where(Filter filter) {
  return AddFilter(std::move(filter));
}

ShipDataSource& ShipDataSource::WhereNot(Filter filter) {
  return AddFilter([filter = std::move(filter)](u32 id) { return !filter(id); });
}

std::vector<u32> ShipDataSource::Execute() const {
  std::vector<u32> result;
  Select(result);
  return result;
}

std::vector<u32>& ShipDataSource::Select(std::vector<u32>& out) const {
  std::vector<u32> selected;  // apart, since the caller may select into the list that is read
  selected.reserve(std::min<std::size_t>(source_->size(), 32));
  for (const u32 id : *source_) {
    if (std::ranges::all_of(filters_, [id](const Filter& filter) { return filter(id); })) selected.push_back(id);
  }
  out = std::move(selected);
  return out;
}

std::vector<u32> JoinShipLists(const std::vector<u32>& first, const std::vector<u32>& second) {
  std::vector<u32> result;
  result.reserve(first.size() + second.size());
  result.insert(result.end(), first.begin(), first.end());
  result.insert(result.end(), second.begin(), second.end());
  return result;
}

std::vector<u32> ShipsInSubSector(int sector, int subSector, float radius) {
  std::vector<u32> result;
  QueryObjectsNearCell(sector, subSector, radius, result);
  return result;
}
