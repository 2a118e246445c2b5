/*
 * Gives described types the names, kinds and libraries that .NET knows them by. ForeignTypeOf
 * works by recursion: the names of arrays and generic classes are built from the foreign types of
 * their elements. The other functions build the types that the writer needs for parts of a
 * dictionary. The writer recognises a class it has already described by the name made here, so
 * different layouts need different names.
 */
#include "persistence/codec/ForeignTypes.h"

#include <array>
#include <initializer_list>

#include "platform/base/DateTime.h"
#include "platform/files/Bytes.h"

namespace tumbro::nrbf {
namespace {

// OfSystem and ClassType compare with this text as a whole, so it also decides whether a class is
// written without a library.
constexpr std::string_view core = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
constexpr std::string_view queues = "System, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
constexpr std::string_view ours = "Tumbro, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";

// By the numbers of Primitive.
constexpr std::array names = {"",         "Boolean",  "Byte",   "Char",   "",      "Decimal",
                              "Double",   "Int16",    "Int32",  "Int64",  "SByte", "Single",
                              "TimeSpan", "DateTime", "UInt16", "UInt32", "UInt64"};

ForeignType ClassType(std::string name, std::string_view library) {
  return {library == core ? BinaryType::SystemClass : BinaryType::Class, Primitive::None, std::move(name), library};
}

ForeignType Generic(std::string name, std::initializer_list<const Type*> arguments, std::string_view library = core) {
  name = "System." + name + '`' + std::to_string(arguments.size());
  char before = '[';
  // Arguments stand in brackets of their own within an outer pair, so two of them give
  // [[first],[second]]. The inner parentheses make a string first; adding two chars would give a
  // number.
  for (const Type* argument : arguments) {
    name += before + ('[' + ForeignTypeOf({argument}).Whole() + ']');
    before = ',';
  }
  return ClassType(name + ']', library);
}

}  // namespace

bool ForeignType::OfSystem() const {
  return library == core;
}

// None means that the type has no bare form and must be written as an object or a text.
Primitive PrimitiveOf(const Type* type) {
  if (type == TypeOf<DateTime>()) return Primitive::DateTime;
  switch (type->kind) {
    case Type::Bool:
      return Primitive::Boolean;
    case Type::Int8:
      return Primitive::SByte;
    case Type::Uint8:
      return Primitive::Byte;
    case Type::Int16:
      return Primitive::Int16;
    case Type::Uint16:
      return Primitive::UInt16;
    case Type::Int32:
      return Primitive::Int32;
    case Type::Uint32:
      return Primitive::UInt32;
    case Type::Int64:
      return Primitive::Int64;
    case Type::Uint64:
      return Primitive::UInt64;
    case Type::Float:
      return Primitive::Single;
    case Type::Double:
      return Primitive::Double;
    default:
      return Primitive::None;
  }
}

ForeignType ArrayOf(ForeignType element) {
  // Primitives and strings belong to the core library too, so they must be tested before OfSystem.
  // The element's primitive is kept, because a primitive array's type info states it.
  BinaryType kind = element.kind == BinaryType::Primitive ? BinaryType::PrimitiveArray
                    : element.kind == BinaryType::String  ? BinaryType::StringArray
                    : element.OfSystem()                  ? BinaryType::SystemClass
                                                          : BinaryType::Class;
  return {kind, element.primitive, element.name + "[]", element.library};
}

ForeignType ForeignTypeOf(Written written) {
  const Type* type = written.type;
  if (Primitive primitive = PrimitiveOf(type); primitive != Primitive::None) {
    return {BinaryType::Primitive, primitive, std::string("System.") + names[size_t(primitive)], core};
  }
  if (type->kind == Type::Text) return {BinaryType::String, Primitive::None, "System.String", core};
  if (type == TypeOf<Bytes>()) return ArrayOf(ForeignTypeOf({TypeOf<uint8_t>()}));
  if (type->kind == Type::Optional) {
    // An absent object is a null reference; a plain value needs a box that can be empty.
    const Type* inner = type->element();
    bool plain = inner->kind == Type::Enum || PrimitiveOf(inner) != Primitive::None;
    // The shape is passed on, so an optional queue is still named as a queue.
    return plain ? Generic("Nullable", {inner}) : ForeignTypeOf({inner, written.shape});
  }
  if (type->kind == Type::Dictionary) return Generic("Collections.Generic.Dictionary", {type->key(), type->element()});
  if (written.IsArray()) return ArrayOf(ForeignTypeOf(written.Element()));
  if (written.IsTable()) {
    // A table is described as a list of rows, so its cell is two levels down: rows of int32_t give
    // System.Int32[,].
    ForeignType cell = ForeignTypeOf(written.Element().Element());
    return ClassType(cell.name + "[,]", cell.library);
  }
  // Unlike the list, the queue lives outside the core library, so its library is written along
  // with it.
  if (written.IsQueue()) return Generic("Collections.Generic.Queue", {type->element()}, queues);
  if (written.IsList()) return Generic("Collections.Generic.List", {type->element()});
  // Records and enumerations end up here: "Hero" becomes "Tumbro.Hero", while "Game.Hero" stays as
  // it is.
  bool hasNamespace = type->name.find('.') != std::string::npos;
  return ClassType(hasNamespace ? type->name : "Tumbro." + type->name, ours);
}

ForeignType ComparerOf(const Type& dictionary) {
  return Generic("Collections.Generic.GenericEqualityComparer", {dictionary.key()});
}

ForeignType PairOf(const Type& dictionary) {
  return Generic("Collections.Generic.KeyValuePair", {dictionary.key(), dictionary.element()});
}

}  // namespace tumbro::nrbf
