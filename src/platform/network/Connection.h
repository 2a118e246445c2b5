// Whether this device is in any network at all.
#pragma once
namespace tumbro {

class Connection {
 public:
  virtual ~Connection() = default;
  virtual bool Online() const;
  virtual bool OnlyMobile() const;  // the only way out is a phone's, which may cost money
};

}  // namespace tumbro
