"""The peoples' names and colours, in their order."""

RACES = "Ruzoruv Devudo Duduvo Harkan Human Kamzak Rezidiv Vudaziz Lezgoon Dovevi Rivozad".split()

# Their colours on the map, as light: on the rims of figures, in visors and lamps.
RIMS = "#FF4828 #FFA8F0 #C0D0E8 #E040E0 #70E890 #A0D4F8 #A090FF #FF8030 #FFD0A0 #F0C840 #20E8F8".split()
