// The one place that knows every screen.
#pragma once

// Fills the table of screens; called once at start.
void RegisterScreens();
