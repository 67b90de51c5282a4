// The texts of quest dialogues.
#pragma once

#include <map>
#include <memory>
#include <string>

class ResourceArchive;

struct DialogueTexts {
  std::string title, image, text;
};

// Reads each dialogue file once, from the game's archive and then from the mods; an item of a later source replaces the
// earlier one's texts.
class DialogueFiles {
 public:
  using Items = std::map<std::string, DialogueTexts>;

  void SetArchive(std::shared_ptr<ResourceArchive> archive) { archive_ = std::move(archive); }

  // Null when the file lacks the item. Throws when a source is broken.
  const DialogueTexts* Find(const std::string& file, const std::string& id);

 private:
  Items Read(const std::string& file) const;

  std::shared_ptr<ResourceArchive> archive_;
  std::map<std::string, Items> files_;
};
