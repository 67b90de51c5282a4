// Behind the invasion's display: the planet low in the view, the fleet above it, and the frames of the two sides.
#pragma once

class CAsh;
class RenderBatch;

void BuildInvasionScene(CAsh& game);

// What is queued here lies over the planet and the fleet, and glows with them.
RenderBatch& GetSceneOverlayBatch(CAsh& game);

// Each frame: queues the title's plate and up to five ships, then draws all that is queued.
void DrawInvasionFleet(CAsh& game);
void RenderInvasionView(CAsh& game);
