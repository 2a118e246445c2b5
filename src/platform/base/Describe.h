// One description per class: its fields and operations, by name. Templates, XML tables, JSON, binary records and the
// driver all read it.
//
//   Type Brick::Describe() {  // declared `static Type Describe();` in the class
//     return Described<Brick>("Brick", {Field("Length", &Brick::Length).Attribute(), Field("Cells", &Brick::Cells)},
//                             {Operation("Drop", &Brick::Drop)});
//   }
#pragma once
#include <array>
#include <bit>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "platform/base/Geometry.h"
#include "platform/base/Ref.h"

namespace tumbro {

struct Type;

template <class T>
const Type* TypeOf();

// A described value somewhere in memory.
struct Value {
  const Type* type = nullptr;
  void* at = nullptr;

  explicit operator bool() const { return at; }
  // Follows "Levels.3.Colour": names of fields, positions in lists, keys of dictionaries. Empty when there is none.
  Value Find(std::string_view path) const;
};

struct Field {
  enum class Shape {
    Element,
    Attribute,  // these two in XML tables
    Repeated,
    Array,  // and these in binary records, where other lists are growing ones
    Queue,
    Table
  };

  std::string_view name;
  std::ptrdiff_t offset;
  const Type* (*type)();  // asked for when needed, so records may contain themselves
  Shape shape = Shape::Element;

  // A pointer to a data member is its distance from the start (described classes have no virtual bases).
  template <class C, class T>
  Field(std::string_view name, T C::*member)
      : name(name), offset(std::bit_cast<std::ptrdiff_t>(member)), type(TypeOf<T>) {}

  // One of several values that the record holds side by side.
  template <class C, class T, size_t count>
  Field(std::string_view name, std::array<T, count> C::*member, size_t item)
      : name(name), offset(std::bit_cast<std::ptrdiff_t>(member) + item * sizeof(T)), type(TypeOf<T>) {}

  Field Attribute() const { return Shaped(Shape::Attribute); }
  Field Repeated() const { return Shaped(Shape::Repeated); }  // a list whose items stand in the record itself
  Field Array() const { return Shaped(Shape::Array); }        // a list of fixed length
  Field Queue() const { return Shaped(Shape::Queue); }
  Field Table() const { return Shaped(Shape::Table); }  // a list of equally long rows

  void* In(void* record) const { return static_cast<char*>(record) + offset; }
  const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }

 private:
  Field Shaped(Shape wanted) const {
    Field field = *this;
    field.shape = wanted;
    return field;
  }
};

// A method without an argument, or with one that can be written as text.
class Operation {
 public:
  std::string_view name;
  const Type* (*argument)() = nullptr;  // null: takes none

  Operation() = default;
  template <class C, class R>
  Operation(std::string_view name, R (C::*method)())
      : name(name), method_(std::bit_cast<Method>(method)), run_([](void* record, const Method& erased, const void*) {
          (static_cast<C*>(record)->*std::bit_cast<R (C::*)()>(erased))();
        }) {}
  template <class C, class R, class A>
  Operation(std::string_view name, R (C::*method)(A))
      : name(name),
        argument(TypeOf<std::decay_t<A>>),
        method_(std::bit_cast<Method>(method)),
        run_([](void* record, const Method& erased, const void* value) {
          auto copy = *static_cast<const std::decay_t<A>*>(value);
          (static_cast<C*>(record)->*std::bit_cast<R (C::*)(A)>(erased))(static_cast<A>(copy));
        }),
        read_([](const Operation& operation, void* record, std::string_view text) {
          std::decay_t<A> value{};
          if (!operation.ReadArgument(&value, text)) return false;
          operation.run_(record, operation.method_, &value);
          return true;
        }) {}

  explicit operator bool() const { return run_; }
  // False, and nothing is called, when the text isn't what the operation takes.
  bool Call(void* record, std::string_view text = {}) const;

 private:
  using Method = std::array<std::ptrdiff_t, 2>;
  bool ReadArgument(void* value, std::string_view text) const;

  Method method_{};
  void (*run_)(void*, const Method&, const void*) = nullptr;
  bool (*read_)(const Operation&, void*, std::string_view) = nullptr;
};

// An operation on a certain object: what a template wires a button to. Does nothing once the object is gone.
struct Action {
  Ref<Object> on;
  Operation operation;
  std::string argument;

  explicit operator bool() const { return on && operation; }
  void operator()() const {
    if (Object* object = on.Get(); object && operation) operation.Call(object, argument);
  }
};

