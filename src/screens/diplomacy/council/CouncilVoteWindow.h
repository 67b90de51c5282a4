// A plain ballot for the council, as large as the screen. It is made at launch and never drawn; the council's screen
// hands it the keys and double clicks, to which none of its controls answers.
#pragma once

#include <memory>

class CAsh;
class Window;

inline std::shared_ptr<Window> CouncilVoteWindow;

void InitCouncilVoteWindow(CAsh& game);
