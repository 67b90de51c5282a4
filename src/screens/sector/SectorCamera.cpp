#include "screens/sector/SectorCamera.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "foundation/Numbers.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/SectorState.h"
#include "screens/sector/SectorScreen.h"

namespace {

constexpr float zoomSpeed = 10;  // a second
constexpr float maxPanSpeed = 10000, panGain = 30, panDeceleration = 5000;
constexpr float subUnits = viewPixelsPerUnit;
constexpr float halfView = 32, halfViewHeight = 24, halfToControls = 10;  // galaxy units at scale 1

bool IsZero(float value) {
  return std::fabs(value) <= FloatEpsilon;
}

IntPoint KeepOnField(i32 x, i32 y) {
  return {std::clamp(x, 0, galaxyWidth - 1), std::clamp(y, 0, galaxyHeight - 1)};
}

float Slowed(float speed, float loss) {
  return std::copysign(std::max(std::fabs(speed) - loss, 0.0f), speed);
}

void Start(CountdownTimer& timer, float seconds) {
  timer.remaining = timer.duration = seconds;
}

}  // namespace

void SectorCamera::Pan(float dx, float dy) {
  if (dragIdle_) {
    dragIdle_ = false;
    dragTime_ = 0;
    dragStart_ = {cursorX, cursorY};
  }
  // The pointer may move several times in one frame.
  panDelta_ = panConsumed ? Vector2{dx, dy} : Vector2{panDelta_.x + dx, panDelta_.y + dy};
  panConsumed = false;
  velocity = {std::clamp(velocity.x + dx * panGain, -maxPanSpeed, maxPanSpeed),
              std::clamp(velocity.y + dy * panGain, -maxPanSpeed, maxPanSpeed)};
  jumped_ = false;
}

void SectorCamera::MoveTo(i32 x, i32 y, float seconds) {
  jumped_ = IsZero(seconds);
  focusDone = false;
  focusTarget = KeepOnField(x, y);
  Start(focusTimer_, seconds);
  focusStart_ = {float(sectorState.scrollX) * subUnits + position_.x,
                 float(sectorState.scrollY) * subUnits + position_.y};
  velocity = {};
  dirty_ = true;
}

void SectorCamera::ZoomBy(float delta) {
  if (IsZero(delta)) return;
  zoomStart_ = zoom;
  targetZoom_ = std::clamp(targetZoom_ + delta, 1.0f, maxZoom);
  Start(zoomTimer_, std::fabs(targetZoom_ - zoom) / zoomSpeed);
  dirty_ = true;
}

void SectorCamera::SetZoom(float wanted, bool animate, float speedFactor) {
  if (IsZero(wanted - zoom)) return;
  targetZoom_ = std::clamp(wanted, 1.0f, maxZoom);
  if (!animate || speedFactor <= 0) zoom = targetZoom_;
  zoomStart_ = zoom;
  Start(zoomTimer_, zoom == targetZoom_ ? 0 : std::fabs(targetZoom_ - zoom) / (zoomSpeed * speedFactor));
  dirty_ = true;
}

void SectorCamera::Step(float seconds) {
  Update(seconds);
  ApplyScroll();
  UpdateZoom(seconds);
  UpdateViewRects();
  RebuildVisibleSubSectors();
  dirty_ = false;
}

// A drag that ends flings the view on at its mean speed.
void SectorCamera::TrackDrag(float seconds) {
  if (dragIdle_) return;
  if (!panConsumed) {
    dragTime_ += seconds;
    return;
  }
  if (dragTime_ > 0) {
    const IntPoint way = quorvex_helpers::ScreenToVirtualInt(dragStart_.x - cursorX, dragStart_.y - cursorY, true,
                                                             backBufferWidth, backBufferHeight);
    velocity = {float(way.x) / dragTime_, float(way.y) / dragTime_};
  }
  dragIdle_ = true;
  dragTime_ = 0;
}

void SectorCamera::Fly(float seconds) {
  if (IntPoint{sectorState.scrollX, sectorState.scrollY} == focusTarget) {
    focusDone = true;
    focusTarget = {};
    return;
  }
  focusTimer_.Update(seconds);
  const float way = CosineEase(focusTimer_.GetProgress());
  const auto along = [way](float start, i32 target, i32 scroll) {
    return std::lerp(start, float(target) * subUnits, way) - float(scroll) * subUnits;
  };
  position_ = {along(focusStart_.x, focusTarget.x, sectorState.scrollX),
               along(focusStart_.y, focusTarget.y, sectorState.scrollY)};
  dirty_ = true;
}

