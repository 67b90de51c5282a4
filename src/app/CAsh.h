// The one game object. It holds the game's set-up, the managers and what the screens share, and has the operations of
// every room as methods: a method's body lives in the folder under whose comment it is declared, in a file named after
// its topic. Keep this header light: forward declarations and smart pointers only, no header of the engine or the GUI.
#pragma once

#include <array>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "data/Records.h"
#include "data/codes/MusicTrack.h"
#include "fleet/ships/ShipResults.h"
#include "foundation/Attributes.h"
#include "foundation/FontStyle.h"
#include "foundation/InputCodes.h"
#include "race/news/News.h"

class ActionListener;
class AnimationSet;
class AudioSample;
class CBattlefield;
class CDirDraw;
class CFontRender;
class CombatDirector;
class CombatInstance;
class CommandPointCollector;
class CRace;
class Door;
class Effect;
class EventManager;
class GalaxyMapBarebones;
class GameSettings;
class GuiControl;
class ManagedInterface;
class MessageOverlay;
class ModalDialogue;
class ObjectListsPanel;
class ParallaxLayer;
class ParticleManager;
class QuadRenderer;
class QuestManager;
class QuorvexActionListener;
class RenderBatch;
class RenderTarget;
class RenderTargetPool;
class SaveGameInterface;
class ScreenFade;
class SectorCamera;
class SoundDevice;
class SoundManager;
class SphereRenderer;
class TextureCake;
class TextureManager;
class Tooltip;
class VideoManager;
class Window;
struct ActionTarget;
struct FrameTimers;
struct GalaxyPoint;
struct IntPoint;
struct DiplomacyDeal;
struct MessageLink;
struct NebulaRegion;
enum class MessageCategory : u8;

namespace platform {
class Texture;
}

class CAsh {
 public:
  explicit CAsh(bool fullScreen);
  ~CAsh();
  CAsh(const CAsh&) = delete;
  CAsh& operator=(const CAsh&) = delete;

  // --- src/app/

  void LoadGameTextures();  // behind the loading screen
  void Init();              // the last step of StartUp before the screens
  bool InitGraphics();      // false: a picture that all screens use is missing
  void SetupD3DStages();
  void CreateGalaxyEntities();
  void MakeSceneSurface();
  void OnLostDevice();
  void OnResetDevice();
  void ResetFrameClock();  // after a long load

  // One line of text at a place of the virtual 1024 x 768 space, centred or stretched over the whole screen. Colours
  // have red in the lowest byte; an alpha of 0 is opaque.
  void DrawText(const std::string& text, bool bold, RenderBatch& batch, int layer, float size, int x, int y, u32 colour,
                int alpha);
  void DrawTextStretched(const std::string& text, RenderBatch& batch, int layer, float size, int x, int y, u32 colour,
                         int alpha);
  void DrawTextStretchedAmber(const std::string& text, RenderBatch& batch, float size, int x, int y);
  void QueueText(const std::string& text, bool bold, RenderBatch& batch, int layer, float size, float x, float y,
                 u32 colour, int alpha);  // at a pixel

  void TextEntryOnChar(char16_t character);
  void CommitTextEntry();

  MessageOverlay* GetMessageOverlay();  // made on first use

  // --- src/data/files/

  void LoadXMLData();  // all data tables; what can't be read keeps its defaults

  // --- src/galaxy/

  SubSector GetCurrentSubSector() const;

  u32 GetCellCommunicationPercent(u32 sector, u32 subSector);
  u32 GetCellMovementPercent(u32 sector, u32 subSector);
  u32 GetCellSensorPercent(u32 sector, u32 subSector);

  // --- src/race/

  bool CreateRaces();
  void UpdateCommunicationGrid();

  // --- src/race/diplomacy/

  void RequestEncounterVideo(int race);

  // --- src/race/news/

  int FillOfficeCategory(MessageCategory category, bool& urgentSeen);
  void ShowLastTurnEvents();
  NewsItem* EnqueueNews(const NewsItem& item);  // null when refused
  bool IsNewsBroadcastDue();

  // --- src/fleet/combat/

  void SettleShipRecords(u32 shipId);  // sends boarding parties home
  void ApplyBurnDamage(u32 shipId);    // once a tactical round; it may destroy the ship

