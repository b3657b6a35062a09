// Service: the base of the server clients. There is one of each, made when it is first asked for.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Singleton.h"

namespace Corvid {
template <class T>
class Service : public Singleton<T> {};
}  // namespace Corvid
