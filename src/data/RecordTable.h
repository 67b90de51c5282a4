// A fixed table of records whose index may come from a save, a script or a mod. An index outside the table yields an
// empty record, never memory that belongs to something else; Find tells it from a real one. A table whose rows are
// the codes of a family takes nothing else as its index.
#pragma once

#include <cstddef>
#include <type_traits>

template <typename T, typename Index = std::size_t>
class RecordTable {
 public:
  constexpr RecordTable() = default;
  constexpr RecordTable(T* records, std::size_t count) : records_(records), count_(count) {}
  template <std::size_t count>
  constexpr explicit RecordTable(T (&records)[count]) : records_(records), count_(count) {}

  // Negative numbers become very large ones here and so lie outside.
  T& operator[](Index index) const { return std::size_t(index) < count_ ? records_[std::size_t(index)] : Empty(); }
  T* Find(Index index) const { return std::size_t(index) < count_ ? records_ + std::size_t(index) : nullptr; }

  // Where ids begin at 1, record 0 is there, is empty and counts.
  std::size_t size() const { return count_; }
  T* data() const { return records_; }
  T* begin() const { return records_; }
  T* end() const { return records_ + count_; }

 private:
  static T& Empty() {
    static std::remove_const_t<T> empty;
    return empty = std::remove_const_t<T>{};
  }

  T* records_ = nullptr;
  std::size_t count_ = 0;
};

// Fixed figures in rows and columns; 0 outside.
template <typename T, std::size_t rows, std::size_t columns, typename RowIndex = std::size_t,
          typename ColumnIndex = std::size_t>
struct FigureGrid {
  struct Row {
    const T* figures;
    constexpr T operator[](ColumnIndex column) const {
      return figures && std::size_t(column) < columns ? figures[std::size_t(column)] : T{};
    }
  };

  T figures[rows][columns];

  constexpr Row operator[](RowIndex row) const {
    return {std::size_t(row) < rows ? figures[std::size_t(row)] : nullptr};
  }
  static constexpr std::size_t size() { return rows; }
};

template <typename T, std::size_t count, typename Index = std::size_t>
struct FigureList {
  T figures[count];

  constexpr T operator[](Index index) const { return std::size_t(index) < count ? figures[std::size_t(index)] : T{}; }
  static constexpr std::size_t size() { return count; }
};
