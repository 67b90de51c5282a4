#include "screens/dialogs/combat/CommandMessages.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "data/texts/TextTables.h"
#include "foundation/Screen.h"
#include "galaxy/CommandLines.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/controls/TextBox.h"
#include "screens/common/TextBoxCallbacks.h"
#include "screens/dialogs/InGameWindows.h"

namespace {

constexpr float restingOpacity = 40, openOpacity = 60;  // percent, of the background
constexpr float listMargin = 5;
constexpr std::size_t mostLines = 500;

constexpr struct {
  MessageType type;
  u32 normal, hovered, pressed;
} CommandMessageColours[] = {{MessageType::Combat, 0xf0c47b, 0xc89664, 0x966432},
                             {MessageType::Damage, 0x4696ff, 0x3264c8, 0x003296},
                             {MessageType::Losses, 0xff9696, 0xcd6464, 0x9b3232},
                             {MessageType::Boarding, 0x64ffff, 0x32c8c8, 0x009696},
                             {MessageType::Sector, 0x4696ff, 0x3264c8, 0x003296}};

// New lines make the list taller for a while.
struct RecentLine {
  int ticks, rows;
};
std::vector<RecentLine> recentLines;

// No line of a fight stands last: the list is empty, or ends with a heading or a separator.
bool isParted = true;

void ShowLastRow(TextBox& list, bool notify) {
  list.SetFirstVisibleLine(std::max(0, list.GetLineCount() - 1), notify);
}

void SetDarkness(TextBox& list, float percent) {
  list.SetBackgroundOpacity(percent);
  list.SetTextOpacity(percent * 5 / 3);
}

void Resize(TextBox& list, float height, bool notify = false) {
  list.SetHeight(height);
  ShowLastRow(list, notify);
}

void CombatMsgTextLineAdded(TextBox* list, TextLine* line) {
  list->KeepNewestLines(mostLines);
  ShowLastRow(*list, false);
  if (recentLines.size() >= mostLines) recentLines.erase(recentLines.begin());
  constexpr int ticksPerRow = 150;
  const int rows = int(line->GetHeight() / list->GetLineHeight());
  recentLines.push_back({rows * ticksPerRow, rows});
}

int CountRecentRows(bool tick) {
  int rows = 0;
  for (RecentLine& line : recentLines) {
    rows += line.rows;
    line.ticks -= tick;
  }
  std::erase_if(recentLines, [](const RecentLine& line) { return line.ticks < 0; });
  return rows;
}

bool CombatMsgHoverCallback(GuiControl*) {
  sectorHoverAllowed = false;
  wantedCursorKind = CursorKind::Arrow;
  return true;
}

bool CombatMsgNormalCallback(GuiControl* list) {
  sectorHoverAllowed |= !list->GetAllowTruncation();
  return true;
}

void UpdateOpenList(TextBox& list, bool tick, float tallest) {
  if (tick && list.GetHeight() < tallest) Resize(list, list.GetHeight() + 10, true);
  if (tick && list.GetBackgroundOpacity() < openOpacity) SetDarkness(list, list.GetBackgroundOpacity() + 1);
  CombatMsgHoverCallback(&list);
}

void UpdateRestingList(TextBox& list, bool tick, float wanted) {
  if (tick && list.GetHeight() > wanted) Resize(list, list.GetHeight() - 10);
  if (list.GetHeight() < wanted) Resize(list, wanted);
  ShowLastRow(list, true);
  if (tick && list.GetBackgroundOpacity() > restingOpacity) SetDarkness(list, list.GetBackgroundOpacity() - 1);
  sectorHoverAllowed = true;
}

void CombatMsgUpdateCallback(GuiControl* control) {
  auto& list = dynamic_cast<TextBox&>(*control);
  constexpr float most = 7, least = 3;
  const bool tick = pAsh->frameTimers->timerFired[0];
  const float row = list.GetLineHeight();
  const float tallest = std::min(list.GetContentHeight(), most * row) + 2 * listMargin;
  const float wanted = std::max(least, float(CountRecentRows(tick))) * row + 2 * listMargin;
  if (list.GetAllowTruncation()) {
    UpdateOpenList(list, tick, tallest);
  } else {
    UpdateRestingList(list, tick, std::min(wanted, tallest));
  }
}

// A click into the list opens it, one elsewhere closes it.
bool CombatMsgLButtonUpCallback(GuiControl* list, MouseEvent* event) {
  list->SetAllowTruncation(list->HitTest(event->x, event->y), false);
  return true;
}

TextBox* GetList() {
  return processWindows.combatMessageBox.get();
}

}  // namespace

std::shared_ptr<TextBox> MakeCommandMessageBox() {
  const auto list = std::make_shared<TextBox>();
  list->SetWidth(500);
  list->SetMargins({listMargin, listMargin, 35, listMargin});
  list->SetBorderColour(0x009696);
  SetDarkness(*list, restingOpacity);
  AddScrollArrows(*list);
  list->SetStyle(int(CommandStyle::Normal), 0, guiContext.GetFont(10, {}), 0);
  list->SetStyle(int(CommandStyle::Emphasised), 0, guiContext.GetFont(10, {.bold = true}), 0);
  list->SetLineAddedHandler(CombatMsgTextLineAdded);
  list->SetValueChangedCallback(&TextboxScrollCallback);
  list->SetMoveInsideCallback(GenericCallback(CombatMsgHoverCallback));
  list->SetMouseLeaveCallback(GenericCallback(CombatMsgNormalCallback));
  SetUpdate(list.get(), CombatMsgUpdateCallback);
  GenericClickCallback click;
  click.anyLeftUp = CombatMsgLButtonUpCallback;
  list->SetMouseButtonCallback(click);
  return list;
}

// --- What the rules post

void ClearCommandMessages() {
  recentLines.clear();
  isParted = true;
  if (TextBox* list = GetList()) list->Clear();
}

void SettleCommandMessages() {
  recentLines.clear();
}

void StoreCommandMessage(const CommandLine& posted) {
  const auto& [link, places, messageId, round, style, text] = posted;
  TextBox* list = GetList();
  if (!list) return;
  if (!places.empty() && std::find(places.begin(), places.end(), pAsh->GetCurrentSubSector()) == places.end()) return;
  if (messageId == CommandMessage::Separator && isParted) return;
  isParted = messageId == CommandMessage::Separator || messageId == CommandMessage::RoundHeading;
  const MessageType type = CommandMessageTexts[messageId].type;
  const auto* colours = std::find_if(std::begin(CommandMessageColours), std::end(CommandMessageColours),
                                     [=](const auto& row) { return row.type == type; });
  if (colours == std::end(CommandMessageColours)) return;
  const auto line = list->AddLine(FormatString("%1%: %2%", ToString(round), text), int(style), false, colours->normal,
                                  colours->hovered, colours->pressed, std::make_shared<TextLinkCallback>(link));
  if (style != CommandStyle::Emphasised) return;
  list->SetTextOpacity(100);
  line->LockOpacity();  // it stays, the others go back to theirs
  SetDarkness(*list, list->GetBackgroundOpacity());
}
