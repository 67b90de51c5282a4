#include "app/ScreenDoor.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "combat_fx/Destruction.h"
#include "combat_fx/Particles.h"
#include "combat_fx/WeaponEffects.h"
#include "combat_fx/WeaponSounds.h"
#include "engine/SoundManager.h"
#include "engine/SteamAchievementManager.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Screen.h"
#include "galaxy/Cues.h"
#include "galaxy/DoorSignals.h"
#include "gui/ModalDialogue.h"
#include "platform/Clock.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/dialogs/QuestWindows.h"
#include "screens/dialogs/combat/CombatPrompts.h"
#include "screens/dialogs/combat/CommandMessages.h"
#include "screens/galaxy_map/windows/TopBar.h"
#include "screens/presentation/broadcast/BroadcastScreen.h"
#include "screens/presentation/invasion/InvasionScreen.h"
#include "screens/presentation/invasion/InvasionUnits.h"
#include "screens/sector/CameraFocus.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/ShipSprites.h"

ScreenDoor::ScreenDoor(CAsh& game) : game_(game) {
  ConnectSound();
  ConnectSectorView();
  ConnectTurn();
  ConnectAffairs();
}

// --- What the rules ask

bool ScreenDoor::ShowsRounds() const {
  return true;
}

bool ScreenDoor::FocusCamera(u32 targetId, TargetKind kind, int previewMode) {
  return MoveCameraToTarget(game_, targetId, kind, previewMode);
}

bool ScreenDoor::IsAreaInView(i32 x, i32 y, i32 width, i32 height) {
  return currentScreenId == Screen::Sector && game_.sectorCamera->IsRectVisible(x, y, width, height, true, false);
}

float ScreenDoor::GetViewScale() const {
  return game_.sectorCamera->GetScale();
}

ActionTarget ScreenDoor::FindTargetAt(i32 x, i32 y) {
  return game_.SectorHitTest(x, y, {});
}

bool ScreenDoor::DrawWeaponFire(WeaponNumber weaponNumber, int hitResult, u32 targetId, TargetKind targetKind,
                                bool shieldHit) {
  return ::DrawWeaponFire(weaponNumber, hitResult, targetId, targetKind, shieldHit);
}

bool ScreenDoor::DrawMissileStrike(u32 targetId, TargetKind targetKind, bool shieldHit) {
  return ::DrawMissileStrike(targetId, targetKind, shieldHit);
}

bool ScreenDoor::DrawBoardingShuttles(u32 targetId, TargetKind targetKind, int shuttles) {
  return ::DrawBoardingShuttles(targetId, targetKind, shuttles);
}

bool ScreenDoor::DrawMovingShip(u32 shipId, i32 offsetX, i32 offsetY, float jumpProgress, bool thrust) {
  return ::DrawMovingShip(shipId, offsetX, offsetY, jumpProgress, thrust);
}

bool ScreenDoor::ShowCombatSelectionPrompt() {
  return ::ShowCombatSelectionPrompt();
}

bool ScreenDoor::ShowInvadeBombardPrompt(bool canInvade, bool canBombard) {
  return ::ShowInvadeBombardPrompt(canInvade, canBombard);
}

bool ScreenDoor::ShowCombatResultSummary() {
  return ::ShowCombatResultSummary();
}

bool ScreenDoor::OpenInvasionScreen() {
  return ::OpenInvasionScreen(game_);
}

bool ScreenDoor::IsCombatPromptShown(bool countFadingOut) const {
  return ::IsCombatPromptShown(countFadingOut);
}

bool ScreenDoor::IsModalDialogueShown() const {
  return ::IsModalDialogueShown();
}

bool ScreenDoor::IsDialogueWindowTaken() const {
  return game_.modalDialogue->IsOpen() || game_.modalDialogue->IsWaiting();
}

// --- What they tell

