// LoginInitializationData: the record with which the login screen is opened.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class LoginViewState { Signin, SignupSelection, Signup };

struct LoginInitializationData {
  LoginViewState ViewState = LoginViewState::Signin;
};
}  // namespace Corvid
