// Parts of a turn's end that stand in files of their own.
#pragma once

// Which task forces are in supply, and what their ships get; then their reports to the player.
void SettleSupply();
