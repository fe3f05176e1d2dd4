#include "host/core/Host.h"

namespace host {

std::string WebAddress(Host&) { return "http://127.0.0.1:0"; }
void AddWeb(Host&) {}

}  // namespace host
