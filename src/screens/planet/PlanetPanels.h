// The parts of the planet screen's picture. Each draws into the frame and offers its hover texts.
#pragma once

class PlanetPainter;

void DrawPlanetHeader(PlanetPainter& painter);
void DrawSystemStrip(PlanetPainter& painter);

void DrawColonyPanel(PlanetPainter& painter);
void DrawBuildingPictures(PlanetPainter& painter);
void DrawBuildings(PlanetPainter& painter);
void DrawGarrison(PlanetPainter& painter);
void DrawShipQueue(PlanetPainter& painter);

void DrawSurvey(PlanetPainter& painter);
void DrawColonyNotice(PlanetPainter& painter);

// Where they can be clicked; their width follows the texts.
struct IntRect;
extern IntRect surveyViewButtonRect, ecologyControlRect;
IntRect GetSystemTitleRect(const PlanetPainter& painter);
IntRect GetPlanetTitleRect(const PlanetPainter& painter);
