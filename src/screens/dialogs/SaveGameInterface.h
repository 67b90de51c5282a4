// The window in which the player saves and loads games.
#pragma once

#include "foundation/Ids.h"

class RenderBatch;

class SaveGameInterface {
 public:
  void Show(float fadeSeconds, bool showAutosaves);  // to load
  void ShowForSaving(float fadeSeconds);
  void Hide(float fadeSeconds);
  bool IsVisible() const;
  void Update(float seconds);
  void Render(RenderBatch& batch, u32 layer);

  void AutoSave();          // when the player wants it
  bool CaptureThumbnail();  // the picture for the next save, from the back buffer
};

// The slot whose save is the latest; -1 without any.
int FindMostRecentSaveSlot();
// Whether that save can be played on by this version.
bool CanContinueMostRecentSave();
