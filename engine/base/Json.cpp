#include "engine/base/Json.h"
