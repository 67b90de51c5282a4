#pragma once

#include <string>

// Makes small Ogg files for the tests that play them.
namespace test_film {

// A tone that grows louder from the beginning to the end, in two channels.
void WriteSound(const std::string& path, int sampleRate, float seconds);

// Frames of 61 x 45 that are as bright as their number times 3, grey and from column 47 on red, with a whole picture
// every 8 frames. With a sound, the tone's stream lies between the pictures in the same file.
void WriteFilm(const std::string& path, int frameRate, int frameCount, bool withSound);

}  // namespace test_film