void SectorCamera::Update(float seconds) {
  TrackDrag(seconds);
  velocity = {Slowed(velocity.x, panDeceleration * seconds), Slowed(velocity.y, panDeceleration * seconds)};
  if (!focusDone) {
    panDelta_ = {};
    return Fly(seconds);
  }
  if (panConsumed && IsZero(velocity.x) && IsZero(velocity.y)) return;
  const Vector2 way = panConsumed ? Vector2{velocity.x * seconds, velocity.y * seconds} : panDelta_;
  position_ = {position_.x + way.x / GetScale(), position_.y + way.y / GetScale()};
  panConsumed = dirty_ = true;
}

void SectorCamera::ApplyScroll() {
  if (!dirty_) return;
  const IntPoint before{sectorState.scrollX, sectorState.scrollY};
  const Vector2 whole{std::floor(position_.x / subUnits), std::floor(position_.y / subUnits)};
  position_ = {position_.x - whole.x * subUnits, position_.y - whole.y * subUnits};
  const IntPoint scroll = KeepOnField(before.x + i32(whole.x), before.y + i32(whole.y));
  sectorState.scrollX = scroll.x;
  sectorState.scrollY = scroll.y;
  sectorScreen.cameraLocalX = scroll.x % subSectorWidth;
  sectorScreen.cameraLocalY = scroll.y % subSectorHeight;

  const GalaxyCell cell = CellOfPoint(scroll.x, scroll.y);
  if (cell != GalaxyCell{pAsh->currentSector, pAsh->currentSubSector}) {
    pAsh->currentSector = cell.sector;
    pAsh->currentSubSector = cell.subSector;
    if (onSubSectorChanged_) onSubSectorChanged_();
  }
  if (!jumped_ && onMoved_) onMoved_(scroll.x - before.x, scroll.y - before.y);
}

void SectorCamera::UpdateZoom(float seconds) {
  if (zoom == targetZoom_) return;
  zoomTimer_.Update(seconds);
  zoom = std::clamp(std::lerp(zoomStart_, targetZoom_, zoomTimer_.GetProgress()), 1.0f, maxZoom);
  dirty_ = true;
}

void SectorCamera::UpdateViewRects() {
  // The view is zoomed about the middle of the screen.
  const float scale = GetScale(), x = float(sectorState.scrollX) + halfView;
  const float y = float(sectorState.scrollY) + halfViewHeight;
  viewRect_ = {x - halfView / scale, y - halfViewHeight / scale, x + halfView / scale, y + halfViewHeight / scale};
  innerViewRect_ = viewRect_;
  innerViewRect_.bottom = y + halfToControls / scale;
}

// The view is smaller than a sub-sector, so that its corners touch all that it shows.
void SectorCamera::RebuildVisibleSubSectors() {
  if (!dirty_) return;
  visibleSubSectors.clear();
  for (const float x : {viewRect_.left, viewRect_.right}) {
    for (const float y : {viewRect_.top, viewRect_.bottom}) {
      const IntPoint point = KeepOnField(i32(std::ceil(x)), i32(std::ceil(y)));
      const GalaxyCell cell = CellOfPoint(point.x, point.y);
      visibleSubSectors.emplace(cell.sector, cell.subSector);
    }
  }
}

bool SectorCamera::IsRectVisible(i32 x, i32 y, i32 width, i32 height, bool partial, bool inner) {
  if (dirty_) UpdateViewRects();
  const FLOATRECT& view = inner ? innerViewRect_ : viewRect_;
  const FLOATRECT box{float(x), float(y), float(x + width), float(y + height)};
  if (partial) return box.right > view.left && view.right > box.left && box.bottom > view.top && view.bottom > box.top;
  return box.left >= view.left && box.right <= view.right && box.top >= view.top && box.bottom <= view.bottom;
}

Vector2 SectorCamera::UnscalePoint(float x, float y) const {
  const Vector2 centre{float(backBufferWidth) / 2, float(backBufferHeight) / 2};
  return {centre.x + (x - centre.x) / GetScale(), centre.y + (y - centre.y) / GetScale()};
}

bool SectorCamera::IsFocusMoving() const {
  return !focusDone && focusTimer_.duration > FloatEpsilon && focusTimer_.remaining > FloatEpsilon;
}
