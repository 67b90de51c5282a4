// How every action of a script is set off, and how its mistakes are told.
#pragma once

#include <memory>
#include <string_view>

class EventManager;
class ParameterList;

// Fires "OnAction". What a listener throws is logged. Actions may set off actions, 64 deep and 100,000 in all; a
// script that wants more is given up as a whole, back to its outermost action, and its quest gets no actions until the
// next year.
void FireAction(EventManager& events, std::shared_ptr<ParameterList> parameters);

// Also those that were given up in this year: for another game, and for the player's answer, which closes a dialogue.
void LetAllQuestsAct();

// One line in "Logs/questLog.txt": what is wrong, then the running action and its quest.
void LogScriptError(std::string_view message);
