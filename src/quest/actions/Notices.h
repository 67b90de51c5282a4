// What scripts have to show, as the door's signals carry it.
#pragma once

#include <array>
#include <optional>
#include <string>

struct QuestPrompt {
  std::string title, text, image;
  std::array<std::string, 3> buttons;  // an empty text: no button
  std::optional<int> enterButton;      // of several buttons, the one that Enter presses
};

struct JournalRequest {
  enum class Edge { Stay, Near, Far };  // near: left or top

  std::string entry;  // empty: none in particular
  Edge horizontal = Edge::Stay, vertical = Edge::Stay;
};
