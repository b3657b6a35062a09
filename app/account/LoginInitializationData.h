// LoginInitializationData: the record with which the login screen is opened.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class ViewState { Signin, SignupSelection, Signup };

struct LoginInitializationData {
  Corvid::ViewState ViewState = Corvid::ViewState::Signin;
};
}  // namespace Corvid
