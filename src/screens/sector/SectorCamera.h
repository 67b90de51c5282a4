// The sector screen's camera over the galaxy. It keeps the scroll (galaxy/SectorState.h), pans with inertia, zooms,
// flies to a target, and answers what is in view. It draws nothing and loads nothing: it tells when it has moved.
// Positions are galaxy units; a sub-unit is a sixteenth of one, a view pixel at scale 1.
#pragma once

#include <functional>
#include <set>
#include <utility>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "foundation/Timers.h"

class SectorCamera {
 public:
  void Pan(float dx, float dy);  // virtual pixels
  void MoveTo(i32 x, i32 y, float seconds);
  void SetZoom(float zoom, bool animate, float speedFactor);
  void ZoomBy(float delta);

  // Who hears that the scroll has changed, and that the view has come to another sub-sector.
  void SetPositionHandler(std::function<void(i32 dScrollX, i32 dScrollY)> handler) { onMoved_ = std::move(handler); }
  void SetSubSectorHandler(std::function<void()> handler) { onSubSectorChanged_ = std::move(handler); }

  // Runs a frame's steps, which are these in this order.
  void Step(float seconds);
  void Update(float seconds);
  void ApplyScroll();
  void UpdateZoom(float seconds);
  void UpdateViewRects();
  void RebuildVisibleSubSectors();

  // With partial any part of the box will do; inner leaves out what the controls cover.
  bool IsRectVisible(i32 x, i32 y, i32 width, i32 height, bool partial, bool inner);
  // A pixel with the zoom undone about the screen's centre.
  Vector2 UnscalePoint(float x, float y) const;
  const FLOATRECT& GetInnerView() const { return innerViewRect_; }  // without what the controls cover
  bool IsFocusMoving() const;
  bool IsZoomingIn() const { return zoom < targetZoom_; }
  float GetScale() const { return 2 * zoom / maxZoom; }  // 0.2 to 2

  static constexpr float maxZoom = 10;
  float zoom = maxZoom;
  Vector2 velocity;  // sub-units a second at scale 1
  bool panConsumed = true;
  bool focusDone = true;
  IntPoint focusTarget;
  std::set<SubSector> visibleSubSectors;

 private:
  void TrackDrag(float seconds);
  void Fly(float seconds);

  std::function<void(i32, i32)> onMoved_;
  std::function<void()> onSubSectorChanged_;
  bool dirty_ = true;
  bool jumped_ = false;  // the last flight took no time, so that the sky has not moved with it
  Vector2 position_;     // sub-units from the scroll
  Vector2 focusStart_;
  CountdownTimer focusTimer_, zoomTimer_;
  Vector2 panDelta_;
  float targetZoom_ = maxZoom, zoomStart_ = maxZoom;
  IntPoint dragStart_;
  float dragTime_ = 0;
  bool dragIdle_ = true;
  FLOATRECT viewRect_, innerViewRect_;
};
