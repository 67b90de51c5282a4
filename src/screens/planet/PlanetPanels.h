// The parts of the planet screen's picture. Each draws into the frame and offers its hover texts. The rectangles tell
// where a part can be clicked; their width follows the texts.
#pragma once

class PlanetPainter;
struct IntRect;

// --- PlanetFrame.cpp
void DrawPlanetHeader(PlanetPainter& painter);
IntRect GetSystemTitleRect(const PlanetPainter& painter);

// --- PlanetPictures.cpp
void DrawSystemStrip(PlanetPainter& painter);
void DrawBuildingPictures(PlanetPainter& painter);

// --- ColonyPanel.cpp
void DrawColonyPanel(PlanetPainter& painter);
IntRect GetColonyNameRect(const PlanetPainter& painter);
IntRect GetSurveyViewButtonRect(const PlanetPainter& painter);
IntRect GetEcologyControlRect(const PlanetPainter& painter);

// --- BuildingPanels.cpp
void DrawBuildings(PlanetPainter& painter);

// --- GarrisonStrip.cpp
void DrawGarrison(PlanetPainter& painter);

// --- ShipQueuePanel.cpp
void DrawShipQueue(PlanetPainter& painter);

// --- SurveyPanel.cpp
void DrawSurvey(PlanetPainter& painter);
void DrawColonyNotice(PlanetPainter& painter);
