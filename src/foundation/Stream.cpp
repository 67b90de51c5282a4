#include "foundation/Stream.h"

#include <istream>
#include <limits>
#include <ostream>

void WriteBytes(std::ostream& out, const void* bytes, std::size_t count) {
  out.write(static_cast<const char*>(bytes), std::streamsize(count));
}

bool ReadBytes(std::istream& in, void* bytes, std::size_t count) {
  return bool(in.read(static_cast<char*>(bytes), std::streamsize(count)));
}

void WriteString(std::ostream& out, std::string_view text) {
  // A longer text than the count can tell would make the rest of the file unreadable.
  if (text.size() > std::numeric_limits<u32>::max()) {
    out.setstate(std::ios::failbit);
    return;
  }
  WriteValue(out, u32(text.size()));
  WriteBytes(out, text.data(), text.size());
}

bool ReadString(std::istream& in, std::string& text) {
  u32 count = 0;
  if (!ReadValue(in, count)) return false;
  if (count > BytesLeft(in)) {
    in.setstate(std::ios::failbit);
    return false;
  }
  std::string read(count, '\0');
  if (!ReadBytes(in, read.data(), count)) return false;
  text = std::move(read);
  return true;
}

u64 BytesLeft(std::istream& in) {
  if (!in) return 0;
  const std::istream::pos_type here = in.tellg();
  in.seekg(0, std::ios::end);
  const std::istream::pos_type end = in.tellg();
  in.clear(in.rdstate() & ~std::ios::eofbit);
  in.seekg(here);
  return in && end > here ? u64(end - here) : 0;
}
