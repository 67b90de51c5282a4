// The display of a ground invasion: its title, the buttons, the races and units of both sides, and who has won.
#pragma once

class CAsh;
struct ScreenPointer;

void DrawInvasionHud(CAsh& game, const ScreenPointer& pointer);
