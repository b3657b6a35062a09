// FieldTable: the fields and methods of one class by name. From it they are read and written as JSON, cloned,
// and called by content. A class makes its own with a list (FieldList.h).
#pragma once
#include <boost/json.hpp>
#include <initializer_list>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/records/Reading.h"
#include "engine/base/records/Record.h"

namespace Engine {

// Tells which copy stands for which original, while a tree is cloned.
using Copies = std::unordered_map<const Object*, Object*>;

// What can be done with the values of one type.
struct ValueKind {
  const std::type_info* type;
  void (*read)(void* value, const Json& json, Reading& reading);
  void (*write)(const void* value, Json& json);
  void (*copy)(void* to, const void* from);
  void (*relink)(void* value, const Copies& copies);  // leads references into the copied tree
  // Take a property's plain value out of its owner, and put it in. Null for a field, which is copied.
  void (*get)(void* value, const void* owner) = nullptr;
  void (*set)(void* owner, const void* value) = nullptr;
};

enum FieldMark : unsigned char {
  OMIT_UNSET = 1,    // otherwise an unset optional is written as null
  UNSELECTABLE = 2,  // not among the fields that a request selects
  AS_NAME = 4,       // an enumeration travels by its name, not its number
};

struct Field {
  std::string_view name;
  const ValueKind* kind;
  std::ptrdiff_t offset;  // of the value in its owner; for a property, of the class that has it
  unsigned char marks = 0;

  void* In(void* owner) const { return static_cast<char*>(owner) + offset; }
  const void* In(const void* owner) const { return static_cast<const char*>(owner) + offset; }
};

// A method that content may name as a listener.
struct NamedMethod {
  std::string_view name;
  void (*call)(Object& object, const Argument& argument);
};

class FieldTable {
 public:
  // What a list names: a field, a method or a base, whose table it takes over. Items are plain data, since
  // there are thousands of them.
  struct Item {
    const char* name = nullptr;
    const ValueKind* kind = nullptr;
    void (*call)(Object& object, const Argument& argument) = nullptr;
    const FieldTable& (*base)() = nullptr;
    std::ptrdiff_t offset = 0;
    unsigned char marks = 0;
  };

  FieldTable(const std::type_info& type, std::initializer_list<Item> items);

  const std::type_info& Type() const { return *type; }
  const std::vector<Field>& Fields() const { return fields; }  // own, then each base's
  const Field* Find(std::string_view name) const;
  const NamedMethod* FindMethod(std::string_view name) const;

  void Read(void* owner, const boost::json::object& json, Reading& reading) const;
  void Write(const void* owner, Json& json) const;
  void Copy(void* to, const void* from, const Copies& copies) const;
  void Relink(void* owner, const Copies& copies) const;

  // The table is made at its first use, since by then every base has told where its own table is.
  static void Register(std::type_index type, const FieldTable& (*table)());

 private:
  const std::type_info* type;
  std::vector<Field> fields;
  std::vector<NamedMethod> methods;
  std::unordered_map<std::string_view, size_t> byName;
};
}  // namespace Engine
