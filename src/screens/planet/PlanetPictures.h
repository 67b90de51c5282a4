#pragma once

class CAsh;

void ReleaseBuildingPictures(CAsh& game);
