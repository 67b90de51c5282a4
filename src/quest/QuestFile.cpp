#include "quest/QuestFile.h"

#include <tinyxml.h>

#include <algorithm>
#include <stdexcept>

#include "data/files/XmlDocument.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "quest/DialogueFiles.h"
#include "quest/EventNames.h"
#include "quest/QuestEventListener.h"

namespace {

bool IsQuestEvent(const std::string& name) {  // in any letter case
  return std::ranges::any_of(questEvents, [upper = ToUpperCopy(name)](std::string_view event) {
    return ToUpperCopy(std::string(event)) == upper;
  });
}

// Turns the elements of one file into quests.
class QuestReader {
 public:
  QuestReader(const std::string& fileName, DialogueFiles& dialogues) : fileName_(fileName), dialogues_(dialogues) {}

  void ReadGroup(XmlElement root, QuestGroups& groups) {
    if (root.GetName() == "Dialogues") return;  // DialogueFiles reads those
    if (root.GetName() != "QuestGroup") return NoteUnknown("element", root.GetName());
    const std::optional<std::string> id = GetStringAttribute(root, "id");
    if (!id) throw std::runtime_error(FormatString("Missing Quest Group ID in quest file %1%", fileName_));
    const auto existing = groups.find(*id);
    QuestGroup added;
    QuestGroup& group = existing == groups.end() ? added : existing->second;
    root.ForEachChild("", [&](XmlElement& element) {
      questPath_.clear();
      if (element.GetName() != "Quest") return NoteUnknown("element", element.GetName());
      const std::shared_ptr<Quest> quest = ReadQuest(element, *id);
      group[quest->id] = quest;
    });
    if (existing == groups.end()) groups[*id] = std::move(added);
  }

 private:
  std::string Require(XmlElement element, const std::string& attribute) const {
    if (std::optional<std::string> value = GetStringAttribute(element, attribute)) return *value;
    throw std::runtime_error(FormatString("Error loading quest file %1% - '%2%' lacks its attribute '%3%'", fileName_,
                                          element.GetName(), attribute) +
                             NamePlace());
  }

  std::string NamePlace() const { return questPath_.empty() ? "" : FormatString(" in quest '%1%'", questPath_); }

  // A misspelt name does no harm, but nothing comes of it.
  void NoteUnknown(std::string_view kind, const std::string& name) const {
    WriteLog(logs::quests, FormatString("Unknown %1% '%2%' in quest file %3%", kind, name, fileName_) + NamePlace(),
             true);
  }
  void Expect(const XmlElement& element, std::string_view name) const {
    if (element.GetName() != name) NoteUnknown("element", element.GetName());
  }

  std::shared_ptr<Quest> ReadQuest(XmlElement element, const std::string& groupId) {
    auto quest = std::make_shared<Quest>();
    quest->id = Require(element, "id");
    quest->groupId = groupId;
    questPath_ = GetQuestPath(groupId, quest->id);
    for (const std::string& race : Split(GetStringAttribute(element, "disabledForRace").value_or(""), ',')) {
      quest->disabledRaces.push_back(StringToInt(race));
    }
    element.ForEachChild("", [&](XmlElement& child) {
      const std::shared_ptr<QuestStage> stage = ReadStage(child);
      if (!stage->id.empty()) quest->stages[stage->id] = stage;
    });
    return quest;
  }

  std::shared_ptr<QuestStage> ReadStage(XmlElement element) const {
    if (element.GetName() != "Stage") {
      throw std::runtime_error(
          FormatString("Error loading quest file %1% - '%2%' node unexpected", fileName_, element.GetName()));
    }
    auto stage = std::make_shared<QuestStage>();
    stage->id = Require(element, "id");
    element.ForEachChild("", [&](XmlElement& child) {
      const std::string name = child.GetName();
      if (name == "Setup") {
        stage->setupActions = ReadActions(child);
      } else if (name == "Listener") {
        stage->listeners.push_back(ReadListener(child));
      } else if (name == "Dialogue") {
        stage->dialogue = ReadDialogue(child);
      } else {
        NoteUnknown("element", name);
      }
    });
    return stage;
  }

