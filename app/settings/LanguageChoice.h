// Lets the user pick the app's language, which holds at once.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
void ChooseLanguage();
}
