// Pen: draws shapes and letters in fills on a picture of its own, in units that have nothing to do with its
// pixels.
#pragma once
#include <cairo.h>
#include <initializer_list>
#include <memory>
#include <numbers>
#include <span>
#include <string>
#include <vector>

#include "sandbox/assets/Tint.h"

namespace Sandbox {

inline constexpr double TURN = 2 * std::numbers::pi;
inline constexpr Tint WHITE{1, 1, 1}, BLACK{0, 0, 0};

struct Point {
  double X, Y;
};

// A colour or a gradient. A gradient moves and turns with the frame in which it is painted.
class Fill {
 public:
  struct Stop {
    double At;
    Tint Color;
    double Opacity = 1;
  };
  Fill(const Tint& color, double opacity = 1);
  Fill(Point from, Point to, std::span<const Stop> stops);
  cairo_pattern_t* Pattern() const { return pattern.get(); }

 private:
  std::shared_ptr<cairo_pattern_t> pattern;
};

struct Letters {
  double Size;
  int Weight;
  double Tracking = 0;
};

class Pen {
 public:
  Pen(int width, int height, double unitsWide);
  ~Pen();
  Pen(const Pen&) = delete;
  Pen& operator=(const Pen&) = delete;

  // Shapes are laid down first, then filled together. Where two overlap they leave a hole.
  Pen& Disc(Point centre, double radius);
  Pen& Box(double left, double top, double width, double height, double radius = 0);
  Pen& Polygon(std::initializer_list<Point> points);
  Pen& Sector(Point centre, double radius, double from,
              double to);  // angles in turns, clockwise from the right
  Pen& Arc(Point centre, double radius, double from, double to);
  void Paint(const Fill& fill);
  void PaintSeamless(const Fill& fill);  // with a hair of outline, so that neighbours meet without a gap
  void Line(const Fill& fill, double width);
  void Clip();
  void CutOut();  // clears everything outside

  void Write(const std::string& text, Point baseline, const Letters& letters, const Fill& fill);
  // Takes smaller letters when the text would get wider than `most`.
  void WriteFitting(const std::string& text, Point baseline, Letters letters, double most, const Fill& fill);
  void WriteCentred(const std::string& text, Point baseline, const Letters& letters, const Fill& fill);
  static double Width(const std::string& text, const Letters& letters);

  // Everything drawn while a frame lives is moved, turned or clipped together.
  class Frame {
   public:
    explicit Frame(Pen& pen) : context(pen.context) { cairo_save(context); }
    ~Frame() { cairo_restore(context); }
    Frame(const Frame&) = delete;
    Frame& operator=(const Frame&) = delete;

   private:
    cairo_t* context;
  };
  void Move(Point by);
  void Scale(double factor);
  void Turn(double radians);

  std::string Png() const;
  std::string Jpeg() const;

 private:
  cairo_surface_t* surface;
  cairo_t* context;
};

}  // namespace Sandbox
