// How readers of MS-NRBF know our types: by the names of the classes that the format's own runtime has for them.
#pragma once
#include <string>
#include <string_view>

#include "persistence/codec/BinaryFormat.h"
#include "platform/base/Describe.h"

namespace tumbro::nrbf {

// What a value is written as.
struct Written {
  const Type* type;
  Field::Shape shape = Field::Shape::Element;  // of a list

  bool IsList() const { return type->kind == Type::List; }
  bool IsTable() const { return IsList() && shape == Field::Shape::Table; }
  bool IsQueue() const { return IsList() && shape == Field::Shape::Queue; }
  bool IsArray() const { return IsList() && shape == Field::Shape::Array; }
  Written Element() const { return {type->element()}; }
};

struct ForeignType {
  BinaryType kind;
  Primitive primitive = Primitive::None;  // itself, or an array's elements
  std::string name;
  std::string_view library;

  std::string Whole() const { return name + ", " + std::string(library); }
  bool OfSystem() const;
};

// None for everything that isn't a plain number, truth or date.
Primitive PrimitiveOf(const Type*);
ForeignType ForeignTypeOf(Written);

// The parts of a dictionary.
ForeignType ComparerOf(const Type& dictionary);
ForeignType PairOf(const Type& dictionary);
ForeignType ArrayOf(ForeignType element);

}  // namespace tumbro::nrbf
