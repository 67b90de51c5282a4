// How long windows take to appear and to go, in seconds.
#pragma once

constexpr float standardFade = 0.25f;
constexpr float dialogueFade = 0.5f;  // also of what takes part in a dialogue's answer
constexpr float hoverDelay = 0.5f;    // until a hover text comes
