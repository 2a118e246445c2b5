/*
 * Reads XML into described records and writes them back, led by the type descriptions alone.
 * XmlReader goes down the elements and the description together, ReadValue choosing the method for
 * each kind, and fills the record as it goes. Mistakes are gathered and thrown together at the
 * end, so after a BadRecord the record may be partly filled. WriteValue and WriteField call each
 * other in the same way to build the document that WriteXml prints.
 */
#include <algorithm>
#include <pugixml.hpp>
#include <sstream>

#include "platform/base/Trimmed.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

std::string Quoted(std::string_view text) {
  return '"' + std::string(text) + '"';
}

class XmlReader {
 public:
  XmlReader(std::string_view text, std::string_view source, Blanks blanks)
      : text_(text), source_(source), blanks_(blanks) {}

  void Read(Value record) {
    pugi::xml_document document;
    // The second flag keeps blanks that are the only content of an element, so that a text of one
    // space isn't read as empty.
    auto result = document.load_buffer(text_.data(), text_.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!result) {
      // A text that can't be parsed gives this one mistake, as there are no elements to go
      // through.
      Mistake(result.offset, result.description());
    } else {
      pugi::xml_node root = document.document_element();
      if (root.name() == record.type->name) {
        ReadRecord(root, record);
      } else {
        Mistake(root, "the outermost element is " + Quoted(record.type->name) + ", not " + Quoted(root.name()));
      }
    }
    if (!mistakes_.empty()) throw BadRecord(mistakes_);
  }

 private:
  int32_t LineOf(std::ptrdiff_t offset) const {
    auto end = text_.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(text_));
    return 1 + int32_t(std::count(text_.begin(), end, '\n'));
  }
  void Mistake(std::ptrdiff_t offset, std::string_view what) {
    if (!mistakes_.empty()) mistakes_ += '\n';
    mistakes_ += std::string(source_) + ':' + std::to_string(LineOf(offset)) + ": " + std::string(what);
  }
  void Mistake(pugi::xml_node at, std::string_view what) { Mistake(at.offset_debug(), what); }

  // Reports an unknown name and gives null; callers then skip that attribute or element and read
  // on, to find further mistakes.
  const Field* FindField(pugi::xml_node at, const Type& type, const char* name) {
    const Field* field = type.FindField(name);
    if (!field) Mistake(at, type.name + " has no field " + Quoted(name) + " (it has " + NamesOf(type.fields) + ')');
    return field;
  }

  void ReadText(pugi::xml_node at, std::string_view name, std::string_view text, Value into) {
    // Attributes come here without passing ReadValue, so an Optional is opened here: `append`
    // gives the place for the value it will hold.
    if (into.type->kind == Type::Optional) into = {into.type->element(), into.type->append(into.at)};
    if (!into.type->IsText()) return Mistake(at, std::string(name) + " can't be a text");
    // Texts keep their outer blanks; for other kinds " 12 " is read as "12".
    if (into.type->kind != Type::Text) {
      text = Trimmed(text);
      if (text.empty() && blanks_ == Blanks::Skipped) return;
    }
    if (!into.type->Parse(into.at, text)) {
      Mistake(at, std::string(name) + " takes " + into.type->takes + ", not " + Quoted(text));
    }
  }

  // Fields that the element doesn't mention keep what the record held before.
  void ReadRecord(pugi::xml_node from, Value record) {
    if (auto sourceLine = record.type->sourceLine) *sourceLine(record.at) = LineOf(from.offset_debug());
    for (pugi::xml_attribute attribute : from.attributes()) {
      std::string_view name = attribute.name();
      // These belong to XML namespaces and schemas, not to the record, and would be reported as
      // unknown fields.
      if (name.starts_with("xmlns") || name.starts_with("xsi:")) continue;
      const Field* field = FindField(from, *record.type, attribute.name());
      if (field) ReadText(from, name, attribute.value(), {field->type(), field->In(record.at)});
    }
    for (pugi::xml_node child : from.children()) {
      if (child.type() != pugi::node_element) {
        if (!Trimmed(child.value()).empty()) Mistake(child, record.type->name + " holds no text of its own");
        continue;
      }
      const Field* field = FindField(child, *record.type, child.name());
      if (!field) continue;
      Value value{field->type(), field->In(record.at)};
      if (field->shape == Field::Shape::Repeated) {
        // Only the first element of that name clears the list, which drops what it held before;
        // later ones append, even with other fields between them.
        if (!child.previous_sibling(child.name())) value.type->clear(value.at);
        value = {value.type->element(), value.type->append(value.at)};
      }
      ReadValue(child, value);
    }
  }

  void ReadValue(pugi::xml_node from, Value into) {
    switch (into.type->kind) {
      case Type::Record:
        return ReadRecord(from, into);
      case Type::List:
        return ReadList(from, into);
      case Type::Dictionary:
        return ReadDictionary(from, into);
      case Type::Optional:
        // xsi:nil="true" empties the Optional; without the attribute as_bool() is false.
        if (from.attribute("xsi:nil").as_bool()) return into.type->clear(into.at);
        return ReadValue(from, {into.type->element(), into.type->append(into.at)});
      default:
        // An element without content gives "" here, not null, and ReadText decides whether a blank
        // will do.
        return ReadText(from, from.name(), from.text().get(), into);
    }
  }

  void ReadList(pugi::xml_node from, Value list) {
    const Type* item = list.type->element();
    // Cleared before the loop, so an element without items gives an empty list.
    list.type->clear(list.at);
    for (pugi::xml_node child : from.children()) {
      if (child.type() != pugi::node_element) continue;
      // Only records are held to their type's name; items of other kinds may be called anything.
      if (item->kind == Type::Record && child.name() != item->name) {
        Mistake(child, Quoted(from.name()) + " holds " + Quoted(item->name) + ", not " + Quoted(child.name()));
      } else {
        ReadValue(child, {item, list.type->append(list.at)});
      }
    }
  }

  // Expects <item key="..."><value>...</value></item>; children with other names are passed over.
  void ReadDictionary(pugi::xml_node from, Value dictionary) {
    const Type& type = *dictionary.type;
    type.clear(dictionary.at);
    for (pugi::xml_node child : from.children("item")) {
      const char* text = child.attribute("key").value();
      // The key is parsed inside `insert`, in the place it gets there. Null is reported as a bad
      // key, and the other items are still read.
      void* value = type.insert(dictionary.at, [&](void* key) { return type.key()->Parse(key, text); });
      if (value) {
        ReadValue(child.child("value"), {type.element(), value});
      } else {
        Mistake(child, "the key takes " + type.key()->takes + ", not " + Quoted(text));
      }
    }
  }

  std::string_view text_;
  std::string_view source_;
  Blanks blanks_;
  std::string mistakes_;
};

