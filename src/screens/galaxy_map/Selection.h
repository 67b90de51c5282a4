// The selected task force and its order, when they end or get another id.
#pragma once

namespace galaxyMapView {

// Keeps the selection on its task force when ids change.
void FollowTaskForceIds();

// Clears the selection and the order, and rebuilds the panels that show them.
void ResetSelection();

// After task forces or ships have changed: the lists that show them are made anew.
void MarkListsStale();

}  // namespace galaxyMapView
