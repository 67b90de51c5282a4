// A signal calls the functions that others have connected to it.
#pragma once

#include <cstddef>
#include <deque>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

template <class Signature>
class Signal;

// Signal<void(...)> announces something with Emit; Signal<R(...)> asks with CallFirstSlot. Slots run inside the
// emitter's call and may emit, connect and disconnect, on the same signal too, and may destroy it: what is connected
// meanwhile joins when the outermost emission ends, what is disconnected is not called again. Whoever connects a member
// function disconnects it in its destructor.
template <class R, class... Args>
class Signal<R(Args...)> {
 public:
  using Function = std::function<R(Args...)>;

  Signal() = default;
  Signal(const Signal& other) { CopySlots(other); }
  Signal& operator=(const Signal& other) {
    if (this != &other) {
      DisconnectAll();
      state_.reset();
      CopySlots(other);
    }
    return *this;
  }

  // The same owner connecting again replaces its function in place, and an empty one only disconnects it. Without an
  // owner the slot is always a new one, which only DisconnectAll removes.
  void Connect(const void* owner, Function function) {
    if (!function) return Disconnect(owner);
    State& state = MakeState();
    auto shared = std::make_shared<Function>(std::move(function));
    if (owner) {
      for (auto* list : {&state.slots, &state.joining}) {
        for (Slot& slot : *list) {
          if (slot.function && slot.owner == owner) {
            slot.function = std::move(shared);
            return;
          }
        }
      }
    }
    state.untidy = true;
    (state.depth > 0 ? state.joining : state.slots).push_back({owner, std::move(shared)});
  }

  // Called by the next emission only.
  void ConnectOnce(Function function) {
    State& state = MakeState();
    state.untidy = true;
    (state.depth > 0 ? state.onceJoining : state.once).push_back(std::move(function));
  }

  void Disconnect(const void* owner) {
    if (!state_ || !owner) return;
    for (auto* list : {&state_->slots, &state_->joining}) {
      for (Slot& slot : *list) {
        if (slot.owner == owner) slot.function.reset();
      }
    }
    state_->untidy = true;
    state_->Tidy();
  }

  void DisconnectAll() {
    if (!state_) return;
    for (Slot& slot : state_->slots) slot.function.reset();
    state_->joining.clear();
    state_->once.clear();
    state_->onceJoining.clear();
    state_->untidy = true;
    state_->Tidy();
  }

  void Emit(Args... args) const {
    if (!state_) return;
    const Emission emission(state_);
    State& state = *emission.state;
    for (std::size_t i = 0; i < state.slots.size(); ++i) {
      if (const std::shared_ptr<Function> function = state.slots[i].function) (*function)(args...);
    }
    while (!state.once.empty()) {
      const Function function = std::move(state.once.front());
      state.once.pop_front();
      function(args...);
    }
  }

  // Asks only the first slot. Unanswered, the value is R's default.
  auto CallFirstSlot(Args... args) const requires(!std::is_void_v<R>) {
    struct Answer {
      R value{};
      bool empty = true;
    };
    if (!state_) return Answer{};
    for (const Slot& slot : state_->slots) {
      if (const std::shared_ptr<Function> function = slot.function)
        return Answer{(*function)(std::forward<Args>(args)...), false};
    }
    return Answer{};
  }

 private:
  struct Slot {
    const void* owner;
    std::shared_ptr<Function> function;  // null once disconnected
  };

  struct State {
    std::vector<Slot> slots, joining;
    std::deque<Function> once, onceJoining;
    int depth = 0;
    bool untidy = false;  // somebody has come or gone

    // While slots are being called, the list keeps its places.
    void Tidy() {
      if (depth > 0) return;
      untidy = false;
      std::erase_if(slots, [](const Slot& slot) { return !slot.function; });
      for (Slot& slot : joining) {
        if (slot.function) slots.push_back(std::move(slot));
      }
      joining.clear();
      for (Function& function : onceJoining) once.push_back(std::move(function));
      onceJoining.clear();
    }
  };

  // Keeps the slot list alive while it is walked, even when a slot destroys the signal.
  struct Emission {
    explicit Emission(std::shared_ptr<State> walked) : state(std::move(walked)) { ++state->depth; }
    ~Emission() {
      --state->depth;
      if (state->untidy) state->Tidy();
    }
    Emission(const Emission&) = delete;
    Emission& operator=(const Emission&) = delete;
    std::shared_ptr<State> state;
  };

  State& MakeState() {
    if (!state_) state_ = std::make_shared<State>();
    return *state_;
  }

  void CopySlots(const Signal& other) {
    if (!other.state_) return;
    State& state = MakeState();
    for (const auto* list : {&other.state_->slots, &other.state_->joining}) {
      for (const Slot& slot : *list) {
        if (slot.function) state.slots.push_back({slot.owner, std::make_shared<Function>(*slot.function)});
      }
    }
    for (const auto* list : {&other.state_->once, &other.state_->onceJoining}) {
      state.once.insert(state.once.end(), list->begin(), list->end());
    }
  }

  std::shared_ptr<State> state_;
};