void ScreenDoor::ConnectSound() {
  DoorSignals& told = GetDoorSignals();
  connections_.Add(told.cueStarted, [this](const std::string& cue) {
    game_.soundManager->PlaySound(*game_.soundSettings, cue, SoundChannel::Effects);
  });
  connections_.Add(told.cueStopped,
                   [this](const std::string& cue) { game_.soundManager->StopSound(*game_.soundSettings, cue); });
  // A volley's shots begin almost together. Those within a tenth of a second share one sound, or it would only stutter.
  connections_.Add(told.weaponSounded,
                   [begun = std::map<std::string, u32>()](Mount mount, WeaponSound sound, WeaponTech weapon) mutable {
                     const std::string cue = MakeWeaponSoundName(mount, sound, weapon);
                     const u32 now = platform::GetTickCount();
                     if (cue.empty() || (begun.contains(cue) && now - begun[cue] < 100)) return;
                     begun[cue] = now;
                     PlayCue(cue);
                   });
  connections_.Add(told.yearClosed, [this] { game_.QueueMusic(MusicTrack::Ambience, true); });
}

void ScreenDoor::ConnectSectorView() {
  DoorSignals& told = GetDoorSignals();
  connections_.Add(told.shipExploded, CreateShipExplosion);
  connections_.Add(told.shipSystemDamaged, EmitShipSmoke);
  connections_.Add(told.moveRefused, [this] { game_.LoadSector(); });
  connections_.Add(told.commandMessagePosted, StoreCommandMessage);
  connections_.Add(told.autoModeDisengaged, [] { ShowScreenMessage("AUTO MODE DISENGAGED", 1, 472); });
}

void ScreenDoor::ConnectTurn() {
  DoorSignals& told = GetDoorSignals();
  connections_.Add(told.roundsBegun, [] { ShowTurnPanel(true); });
  connections_.Add(told.roundsOver, ClearParticles);
  connections_.Add(told.invasionSetUp, [this] { PrepareInvasionScreen(game_); });
  connections_.Add(told.invasionsOver, [this] { UnloadInvasionUnitTextures(game_); });
  connections_.Add(told.roundsOver, [] { sectorScreen.roundsOver = true; });
  connections_.Add(told.turnEnding, [] { ShowTurnPanel(false); });
  connections_.Add(told.presentationsDue, [this] { game_.PlayNextPresentation(); });
  connections_.Add(told.playerDefeated, [this] { BroadcastView(game_); });
  connections_.Add(told.gameLoading, [this] { game_.LoadGameTextures(); });
  connections_.Add(told.loadedGameReady,
                   [this] { game_.GalaxyMapView(int(game_.currentSector), int(game_.currentSubSector), true, 1); });
  connections_.Add(told.gameCleared, [] {
    ClearParticles();
    ClearCommandMessages();
    SetOfficeWindowVisible(false);
    ShowTurnPanel(false);
  });
}

void ScreenDoor::ConnectAffairs() {
  DoorSignals& told = GetDoorSignals();
  connections_.Add(told.playerTreasuryChanged, [] {
    if (currentScreenId == Screen::GalaxyMap) galaxyMapView::UpdateTreasury();
  });
  connections_.Add(told.statisticCounted,
                   [](const std::string& name) { SteamAchievementManager::Instance().IncrementStat(name); });
  connections_.Add(told.officeLinesChanged, FillOfficeSections);
  connections_.Add(told.officeWanted, SetOfficeWindowVisible);
  connections_.Add(told.gameAbandoned, [] { GetScreenHandlers(Screen::MainMenu).open(*pAsh); });
  connections_.Add(told.noticeGiven, ShowNotice);
  connections_.Add(told.questDialogueWanted, ShowQuestDialogue);
  connections_.Add(told.dialogueDismissed, CloseModalDialogue);
  connections_.Add(told.journalWanted, OpenJournal);
  connections_.Add(told.achievementEarned,
                   [](const std::string& name) { SteamAchievementManager::Instance().SetAchievement(name); });
}