struct Type {
  enum Kind {
    Bool,
    Int8,
    Uint8,
    Int16,
    Uint16,
    Int32,
    Uint32,
    Int64,
    Uint64,
    Float,
    Double,      // numbers
    Text,        // std::string
    Written,     // known by its text only: points, colours, a class of your own
    Enum,        // by the name of its member
    List,        // std::vector, std::deque
    Dictionary,  // std::map and its like
    Optional,    // std::optional, std::unique_ptr, std::shared_ptr
    Record,      // a class with a description
    Reference,   // Ref
    Call         // Action
  };
  struct Member {
    std::string_view name;
    int64_t value;
  };

  Kind kind;
  std::string name;     // "Brick", "int"
  std::string takes{};  // "a whole number": for messages

  // Bool … Enum: anything that is one text.
  std::string (*print)(const Type&, const void*) = nullptr;
  bool (*parse)(const Type&, void*, std::string_view) = nullptr;  // false leaves an unspecified value
  std::vector<Member> members{};                                  // Enum
  size_t bytes = 0;                                               // Bool … Double, Enum
  bool isSigned = true;                                           // Enum

  // List, Dictionary, Optional
  const Type* (*element)() = nullptr;
  size_t (*size)(const void*) = nullptr;
  void (*clear)(void*) = nullptr;
  void* (*at)(void*, size_t) = nullptr;  // List; Optional: 0 when it is there
  void* (*append)(void*) = nullptr;      // List; Optional: makes a new one
  // Dictionary: `insert` has the key filled in and gives its value, or null when the key can't be read.
  const Type* (*key)() = nullptr;
  void* (*insert)(void*, const std::function<bool(void* key)>&) = nullptr;
  void (*visit)(void*, const std::function<void(const void* key, void* value)>&) = nullptr;

  // Record
  std::vector<Field> fields{};
  std::vector<Operation> operations{};
  Object* (*make)() = nullptr;              // of descendants of Object
  int32_t* (*sourceLine)(void*) = nullptr;  // of classes with such a member: the line of the table that they come from

  // Reference
  bool (*point)(void*, Object*) = nullptr;  // false: the object is of another type
  Object* (*target)(const void*) = nullptr;

  bool IsText() const { return print; }
  bool IsNumber() const { return kind <= Double; }
  std::string Print(const void* value) const { return print(*this, value); }
  bool Parse(void* value, std::string_view text) const { return parse(*this, value, text); }
  const Field* FindField(std::string_view name) const;
  const Operation* FindOperation(std::string_view name) const;
  int64_t EnumNumber(const void* value) const;
  void SetEnumNumber(void* value, int64_t number) const;
};

std::string NamesOf(const std::vector<Field>&);
std::string NamesOf(const std::vector<Operation>&);

// A class of your own that is one text: its Describe() returns WrittenType("date", "a date", print, parse).
Type WrittenType(std::string name, std::string takes, std::string (*print)(const Type&, const void*),
                 bool (*parse)(const Type&, void*, std::string_view));
Type EnumType(const std::type_info&, size_t bytes, bool isSigned, std::vector<Type::Member> members);

// Enumerations name their members beside their definition; either in order from 0, or each with its value:
//   inline auto Names(Colour*) { return std::array{"Red", "Green"}; }
//   inline auto Names(Colour*) { return EnumNames<Colour>{{"Red", Colour::Red}, {"Green", Colour::Green}}; }
template <class E>
using EnumNames = std::vector<std::pair<std::string_view, E>>;

template <class T>
struct TypeMaker {
  static Type Make() {
    if constexpr (std::is_enum_v<T>) {
      std::vector<Type::Member> members;
      for (const auto& entry : Names(static_cast<T*>(nullptr))) {
        if constexpr (std::is_convertible_v<decltype(entry), std::string_view>) {
          members.push_back({entry, int64_t(members.size())});
        } else {
          members.push_back({entry.first, int64_t(entry.second)});
        }
      }
      return EnumType(typeid(T), sizeof(T), std::is_signed_v<std::underlying_type_t<T>>, std::move(members));
    } else {
      return T::Describe();
    }
  }
};

template <class L>
requires requires(L list) {
  list.emplace_back(), list[0];
}
struct TypeMaker<L> {
  static_assert(!std::is_same_v<L, std::vector<bool>>, "its items have no address: use std::vector<uint8_t>");
  static Type Make() {
    return {.kind = Type::List,
            .name = "list",
            .element = TypeOf<typename L::value_type>,
            .size = [](const void* list) { return static_cast<const L*>(list)->size(); },
            .clear = [](void* list) { static_cast<L*>(list)->clear(); },
            .at = [](void* list, size_t i) -> void* { return &(*static_cast<L*>(list))[i]; },
            .append = [](void* list) -> void* { return &static_cast<L*>(list)->emplace_back(); }};
  }
};

