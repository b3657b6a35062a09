// Ease: how far along something is, by curve. The fraction isn't clamped, and the Back curves overshoot.
#pragma once
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

namespace Engine {
struct Ease {
  enum class Type {
    Linear,
    QuadraticIn,
    QuadraticOut,
    QuadraticInOut,
    BackIn,
    BackOut,
    BackInOut,
    CircularIn,
    CircularOut,
    CircularInOut
  };
  BOOST_DESCRIBE_NESTED_ENUM(Type, Linear, QuadraticIn, QuadraticOut, QuadraticInOut, BackIn, BackOut,
                             BackInOut, CircularIn, CircularOut, CircularInOut)

  static double Get(double fraction, Type type);
};
}  // namespace Engine
