#include "foundation/Signals.h"

AppSignals::~AppSignals() {
  signalsGone.Emit();
}

AppSignals& InitAppSignals() {
  static AppSignals signals;
  return signals;
}

ViewSignals& InitViewSignals() {
  static ViewSignals signals;
  return signals;
}

ObjectSignals& InitObjectSignals() {
  static ObjectSignals signals;
  return signals;
}

TaskForceSignals& GetTaskForceSignals() {
  static TaskForceSignals signals;
  return signals;
}

GalaxyMapSignals& InitMapSignals() {
  static GalaxyMapSignals signals;
  return signals;
}
