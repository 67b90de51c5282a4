// Connects one owner's functions to signals and takes them back at its own end.
#pragma once

#include <functional>
#include <utility>
#include <vector>

class Connections {
 public:
  Connections() = default;
  ~Connections() {
    for (const auto& disconnect : disconnects_) disconnect();
  }
  Connections(const Connections&) = delete;
  Connections& operator=(const Connections&) = delete;

  template <class Signal, class Function>
  void Add(Signal& signal, Function function) {
    signal.Connect(this, std::move(function));
    disconnects_.push_back([this, &signal] { signal.Disconnect(this); });
  }

 private:
  std::vector<std::function<void()>> disconnects_;
};
