// Talks and meetings that come to the player between two turns. Each opens its screen and tells whether it did.
#pragma once

class CAsh;

bool OpenPendingTransmission(CAsh& game);  // a computer race calls
bool OpenCouncilIfDue(CAsh& game);
