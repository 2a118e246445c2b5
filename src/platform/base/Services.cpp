/*
 * Keeps the managers in two ways: `slots_` finds the present one by the index of its class,
 * `made_` remembers all of them in the order they came, for their destruction. `Construct` makes
 * one and `Keep` enters it before its `Init()` runs; if that throws, `Withdraw` hides it and
 * stores the error for later callers.
 */
#include "platform/base/Services.h"

#include <stdexcept>
#include <string>

namespace tumbro {

// Services may be nested: the new one becomes current and hands back to the outer one at its end,
// so they must go in reverse order.
Services::Services() : outer_(current_) {
  current_ = this;
}

Services::~Services() {
  // Tests anew each time, because a destructor may look up a manager that has to be made first;
  // that one is then destroyed as well.
  while (!made_.empty()) {
    const Manager newest = made_.back();  // its destructor may still look others up
    made_.pop_back();
    void*& slot = slots_[newest.kind->index];
    // The slot is cleared before the destruction, so nobody finds a dying manager. It may already
    // be empty, when the manager was replaced or withdrawn.
    if (slot == newest.object) slot = nullptr;
    newest.kind->destroy(newest.object);
  }
  current_ = outer_;
}

Value Services::Find(std::string_view name) const {
  for (const Value& value : named_) {
    if (value.type->name == name) return value;
  }
  return {};
}

void* Services::Construct(const Kind& kind, void* (*make)()) {
  if (auto failure = failed_.find(kind.index); failure != failed_.end()) std::rethrow_exception(failure->second);
  if (constructing_) {
    throw std::logic_error(std::string("a constructor looks up ") + kind.type.name() + ": move that to Init()");
  }
  // Clears the flag even when the constructor throws; otherwise every later construction would be
  // refused.
  struct Guard {
    bool& flag;
    ~Guard() { flag = false; }
  } guard{constructing_ = true};
  void* manager = make();
  Keep(kind, manager);
  return manager;
}

void Services::Keep(const Kind& kind, void* manager) {
  made_.push_back({&kind, manager});
  if (kind.index >= slots_.size()) slots_.resize(kind.index + 1);
  slots_[kind.index] = manager;
  if (kind.described) Name(Value{kind.described(), manager});
}

// Others may hold it already, so it lives on until the end.
void Services::Withdraw(const Kind& kind) {
  failed_[kind.index] = std::current_exception();
  // Must come before the slot is cleared, since it finds the name by the address kept there.
  std::erase_if(named_, [&](const Value& value) { return value.at == slots_[kind.index]; });
  slots_[kind.index] = nullptr;
}

void Services::Name(Value part) {
  // One entry per type: a replacement takes the place of its predecessor in `Find`.
  std::erase_if(named_, [&](const Value& value) { return value.type == part.type; });
  named_.push_back(part);
}

void Services::NobodyServes() {
  throw std::logic_error("no Services are alive");
}

void Services::NobodyProvides(const std::type_info& type) {
  throw std::logic_error(std::string("nobody provides ") + type.name());
}

void Services::ProvidedTwice(const std::type_info& type) {
  throw std::logic_error(std::string("already there when provided: ") + type.name());
}

}  // namespace tumbro
