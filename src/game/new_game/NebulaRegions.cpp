#include "game/new_game/NebulaRegions.h"

std::vector<std::vector<NebulaRegion>> MakeNebulaLayouts() {
  return {
      {
          {1, 34, 36, 4, GreenNebula},  {1, 39, 40, 4, GreenNebula},  {1, 43, 49, 4, GreenNebula},
          {1, 53, 56, 4, GreenNebula},  {6, 33, 33, 4, GreenNebula},  {6, 46, 46, 4, GreenNebula},
          {6, 58, 58, 4, GreenNebula},  {6, 66, 68, 4, GreenNebula},  {6, 76, 78, 4, GreenNebula},
          {6, 86, 87, 4, GreenNebula},  {2, 52, 55, 1, RedNebula},    {4, 19, 20, 1, RedNebula},
          {4, 29, 30, 1, RedNebula},    {4, 39, 40, 1, RedNebula},    {4, 48, 50, 1, RedNebula},
          {4, 58, 60, 1, RedNebula},    {4, 68, 69, 1, RedNebula},    {5, 21, 21, 1, RedNebula},
          {4, 31, 31, 1, RedNebula},    {4, 41, 41, 1, RedNebula},    {1, 83, 85, 3, BlueNebula},
          {1, 92, 93, 3, BlueNebula},   {4, 2, 3, 3, BlueNebula},     {2, 37, 40, 3, BlueNebula},
          {2, 48, 49, 3, BlueNebula},   {2, 70, 70, 2, PurpleNebula}, {3, 61, 62, 2, PurpleNebula},
          {3, 71, 72, 2, PurpleNebula}, {3, 81, 84, 2, PurpleNebula}, {3, 92, 92, 2, PurpleNebula},
      },
      {
          {2, 21, 25, 4, GreenNebula},  {2, 33, 35, 4, GreenNebula},  {2, 94, 96, 4, GreenNebula},
          {5, 2, 4, 4, GreenNebula},    {5, 11, 12, 4, GreenNebula},  {4, 20, 20, 4, GreenNebula},
          {3, 57, 57, 1, RedNebula},    {3, 67, 67, 1, RedNebula},    {3, 78, 79, 1, RedNebula},
          {3, 88, 89, 1, RedNebula},    {3, 97, 99, 1, RedNebula},    {6, 7, 9, 1, RedNebula},
          {4, 11, 11, 3, BlueNebula},   {4, 21, 21, 3, BlueNebula},   {4, 31, 31, 3, BlueNebula},
          {4, 41, 41, 3, BlueNebula},   {4, 51, 51, 3, BlueNebula},   {4, 61, 63, 3, BlueNebula},
          {4, 73, 73, 3, BlueNebula},   {6, 37, 37, 3, BlueNebula},   {6, 46, 48, 3, BlueNebula},
          {6, 56, 58, 3, BlueNebula},   {2, 46, 48, 2, PurpleNebula}, {2, 58, 60, 2, PurpleNebula},
          {2, 68, 70, 2, PurpleNebula}, {2, 79, 80, 2, PurpleNebula}, {3, 61, 61, 2, PurpleNebula},
      },
      {
          {3, 63, 64, 4, GreenNebula},  {3, 74, 75, 4, GreenNebula},  {3, 83, 85, 4, GreenNebula},
          {3, 91, 91, 4, GreenNebula},  {3, 93, 94, 4, GreenNebula},  {5, 10, 10, 4, GreenNebula},
          {5, 20, 20, 4, GreenNebula},  {6, 1, 5, 4, GreenNebula},    {6, 22, 23, 4, GreenNebula},
          {2, 65, 66, 1, RedNebula},    {2, 73, 73, 1, RedNebula},    {2, 75, 77, 1, RedNebula},
          {4, 14, 16, 1, RedNebula},    {4, 24, 26, 1, RedNebula},    {4, 34, 36, 1, RedNebula},
          {4, 42, 47, 1, RedNebula},    {2, 31, 38, 3, BlueNebula},   {2, 46, 48, 3, BlueNebula},
          {3, 67, 68, 3, BlueNebula},   {3, 77, 78, 3, BlueNebula},   {3, 88, 88, 3, BlueNebula},
          {1, 64, 68, 2, PurpleNebula}, {1, 74, 76, 2, PurpleNebula}, {1, 85, 85, 2, PurpleNebula},
          {5, 61, 66, 2, PurpleNebula}, {5, 71, 79, 2, PurpleNebula}, {5, 82, 82, 2, PurpleNebula},
          {5, 86, 88, 2, PurpleNebula}, {5, 91, 91, 2, PurpleNebula},
      },
  };
}
