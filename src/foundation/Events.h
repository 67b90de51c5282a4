// Quest events: game code announces what happens by name ("OnTurn"), with parameters, to whoever listens.
//
//   std::shared_ptr<ParameterList> parameters;
//   MakeParameterList(parameters);
//   parameters->SetRaw("race", ToString(race));
//   FireQuestEvent(*pAsh->eventManager, "OnRaceDefeat", parameters);
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Ids.h"

class Action;
class EventManager;

// The named texts of one event or one action. Names count to the letter. Handlers may change the list.
class ParameterList : public std::map<std::string, std::string, std::less<>> {
 public:
  void SetRaw(std::string_view name, std::string_view value);

  // Null when the event has no such parameter.
  const std::string* Find(std::string_view name) const;

  std::string origin;  // of an action, for the log: the quest in which it is written
};

void MakeParameterList(std::shared_ptr<ParameterList>& parameters);

// Hears the events of one name. What a quest's listener does with them belongs to the quests.
class ParameterizedEventListener {
 public:
  ParameterizedEventListener();
  virtual ~ParameterizedEventListener();

  // Whether the listener took the event.
  virtual bool OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager& events);

  std::shared_ptr<ParameterList> requiredParameters;
  std::string eventName;
  std::vector<std::shared_ptr<Action>> actions;
  u32 priority = 0xffffffff;  // lower ones hear an event first
  std::string listenerId;
  bool disabled = false;
};

using EventListeners = std::vector<std::shared_ptr<ParameterizedEventListener>>;

struct EventRecord {
  std::string name;
  EventListeners listeners;
  EventListeners waiting;  // for their removal at the next frame
};

// Knows who listens to which event. There is one for each game object.
class EventManager {
 public:
  // Made empty on first use. Letter case does not matter.
  EventRecord& GetListeners(std::string_view eventName);

  void Register(const std::shared_ptr<ParameterizedEventListener>& listener);
  void Unregister(const std::shared_ptr<ParameterizedEventListener>& listener);

  // Once a frame.
  void Update();

 private:
  struct Before {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const;
  };

  std::map<std::string, EventRecord, Before> records_;
};

// Takes those that wait for their removal out of the listeners.
void PurgeListeners(EventRecord& record);

// Calls the listeners in the order of their priorities. An exception of one ends the delivery and reaches the caller.
void FireEvent(EventRecord& record, std::shared_ptr<ParameterList>& parameters, EventManager& events);

// The same without the limit to how deep events may nest, for a caller that has its own.
void DeliverEvent(EventRecord& record, std::shared_ptr<ParameterList>& parameters, EventManager& events);

// How the rules and screens fire events, so that a script's mistake never ends a turn half done: an exception goes to
// "Logs/questLog.txt", and the result is false.
bool FireQuestEvent(EventManager& events, std::string_view eventName, std::shared_ptr<ParameterList>& parameters);
