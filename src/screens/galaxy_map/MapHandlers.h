// Which functions of the galaxy map answer the frame, the mouse and the keys.
#pragma once

void RegisterGalaxyMap();
