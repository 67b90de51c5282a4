"""What builds the envoy of each race, in their order."""

from world.envoys_masked import dovevi, kamzak, rezidiv, rivozad, ruzoruv
from world.envoys_of_flesh import devudo, duduvo, harkan, human, lezgoon, vudaziz

ENVOYS = [ruzoruv, devudo, duduvo, harkan, human, kamzak, rezidiv, vudaziz, lezgoon, dovevi, rivozad]