// Needed ahead, as WriteField and WriteValue call each other.
void WriteValue(pugi::xml_node into, Value value);

void WriteField(pugi::xml_node into, const Field& field, Value value) {
  std::string name(field.name);
  if (value.type->kind == Type::Optional) {
    // An empty Optional leaves no trace, neither attribute nor element.
    if (!value.type->size(value.at)) return;
    value = {value.type->element(), value.type->at(value.at, 0)};
  }
  // A field marked as an attribute whose kind has no text form falls through and becomes an
  // element.
  if (field.shape == Field::Shape::Attribute && value.type->IsText()) {
    into.append_attribute(name.c_str()) = value.type->Print(value.at).c_str();
  } else if (field.shape == Field::Shape::Repeated) {
    // Items stand directly in the record, each under the field's name, without an element around
    // them; an empty list writes nothing.
    for (size_t i = 0; i < value.type->size(value.at); ++i) {
      WriteValue(into.append_child(name.c_str()), {value.type->element(), value.type->at(value.at, i)});
    }
  } else {
    WriteValue(into.append_child(name.c_str()), value);
  }
}

// Fills an element that the caller has already appended and named.
void WriteValue(pugi::xml_node into, Value value) {
  const Type& type = *value.type;
  if (type.IsText()) {
    into.text() = type.Print(value.at).c_str();
  } else if (type.kind == Type::Record) {
    for (const Field& field : type.fields) WriteField(into, field, {field.type(), field.In(value.at)});
  } else if (type.kind == Type::List) {
    for (size_t i = 0; i < type.size(value.at); ++i) {
      // Named like the item's type, which is what ReadList asks of records.
      WriteValue(into.append_child(type.element()->name.c_str()), {type.element(), type.at(value.at, i)});
    }
  } else if (type.kind == Type::Dictionary) {
    type.visit(value.at, [&](const void* key, void* held) {
      pugi::xml_node item = into.append_child("item");
      item.append_attribute("key") = type.key()->Print(key).c_str();
      WriteValue(item.append_child("value"), {type.element(), held});
    });
  } else if (type.kind == Type::Optional && type.size(value.at)) {
    // For an Optional that isn't a field, such as an item of a list; WriteField has already opened
    // those of fields. An empty one leaves its element bare.
    WriteValue(into, {type.element(), type.at(value.at, 0)});
  }
}

}  // namespace

void ReadXml(std::string_view text, std::string_view source, Value record, Blanks blanks) {
  XmlReader(text, source, blanks).Read(record);
}

std::string WriteXml(Value record) {
  pugi::xml_document document;
  // The outermost element gets the type's name, which ReadXml demands.
  WriteValue(document.append_child(record.type->name.c_str()), record);
  std::ostringstream out;
  document.save(out, "  ");
  return out.str();
}

}  // namespace tumbro
