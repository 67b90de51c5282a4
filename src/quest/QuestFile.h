// Reads quest files.
#pragma once

#include <string>
#include <vector>

#include "quest/QuestData.h"

class DialogueFiles;
class TiXmlDocument;

// The parser's error number, 0 for a sound text.
int ParseXmlText(TiXmlDocument& document, const std::vector<char>& data);

// Both add the file's group, or its quests to the group of that id. They throw when the file is bad; a group that is
// new is then left out, an old one has got the quests before the failure.
void ReadQuestFile(const std::string& path, DialogueFiles& dialogues, QuestGroups& groups);
void ReadQuestEntry(const std::string& name, const std::vector<char>& data, DialogueFiles& dialogues,
                    QuestGroups& groups);
