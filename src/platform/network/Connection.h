// Whether this device is in any network at all.
#pragma once
namespace tumbro {

class Connection {
 public:
  virtual ~Connection() = default;
  virtual bool Online() const;
};

}  // namespace tumbro
