// What quests open on the screen: their dialogues and the journal.
#pragma once

struct JournalRequest;
struct QuestPrompt;

void ShowQuestDialogue(const QuestPrompt& prompt);
void CloseModalDialogue();
void OpenJournal(const JournalRequest& request);
