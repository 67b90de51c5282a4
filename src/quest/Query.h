// Picks out of a list what passes every filter.
#pragma once

#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

// The query only points at its candidates, which must outlive it; the results are copies in their order.
template <class T>
class Query {
 public:
  using Filter = std::function<bool(const T&)>;

  explicit Query(const std::vector<T>& candidates) : candidates_(&candidates) {}
  explicit Query(std::vector<T>&&) = delete;

  Query& AddFilter(Filter filter) {
    filters_.push_back(std::move(filter));
    return *this;
  }

  std::vector<T> Execute() const {
    std::vector<T> passed;
    for (const T& candidate : *candidates_) {
      const auto accepts = [&candidate](const Filter& filter) { return filter(candidate); };
      if (std::all_of(filters_.begin(), filters_.end(), accepts)) passed.push_back(candidate);
    }
    return passed;
  }

 private:
  const std::vector<T>* candidates_;
  std::vector<Filter> filters_;
};
