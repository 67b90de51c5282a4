// The end of a shown battle: the questions about a conquered people, and the way on to the next invasion.
#pragma once

class CAsh;

// The END button: asks what there is to ask, or resolves the invasion at once.
void EndInvasionBattle(CAsh& game);

// Each frame. True when the last answer's dialogue has faded and the invasion has been resolved.
bool ResolveAnsweredInvasion(CAsh& game);
void ForgetInvasionAnswer();