  // Engagements and weapons
  ActionTarget ChooseCombatTarget(u32 shipId, u32 targetId, TargetKind targetKind);
  EngageResult EngageTarget(u32 shipId, u32 targetId);
  EngageResult CheckTaskforceEngagement(u32 shipId);
  bool CanAnyWeaponEngage(u32 shipId, u32 targetId);
  i32 GetWeaponTargetDistance(u32 shipId, WeaponNumber weaponNumber, u32 targetId,
                              TargetKind targetKind);  // -1 out of reach
  bool CanWeaponEngageTarget(u32 shipId, WeaponNumber weaponNumber, u32 targetId, TargetKind targetKind);
  bool IsWithinSurveyRange(u32 shipId, TargetKind kind, u32 targetId);
  bool HasPowerForEngines(u32 shipId);
  void ClearHostileTargets(int raceA, int raceB);

  // Boarding
  bool CheckBoardingRange(u32 targetId, u32 boarderId, bool automatic);
  bool BoardShip(u32 targetId, u32 boarderId, bool automatic);
  void ResolveBoardingFight(u32 shipId);

  // Battle, shot by shot
  bool IsTargetInWeaponArc(u32 shipId, WeaponNumber weaponNumber, u32 targetId, TargetKind targetKind);
  bool ShipHasUsableWeapon(u32 objectId, WeaponNumber weaponNumber, bool includeSwitchedOff);
  bool WeaponAllowsTargetKind(u32 shipId, WeaponNumber weaponNumber, TargetKind targetKind, u32 targetId);
  u32 SectorSelections(bool animate, bool instant);  // one step of the acting ship's attack or boarding
  // False when there is no room for one.
  bool LaunchMissile(u32 launcher, WeaponTech weapon, int shots, Mount mount, int level, u32 targetId,
                     TargetKind targetKind, bool animate);
  int SectorBeginLaunchFighters(u32 carrierId, bool pauseRound);
  int SectorLaunchSelections();

  // --- src/fleet/invasion/

  void ReverseEngineerShip(int race, u32 shipId);
  void CaptureKnowledge(int defenderRace, int invaderRace, u32 planetId);
  // The two stand differently to each other now: soldiers may have to leave the other's planets, and attacks may end.
  void ReviewTroopsOfBoth(int raceA, int raceB, Relation before, Relation now);

  // --- src/fleet/movement/

  void SetShipPosition(u32 shipId, i32 x, i32 y);
  void FireArriveAtSector(u32 shipId);  // files the object under the sub-sector that it stands in

  // Travel. A start coordinate that isn't given is the ship's; the counters get the steps outside supply and near
  // black holes.
  float ComputeTravelTime(u32 taskForceId, u32 shipId, i32 x, i32 y, std::optional<i32> startX,
                          std::optional<i32> startY, int* outsideSupply = nullptr, int* slowed = nullptr);
  float GetTaskforceTravelTime(u32 taskForceId, i32 x, i32 y, std::optional<i32> startX = {},
                               std::optional<i32> startY = {}, int* outsideSupply = nullptr, int* slowed = nullptr);
  u32 GetTaskforceETA(u32 taskForceId, u32 fromSector, u32 fromSubSector, u32 toSector, u32 toSubSector,
                      int* outsideSupply = nullptr, int* slowed = nullptr);
  HyperspaceRoute GetHyperspaceRoute(u32 shipId, u32 starId);
  bool HyperspaceArrival(u32 shipId);
  bool HyperspaceReturn(u32 shipId);

  // Movement inside a sub-sector
  MoveResult SetMoveDestination(u32 shipId, u32 targetId, TargetKind kind);
  MoveResult PlaceOrbitalMove(u32 shipId);
  u32 GetTurnCostToward(u32 shipId, i32 x, i32 y);
  u32 GetTurnStepsCost(u32 shipId, u32 steps);
  u32 GetAffordableTurnSteps(u32 shipId, u32 turnCost, u32 points);
  GalaxyPoint FindFreeCellBeside(GalaxyPoint from, GalaxyPoint cell, u32 radius);
  bool SectorCanPlaceObject(i32 x, i32 y);   // could the acting object stand there
  bool StepShipMove(u32 shipId, bool show);  // true: it is where it was going, or as near as others let it
  bool ExecuteMoveOrder(u32 shipId);
  bool BeginShipMoveAnimation(u32 shipId, u32 turnSteps, i32 x, i32 y);
  bool TurnShipToward(u32 shipId, i32 x, i32 y, bool timed);  // true: the turn is over
  AnimationState AnimateJump(u32 shipId);
  AnimationState AnimateMovement(u32 shipId);

