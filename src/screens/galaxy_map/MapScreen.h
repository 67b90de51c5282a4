#pragma once

void RegisterGalaxyMap();  // screen 18
