// Texts that a language or a mod may replace, in fields of a fixed width. Each table begins with its English texts.
#pragma once

#include <cstddef>
#include <span>
#include <string_view>

// One English text for the entries first to last of a table; the entries that nothing names are empty.
struct DefaultText {
  unsigned first, last;
  const char* text;
  template <typename Row>
  constexpr DefaultText(Row row, const char* value) : DefaultText(row, row, value) {}
  template <typename Row>
  constexpr DefaultText(Row from, Row to, const char* value) : first(unsigned(from)), last(unsigned(to)), text(value) {}
};

// The English texts of a table. One that names a row outside it, or is too long for it, is an error of the compiler.
template <std::size_t count, std::size_t capacity>
struct DefaultTexts {
  std::span<const DefaultText> list;
  constexpr DefaultTexts() = default;  // all rows are empty
  template <std::size_t size>
  consteval DefaultTexts(const DefaultText (&texts)[size]) : list(texts) {
    for (const DefaultText& text : texts) {
      if (text.last >= count || std::string_view(text.text).size() >= capacity) throw "this text doesn't fit its table";
    }
  }
};

// What all text tables have in common, whatever their size.
class TextFields {
 public:
  TextFields(const TextFields&) = delete;
  TextFields& operator=(const TextFields&) = delete;

  const char* operator[](std::size_t index) const;  // "" for an index outside the table
  std::size_t Size() const { return count_; }
  std::size_t Capacity() const { return capacity_; }  // bytes of a field, the closing zero included
  std::span<char> Field(std::size_t index);           // for the loader; empty for an index outside the table
  void Reset();                                       // back to the English texts

 protected:
  TextFields(char* bytes, std::size_t count, std::size_t capacity, std::span<const DefaultText> defaults);

 private:
  char* bytes_;
  std::size_t count_, capacity_;
  std::span<const DefaultText> defaults_;
};

// Row is the family of codes that names the table's rows.
template <std::size_t count, std::size_t capacity, typename Row = std::size_t>
class TextTable : public TextFields {
 public:
  // The list of defaults must live as long as the table.
  explicit TextTable(DefaultTexts<count, capacity> defaults) : TextFields(storage_[0], count, capacity, defaults.list) {
    Reset();
  }

  const char* operator[](Row row) const { return TextFields::operator[](std::size_t(row)); }

 private:
  char storage_[count][capacity];
};

// Puts a text into a field of a table. "##INHERIT##" keeps what is there; a text that is too long is cut between
// characters and reported to "Logs/localization.txt" with the field's name and the given line.
void SetTableText(std::string_view fieldName, std::string_view text, std::span<char> target, int sourceLine = 0);
