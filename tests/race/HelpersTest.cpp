#include <gtest/gtest.h>

#include "race/Incidents.h"

TEST(Incidents, AttacksOnOwnShipsCostMoreTheLargerTheShip) {
  EXPECT_EQ(GetIncidentEffect(GetIncidentCode(0, 0)).change, -1);
  EXPECT_EQ(GetIncidentEffect(GetIncidentCode(0, 3)).change, -8);
  EXPECT_EQ(GetIncidentEffect(GetIncidentCode(0, 5)).way, IncidentEffect::atOnce);
}
