// The one game object. It holds the game's set-up, the managers and what the screens share, and has the operations of
// every room as methods: a method's body lives in the folder under whose comment it is declared, in a file named after
// its topic. Keep this header light: forward declarations and smart pointers only, no header of the engine or the GUI.
#pragma once

#include <array>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "data/Records.h"
#include "foundation/Attributes.h"

class ActionListener;
class AnimationSet;
class CBattlefield;
class CDirDraw;
class CFontRender;
class CombatDirector;
class CombatInstance;
class CommandPointCollector;
class CRace;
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
struct MessageLink;
struct NebulaRegion;
struct NewsItem;

class CAsh {
 public:
  explicit CAsh(bool fullScreen);
  ~CAsh();
  CAsh(const CAsh&) = delete;
  CAsh& operator=(const CAsh&) = delete;

  // --- src/app/

  // --- src/game/

  // --- src/race/

  bool CreateRaces();

  // --- src/fleet/

  // --- src/ai/

  // --- src/quest/

  // --- src/engine/

  // --- src/gui/

  // --- src/screens/galaxy_map/

  // --- src/screens/planet/

  // --- src/screens/sector/

  // --- src/combat_fx/

  // --- src/screens/research_design/

  // --- src/screens/diplomacy/

  // --- src/screens/lists/

  // --- src/screens/dialogs/

  // --- src/screens/setup/

  // --- src/screens/presentation/

  // --- State: the galaxy's set-up, saved with the game

  u32 randomHomeSectors = 1, homePlacementMode = 0;
  u32 playerRaceId = 4;
  u32 colourScheme = 0;
  u32 blackHoleCount = 0, extraAnomalyCount = 0, neutronStarCount = 0;
  u32 qtyStarsIdx = 0, qtyAnomaliesIdx = 0, galaxyScenarioIdx = 0;
  u32 maxPlanetsPerSystem = 9, habitablePlanetsIdx = 0, specialPlanetsIdx = 0;
  u32 starCount = 0, planetCount = 0, raceCount = 0;
  u32 turnNumber = 1;                       // from 1; the year is gameState.turn
  u32 raceEnabled[raceSlots] = {};          // 1: the slot is in play
  u32 raceIdList[raceSlots] = {};           // the first raceCount count, ascending
  u32 homeworlds[raceSlots][3] = {};        // sector, star, orbit
  u32 galaxyGrid[90][60] = {};              // column, row: star id; three cells a sub-sector each way
  i32 cellCounters[maxCells] = {};          // the player's scan coverage
  u32 communicationGrid[maxCells] = {};
  i32 perSubSectorMarks[maxCells] = {};
  u32 nebulaCellFlags[maxCells] = {};
  i32 nebulaCellRegion[maxCells] = {};      // -1 none
  std::vector<std::vector<NebulaRegion>> nebulaLayouts;
  u32 galaxyLayout = 0;                     // 0..2

  // --- State: races

  CRace* races[raceSlots] = {};             // owned; null: the slot is not in play
  CRace** raceTable = races;                // handed to every CRace, so that it can reach the others

  // --- State: settings

  std::unique_ptr<GameSettings> preferences, soundSettings, fontSettings;

  // --- State: managers. Null in a game object that was made without a window.

  std::shared_ptr<EventManager> eventManager;
  std::shared_ptr<QuestManager> questManager;
  std::shared_ptr<QuorvexActionListener> actionListener;
  std::unique_ptr<CBattlefield> battlefield;
  std::unique_ptr<CombatInstance> combatInstance;
  std::unique_ptr<CombatDirector> combatDirector;
  std::unique_ptr<CommandPointCollector> commandPointCollector;
  Attributes attributes;

  // --- State: where the sector view looks

  u32 currentSector = 1, currentSubSector = 1;
  TextEntry textEntry = {};
};

// The game object. Null while it is being made: what its constructor calls is handed the object.
extern CAsh* pAsh;
