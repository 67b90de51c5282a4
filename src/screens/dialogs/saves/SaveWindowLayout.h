// The controls of the save window.
#pragma once

class SaveGameInterface;

void BuildSaveWindow(SaveGameInterface& root);

// In the middle of the picture's frame.
void SetSaveEmblem(SaveGameInterface& root, int race);
