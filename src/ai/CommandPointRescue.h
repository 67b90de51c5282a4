#pragma once

// Scraps ships of a computer race that is over its command points.
void RescueCommandPoints(int race);