  // Points in virtual pixels
  u32 GetMoveCostToCursor(i32 x, i32 y, u32 id, TargetKind kind);
  bool CanReachCursorCell(u32 shipId, i32 x, i32 y);

  int SectorMoveSelections();

  // --- src/fleet/planets/

  bool ColonizePlanet(u32 planetId, int race);

  // Colonies change hands.
  void TransferColony(int fromRace, u32 planetId, int toRace);
  void TransferSystemColonies(u32 systemId, int fromRace, int toRace);
  void TransferAllColonies(int fromRace, int toRace);

  bool DefeatRace(int race);
  void ReportRaceDefeats(bool fromEndOfTurn);
  void OnPlayerDefeated();

  // --- src/fleet/rounds/

  // The tactical rounds: who acts when, and what one object does in its phase
  void ProcessMovement();   // the upkeep of all that take part, before each round
  void RunTacticalRound();  // on to the next stop
  void BeginTacticalRound();
  void ResolveTacticalRoundsUnseen();              // all remaining rounds at once
  bool ExecuteShipTurn(u32 shipId, bool visible);  // true: the rounds pause until it has been shown

  bool IsShipInFocus(u32 shipId);
  bool IsFocusInContact(u32 taskForceId);
  void UpdateTaskforceReports(u32 taskForceId);
  void UpdateTaskForceCycle(u32 taskForceId);

  bool FocusSectorCamera(u32 targetId, TargetKind kind, int previewMode);
  bool IsShipInView(u32 shipId);
  void FocusFirstVisibleShipInSubSector();

  // The player's commands in the sector view; points in virtual pixels
  void MoveObjectWithMouse(i32 x, i32 y, bool groupMove);
  bool IsMoveCellUnderCursor(i32 x, i32 y);
  bool IsTargetUnderCursor(i32 x, i32 y);
  u32 GetSwitchableShipUnderCursor(i32 x, i32 y);

  bool ToggleShipSystemPower(u32 shipId, u32 slot, u32 powerNeed, bool on);
  void ToggleTacticalAutoMode();
  void ToggleTacticalFocusLock();

  // --- src/fleet/ships/

  // May end a combat and begin the next one before it returns.
  bool DestroyShip(u32 shipId, u32 causedBy, bool silent);  // true: its task force is gone too

  u32 CreateShip(const SHIP_DESIGN& design, u32 colonyId, int sector, int subSector, int slot, int techLevel,
                 DesignBranch designSlot, u32 sourceShipId, u32 targetId, TargetKind targetKind, const GUID* guid);
  bool IsShipInOrbit(u32 planetId, u32 shipId, bool wholeTaskForce);
  u32 GetShipMovementPoints(u32 engine, u32 engineLevel, int race, ShipType shipType, ComponentState engineState,
                            bool full, int percent, bool withModifiers);
  u32 GetShipPowerAvailable(u32 shipId, int race);
  u32 GetShipSensorRange(u32 shipId, int race);

  int SectorInitiateDecloak(u32 shipId, u32 slot, bool animate);  // 1: a fade has begun
  int SectorDecloakingSelections(u32 shipId);

  // --- src/fleet/task_forces/

  void SetSystemPresenceFlags(u32 starId, int race, int observer = -1);
  void ClearSystemPresenceFlags(u32 starId, int race);

  // --- src/ai/

  void Diplomacy(const DiplomacyDeal& deal, int proposer, int addressee);

  // --- src/game/

  // A new game needs both resets before its races and its galaxy. Entering the main menu resets nothing.
  void InitGameState();
  void InitNewGame();

  // --- src/game/new_game/

  void GenerateGalaxy();
  void CreateStartingFleets();
  int StartNewGame();

  // --- src/game/turn/

  // A turn. EndTurn runs when the rounds and the ground invasions are over.
  int StartTurn();
  void EndTurn();
  void UpdateRelationFromTolerance(int race, int otherRace);