  ActionList ReadActions(XmlElement parent) const {
    ActionList actions;
    parent.ForEachChild("", [&](XmlElement& element) {
      Expect(element, "Action");
      auto action = std::make_shared<Action>();
      action->name = Require(element, "name");
      action->parameters->origin = questPath_;
      ForEachAttribute(
          element, [&](const std::string& name, const std::string& value) { action->parameters->SetRaw(name, value); });
      actions.push_back(action);
    });
    return actions;
  }

  std::shared_ptr<QuestEventListener> ReadListener(XmlElement element) const {
    auto listener = std::make_shared<QuestEventListener>();
    listener->eventName = Require(element, "event");
    if (!IsQuestEvent(listener->eventName)) NoteUnknown("event", listener->eventName);
    ForEachAttribute(element, [&](const std::string& name, const std::string& value) {
      if (name == "eventLayer") {
        ReadNumber(value, listener->priority);
      } else if (name == "listenerId") {
        listener->listenerId = value;
      } else if (name != "event") {
        listener->requiredParameters->SetRaw(name, value);
      }
    });
    listener->actions = ReadActions(element);
    return listener;
  }

  std::shared_ptr<QuestDialogue> ReadDialogue(XmlElement element) const {
    const std::string file = Require(element, "file"), id = Require(element, "dialogueId");
    const DialogueTexts* texts = dialogues_.Find(file, id);
    if (!texts) {
      throw std::runtime_error(FormatString(
          "Error loading quest file '%1%' - Dialogue '%2%' : '%3%' could not be found", fileName_, file, id));
    }
    auto dialogue = std::make_shared<QuestDialogue>();
    dialogue->title = texts->title;
    dialogue->image = texts->image;
    dialogue->text = texts->text;
    element.ForEachChild("", [&](XmlElement& child) {
      Expect(child, "Option");
      auto option = std::make_shared<QuestDialogueOption>();
      option->textId = Require(child, "textId");
      option->actions = ReadActions(child);
      dialogue->options.push_back(option);
    });
    if (dialogue->options.empty() || dialogue->options.size() > 3) {
      throw std::runtime_error(
          FormatString("Error loading quest file '%1%' - too many or too few options in dialogue '%2%' : '%3%'",
                       fileName_, file, id));
    }
    return dialogue;
  }

  template <class Visit>
  static void ForEachAttribute(XmlElement element, const Visit& visit) {
    for (const TiXmlAttribute* attribute = element.Get()->FirstAttribute(); attribute; attribute = attribute->Next()) {
      visit(attribute->NameTStr(), attribute->ValueStr());
    }
  }

  const std::string& fileName_;
  DialogueFiles& dialogues_;
  std::string questPath_;  // of the quest that is being read
};

}  // namespace

int ParseXmlText(TiXmlDocument& document, const std::vector<char>& data) {
  document.Parse(PadForParser({data.begin(), data.end()}).c_str());
  return document.Error() ? document.ErrorId() : 0;
}

void ReadQuestFile(const std::string& path, DialogueFiles& dialogues, QuestGroups& groups) {
  XmlDocument document;
  try {
    document.Load(path, false);
  } catch (const std::runtime_error&) {
    throw std::runtime_error("Error loading quest file " + path + " - Bad xml form");
  }
  QuestReader(path, dialogues).ReadGroup(document.GetRootElement(), groups);
}

void ReadQuestEntry(const std::string& name, const std::vector<char>& data, DialogueFiles& dialogues,
                    QuestGroups& groups) {
  TiXmlDocument document;
  if (const int error = ParseXmlText(document, data)) {
    throw std::runtime_error(FormatString("Error ID '%1%' while loading quest file %2%", ToString(error), name));
  }
  QuestReader(name, dialogues).ReadGroup(document.RootElement(), groups);
}
