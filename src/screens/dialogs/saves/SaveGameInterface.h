// The window in which the player saves, loads and deletes games. One window does both: it lists ten slots, shows what
// is known of the chosen one, and asks before anything is lost. It lies over the galaxy map and the main menu, which
// update and draw it every frame, shown or not; that also writes the picture of a save.
#pragma once

#include "gui/Window.h"
#include "screens/dialogs/saves/SaveSlots.h"

class RenderBatch;

constexpr std::size_t saveNameLength = 40;  // of a typed name

class SaveGameInterface : public Window {
 public:
  SaveGameInterface(int width, int height);

  void ShowForLoad(float fadeSeconds, bool showAutosaves);
  void ShowForSave(float fadeSeconds);
  void Hide(float fadeSeconds);

  void Update(float seconds) override;
  void Render(RenderBatch& batch, u32 layer);

  // --- The slots (SaveWindowSlots.cpp)
  void ListAutosaves(bool backups);  // or the saves again
  void RefreshSlots();
  void SelectSlot(std::size_t index);
  void ClearSelection();
  const SaveSlot* GetSelectedSlot() const { return selectedSaveSlot_; }

  // --- What the buttons do (SaveWindowActions.cpp)
  void AskToSave();
  void AskToLoad();
  void AskToDelete();
  void SaveToSelectedSlot();
  void LoadSelectedSlot();
  void DeleteSelectedSlot();

  // A save was written; its picture follows when the window is gone from the screen.
  void AwaitPicture(const std::string& savePath, bool announce);

 private:
  enum class Mode { load, save };

  // Its pictures are large, so it is built when it is first shown.
  bool IsBuilt() const { return !GetChildren().empty(); }
  void Appear(Mode mode, float fadeSeconds, float percentPerSecond);
  void SetShown(const char* name, bool shown);
  void UpdateTitle();
  void UpdateBackground(float seconds);
  void LoadPicture();
  void DrawWaitScreen(RenderBatch& batch, u32 layer);
  void FinishSave();
  Label& GetNameField() const;

  // --- SaveWindowSlots.cpp
  void StyleRow(const SaveSlot& slot);
  void ShowVersionNotes(const SaveSlot& slot);
  void ShowInformation(const SaveSlot& slot);
  void ShowName(const SaveSlot& slot);
  void ShowEmblem(const SaveSlot& slot);

  Mode mode_ = Mode::load;
  float opacityRate_ = 0, opacityTarget_ = 0;  // of the darkness behind the window, in percent
  std::vector<SaveSlot> saveSlots_;
  SaveSlot* selectedSaveSlot_ = nullptr;  // in saveSlots_
  bool showAutosaves_ = false;            // lists the backups of the autosave
  bool pendingSave_ = false, saveSucceeded_ = false;
  bool slotPictureNeedsLoading_ = false;
  int slotPictureSurface_ = 0;
};