  // --- src/engine/

  void PlayInterfaceSound(const std::string& cue);

  // Made on first use and kept
  CFontRender* GetFont(float size, FontStyle style);
  std::shared_ptr<Effect>& GetEffect(const std::string& fileName);  // empty when the file cannot be used
  std::shared_ptr<RenderBatch> GetRenderBatch(const std::string& name);
  std::shared_ptr<RenderTarget> GetRenderTarget(u32 index, int width, int height);

  std::shared_ptr<VideoManager> GetVideoManager();

  // Makes what draws and sounds. Without a window all of it works and shows nothing; without InitSound it is silent.
  void CreateEngine();
  bool InitSound();

  // The finished picture of a scene, with its bright parts glowing.
  std::shared_ptr<platform::Texture> RenderBloom(RenderTarget& scene);

  // The pictures of a ship in the sector view. Null outside the table.
  AnimationSet* FindShipAnimation(u32 artRace, ShipType shipType, u32 picture);

  // --- src/screens/dialogs/

  void InitInterfaceWindows();  // the windows that lie over the game's screens

  // --- src/screens/galaxy_map/

  int GalaxyMapView(int quadrant, int sector, bool focusCamera, float zoom);  // -1 keeps the place
  void GalaxyMapTime(const u8* keyboard);                                     // a frame; high bit: held
  void GalaxyMapMouseWheel(int delta, const IntPoint& point);
  void GalaxyMapMouseMove(unsigned buttons);
  void GalaxyMapLSelectionDown(int x, int y);
  void GalaxyMapLSelectionUp(int x, int y);
  void GalaxyMapLDblClick(int x, int y);
  void GalaxyMapRSelectionDown(int x, int y);
  void GalaxyMapRSelectionUp(int x, int y);
  void GalaxyMapKeyEvent(Key key, unsigned flags, bool pressed);
  void GalaxyMapOnChar(char16_t character, unsigned flags);
  std::shared_ptr<ManagedInterface> GetInterfaceWindow() const { return interfaceWindow; }
  std::shared_ptr<ManagedInterface> GetGalaxyMapInterface() const { return galaxyMapInterface; }
  void InitGalaxyMap();  // makes the map's renderer anew

  // --- src/screens/planet/

  int PlanetView(u32 planetId, int colonyView, bool freshView);  // screen 22 is the current one already

  // --- src/screens/presentation/

  void PlayNextPresentation();
  void QueueMusic(MusicTrack track, bool clearQueue);
  void SetMusicVolume(int percent, bool store);  // of what is playing; with store also of the channel

  // --- src/screens/sector/

  void SectorInitCamera();
  void SectorView(int previewMode);
  void LoadSector();
  // What lies under a point of the view, in view pixels from its corner. An empty filter accepts all.
  ActionTarget SectorHitTest(i32 x, i32 y, const std::function<bool(u32 id, TargetKind kind)>& filter);

  // --- State: the galaxy's set-up, saved with the game

  u32 randomHomeSectors = 1, homePlacementMode = 0;
  u32 playerRaceId = humanRace;
  u32 colourScheme = 0;
  u32 blackHoleCount = 0, extraAnomalyCount = 0, neutronStarCount = 0;
  u32 qtyStarsIdx = 0, qtyAnomaliesIdx = 0, galaxyScenarioIdx = 0;
  bool IsClassicScenario() const { return galaxyScenarioIdx == 0; }  // all races begin alike, and without the story
  u32 maxPlanetsPerSystem = 9, habitablePlanetsIdx = 0, specialPlanetsIdx = 0;
  u32 starCount = 0, planetCount = 0, raceCount = 0;
  u32 turnNumber = 1;                 // from 1; the year is gameState.turn
  u32 raceEnabled[raceSlots] = {};    // 1: the slot is in play
  u32 raceIdList[raceSlots] = {};     // the first raceCount count, ascending
  u32 homeworlds[raceSlots][3] = {};  // sector, star, orbit
  u32 galaxyGrid[90][60] = {};        // column, row: star id; three cells a sub-sector each way
  i32 cellCounters[maxCells] = {};    // the player's scan coverage
  u32 communicationGrid[maxCells] = {};
  i32 perSubSectorMarks[maxCells] = {};
  u32 nebulaCellFlags[maxCells] = {};
  i32 nebulaCellRegion[maxCells] = {};  // -1 none
  std::vector<std::vector<NebulaRegion>> nebulaLayouts;
  u32 galaxyLayout = 0;  // 0..2

