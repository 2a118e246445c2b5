/*
 * Gives every object a slot whose generation number outlives it. Destruction raises that number
 * before the slot is used again, so references to the former object don't match the next one.
 */
#include "platform/base/Ref.h"

#include <string>

namespace tumbro {

Object::Object() {
  if (spare_.empty()) {
    slot_ = uint32_t(generations_.size());
    generations_.push_back(1);
  } else {
    slot_ = spare_.back();
    spare_.pop_back();
  }
  generation_ = generations_[slot_];
}

Object::~Object() {
  Expire();
  spare_.push_back(slot_);
}

EmptyRef::EmptyRef(const std::type_info& type) : logic_error(std::string("empty reference to ") + type.name()) {}

}  // namespace tumbro
