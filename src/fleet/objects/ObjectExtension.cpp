#include "fleet/objects/ObjectExtension.h"

#include <array>

#include "fleet/objects/Visibility.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
#include "galaxy/SpatialIndex.h"

namespace {

std::array<std::unique_ptr<ObjDef_Extension>, maxObjects> extensions;

// Extensions that are destroyed at exit must leave the signals alone once these are gone.
bool signalsGone = false;

void WatchSignalsEnd() {
  static const bool watched = [] {
    InitAppSignals().signalsGone.Connect(&signalsGone, [] { signalsGone = true; });
    return true;
  }();
  (void)watched;
}

}  // namespace

ObjDef_Extension::~ObjDef_Extension() {
  if (signalsGone) return;
  InitAppSignals().turnStarted.Disconnect(this);
  InitAppSignals().frameMove.Disconnect(this);
}

ObjDef_Extension* FindObjectExtension(u32 shipId) {
  return shipId - 1 < u32(maxObjects) ? extensions[shipId - 1].get() : nullptr;
}

ObjDef_Extension& GetObjectExtension(u32 shipId) {
  std::unique_ptr<ObjDef_Extension>& extension = extensions.at(shipId - 1);
  if (!extension) {
    WatchSignalsEnd();
    extension = std::make_unique<ObjDef_Extension>();
    extension->shipId = shipId;
    extension->pulseTimer.duration = extension->pulseTimer.remaining = 0.05f;
  }
  return *extension;
}

ObjDefHandle::ObjDefHandle(u32 id) : record(FindObject(id)) {
  if (!record) return;
  shipId = id;
  extension = &GetObjectExtension(id);
}

void ResetObjectExtensions() {
  ForgetOpenSteps();
  for (auto& extension : extensions) extension.reset();
  ClearObjectIndex();
}

void OnObjectDestroyed(u32 shipId) {
  const ObjDefHandle object(shipId);
  if (!object) return;
  object.extension->ReleaseReady(gameState.turn);
  ForgetOpenStep(shipId);
  object.extension->RemoveVisibility();
  UnfileObject(shipId);
  object.extension->UpdateScanCoverage(object.record->positionX, object.record->positionY, true);
  object.extension->CancelRefit();
  extensions[shipId - 1].reset();
}
