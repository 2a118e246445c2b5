// What an MS-NRBF stream says, before anybody asks what it means: classes, arrays, texts and numbers by their ids.
#pragma once
#include <optional>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

#include "persistence/codec/BinaryFormat.h"

namespace tumbro::nrbf {

struct Number {
  Primitive type;
  uint64_t bits;  // as in the stream, zeros above
};
struct Reference {
  int32_t id;  // may come before what it refers to
};
struct Child {
  uint32_t index;  // in Graph::objects
};
// Nothing is null. Texts lie in the stream.
using Datum = std::variant<std::monostate, Number, std::string_view, Reference, Child>;

struct Class {
  struct Member {
    std::string_view name;
    BinaryType binaryType = BinaryType::Object;
    Primitive primitive = Primitive::None;
  };
  std::vector<Member> members;
};

// An instance of a class, or an array.
struct Holder {
  std::optional<uint32_t> classIndex{};  // in Graph::classes; nothing for an array
  std::vector<Datum> items{};            // members in their class's order, or elements

  std::vector<int32_t> lengths{};  // of an array: one for each dimension, the last dimension's elements lie together
  Primitive primitive = Primitive::None;  // of an array that keeps its elements in `raw`
  std::string_view raw{};

  size_t Count() const;
  Datum At(size_t index) const;
};

class Graph {
 public:
  // Throws BadRecord unless the whole stream is sound.
  explicit Graph(std::string_view stream);

  Datum Root() const { return Resolve(Reference{root_}); }
  // Follows a reference; throws BadRecord when it leads nowhere.
  Datum Resolve(const Datum&) const;
  const Holder* AsHolder(const Datum&) const;                       // null for anything else
  const Datum* Member(const Holder&, std::string_view name) const;  // null when the class lacks it

  std::vector<Class> classes;
  std::vector<Holder> objects;

 private:
  friend class Parser;
  int32_t root_ = 0;
  std::unordered_map<int32_t, Datum> byId_;
};

size_t SizeOf(Primitive);  // 0 when it varies
uint64_t LittleEndian(std::string_view bytes);

}  // namespace tumbro::nrbf
