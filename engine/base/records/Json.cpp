#include "engine/base/records/Json.h"