  double gameTime = 0;                 // seconds played
  std::deque<TechReport> techReports;  // waiting for the research broadcast
  std::deque<NewsItem> newsQueue;

  // --- State: races

  CRace* races[raceSlots] = {};  // owned; null: the slot is not in play
  CRace** raceTable = races;     // handed to every CRace, so that it can reach the others

  // --- State: settings

  std::unique_ptr<GameSettings> preferences, soundSettings, fontSettings;

  // --- State: what the rules need, with or without a window

  std::unique_ptr<Door> door;  // never null
  u32 developerSwitches = 0;   // one bit each
  std::shared_ptr<EventManager> eventManager;
  std::shared_ptr<QuestManager> questManager;
  std::shared_ptr<QuorvexActionListener> actionListener;
  std::shared_ptr<CBattlefield> battlefield;
  std::unique_ptr<CombatInstance> combatInstance;
  std::unique_ptr<CombatDirector> combatDirector;
  std::unique_ptr<CommandPointCollector> commandPointCollector;
  Attributes attributes;

  // --- State: drawing and sound. The pool stands before the batches, which hand their targets back at their end.

  std::shared_ptr<CDirDraw> dirDraw;
  std::shared_ptr<TextureManager> textureManager;
  std::shared_ptr<RenderTargetPool> renderTargetPool;
  std::vector<std::shared_ptr<RenderTarget>> renderTargets;
  std::shared_ptr<RenderTarget> sceneSurface;
  std::map<std::string, std::shared_ptr<CFontRender>> fonts;
  std::unordered_map<std::string, std::shared_ptr<Effect>> effects;
  std::shared_ptr<SphereRenderer> sphereRenderer;
  std::shared_ptr<QuadRenderer> quadRenderer;

  std::shared_ptr<RenderBatch> backgroundBatch, renderBatch, effectsBatch, diplomacyBatch, sectorBatch;
  std::unordered_map<std::string, std::shared_ptr<RenderBatch>> namedBatches;
  std::shared_ptr<TextureCake> sectorTextureCakes[3];
  std::shared_ptr<ParallaxLayer> pAsteroids1, pAsteroids2, pAsteroids3, pSectorCloud1, pSectorCloud2;
  std::vector<AnimationSet> animationSets;

  std::shared_ptr<SoundDevice> soundDevice;
  std::shared_ptr<SoundManager> soundManager;
  std::shared_ptr<VideoManager> videoManager;
  std::shared_ptr<AudioSample> musicSample;
  std::deque<MusicTrack> musicQueue;
  int musicTargetVolume = 0;

  // --- State: the frame and the windows over the screens. Null without a window.

  i64 lastFrameCounter = 0;
  std::shared_ptr<FrameTimers> frameTimers;
  std::shared_ptr<ModalDialogue> modalDialogue;
  std::shared_ptr<ScreenFade> screenFade;
  std::shared_ptr<Tooltip> tooltip;
  std::shared_ptr<MessageOverlay> messageOverlay;
  std::shared_ptr<SaveGameInterface> saveGameInterface;
  bool helpOverlayShown = false;
  int viewOrigin = 0;
  // The sector was opened to look at it, not for a battle; or the planet as a colony to manage.
  bool IsOwnView() const { return viewOrigin == 1; }
  void SetOwnView(bool own) { viewOrigin = own ? 1 : -1; }

  // --- State: the galaxy map

  std::shared_ptr<GalaxyMapBarebones> galaxyMap;                          // draws the galaxy; null without a window
  std::shared_ptr<ManagedInterface> interfaceWindow, galaxyMapInterface;  // the latter has the legend in a layer
  u32 orderTargetSector = 0, orderTargetSubSector = 0;                    // of the last click that gave an order

  // --- State: where the sector view looks

  std::shared_ptr<SectorCamera> sectorCamera;  // null without a window
  u32 currentSector = 1, currentSubSector = 1;
  TextEntry textEntry = {};
};

// The game object. Null while it is being made: what its constructor calls is handed the object.
extern CAsh* pAsh;
