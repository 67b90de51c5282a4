#pragma once

// Its last colony is threatened, it has no money or too many wars.
bool HasUrgentMatters(int race);
