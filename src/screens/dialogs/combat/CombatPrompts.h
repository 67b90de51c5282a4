// The player's word in a combat: whether to fight, what to do with a beaten planet, and how it went. Each answers false
// when there is no window to show it in; the caller then decides by itself.
#pragma once

bool IsCombatPromptShown(bool countFadingOut);
bool ShowCombatSelectionPrompt();
bool ShowInvadeBombardPrompt(bool canInvade, bool canBombard);
bool ShowCombatResultSummary();
