// The listeners of quest scripts.
#pragma once

#include <string>

#include "foundation/Events.h"

// Reacts to an event whose parameters match by running its actions. Those that handle actions derive from it.
class QuestEventListener : public ParameterizedEventListener {
 public:
  bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager& events) override;

 private:
  bool Matches(const ParameterList& parameters) const;
};
