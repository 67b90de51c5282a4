// From the program's start to its first frame.
#pragma once

// Every step of the start, in its order. Throws when the game cannot run.
void StartUp();