template <class M>
requires requires {
  typename M::mapped_type;
}
struct TypeMaker<M> {
  static Type Make() {
    return {.kind = Type::Dictionary,
            .name = "dictionary",
            .element = TypeOf<typename M::mapped_type>,
            .size = [](const void* map) { return static_cast<const M*>(map)->size(); },
            .clear = [](void* map) { static_cast<M*>(map)->clear(); },
            .key = TypeOf<typename M::key_type>,
            .insert = [](void* map, const std::function<bool(void*)>& read) -> void* {
              typename M::key_type key{};
              return read(&key) ? &(*static_cast<M*>(map))[key] : nullptr;
            },
            .visit =
                [](void* map, const std::function<void(const void*, void*)>& see) {
                  for (auto& [key, value] : *static_cast<M*>(map)) see(&key, &value);
                }};
  }
};

template <class P>
struct OptionalMaker {
  using T = std::remove_reference_t<decltype(*std::declval<P&>())>;
  static Type Make() {
    return {.kind = Type::Optional,
            .name = "optional",
            .element = TypeOf<T>,
            .size = [](const void* box) { return size_t(bool(*static_cast<const P*>(box))); },
            .clear = [](void* box) { static_cast<P*>(box)->reset(); },
            .at = [](void* box, size_t) -> void* { return &**static_cast<P*>(box); },
            .append = [](void* box) -> void* {
              P& pointer = *static_cast<P*>(box);
              if constexpr (requires { pointer.emplace(); }) {
                pointer.emplace();
              } else {
                pointer.reset(new T());
              }
              return &*pointer;
            }};
  }
};
template <class T>
struct TypeMaker<std::optional<T>> : OptionalMaker<std::optional<T>> {};
template <class T>
struct TypeMaker<std::unique_ptr<T>> : OptionalMaker<std::unique_ptr<T>> {};
template <class T>
struct TypeMaker<std::shared_ptr<T>> : OptionalMaker<std::shared_ptr<T>> {};

template <class T>
struct TypeMaker<Ref<T>> {
  static Type Make() {
    return {.kind = Type::Reference,
            .name = "reference",
            .point =
                [](void* reference, Object* object) {
                  T* wanted = dynamic_cast<T*>(object);
                  *static_cast<Ref<T>*>(reference) = wanted;
                  return wanted != nullptr;
                },
            .target = [](const void* reference) -> Object* { return static_cast<const Ref<T>*>(reference)->Get(); }};
  }
};

template <>
const Type* TypeOf<bool>();
template <>
const Type* TypeOf<int8_t>();
template <>
const Type* TypeOf<uint8_t>();
template <>
const Type* TypeOf<int16_t>();
template <>
const Type* TypeOf<uint16_t>();
template <>
const Type* TypeOf<int32_t>();
template <>
const Type* TypeOf<uint32_t>();
template <>
const Type* TypeOf<int64_t>();
template <>
const Type* TypeOf<uint64_t>();
template <>
const Type* TypeOf<float>();
template <>
const Type* TypeOf<double>();
template <>
const Type* TypeOf<std::string>();
template <>
const Type* TypeOf<Vec2>();
template <>
const Type* TypeOf<Colour>();
template <>
const Type* TypeOf<Action>();

template <class T>
const Type* TypeOf() {
  static const Type type = TypeMaker<T>::Make();
  return &type;
}

// `base` is the description of the first base class; its fields and operations come first.
Type DescribedRecord(std::string name, std::vector<Field> fields, std::vector<Operation> operations, const Type* base);

template <class C>
Type Described(std::string name, std::vector<Field> fields, std::vector<Operation> operations = {},
               const Type* base = nullptr) {
  Type type = DescribedRecord(std::move(name), std::move(fields), std::move(operations), base);
  if constexpr (std::is_base_of_v<Object, C>) {
    C* probe = reinterpret_cast<C*>(0x10000);
    if (static_cast<void*>(static_cast<Object*>(probe)) != static_cast<void*>(probe)) {
      throw std::logic_error(type.name + ": the base class that descends from Object must come first");
    }
    if constexpr (std::is_default_constructible_v<C>) type.make = []() -> Object* { return new C; };
  }
  if constexpr (requires(C record) { record.sourceLine; }) {
    type.sourceLine = [](void* record) { return &static_cast<C*>(record)->sourceLine; };
  }
  return type;
}

}  // namespace tumbro
