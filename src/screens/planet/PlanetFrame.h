#pragma once

class CAsh;
struct FrameInput;

void PlanetViewUpdate(CAsh& game, const FrameInput& input);
