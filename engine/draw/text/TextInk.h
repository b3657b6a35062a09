// TextInk: some lines of a text as artwork. What takes the widget's tint and what has colours of its own, as
// emoji do, are painted apart.
#pragma once
#include <span>
#include <vector>

#include "engine/draw/pictures/Artwork.h"
#include "engine/draw/text/TextBlock.h"

namespace Engine {
struct PixelArea;

class TextInk : public Artwork {
 public:
  enum class Part { Tinted, Colored };

  // The block must outlive its ink.
  TextInk(const TextBlock& block, std::size_t firstLine, std::size_t lineCount, Part part)
      : block(block), firstLine(firstLine), lineCount(lineCount), part(part) {}

  Part GetPart() const { return part; }
  const std::vector<Piece>& At(double pixelsPerUnit) override;
  Box GetExtent() const override;
  void Forget() { painted.clear(); }

 private:
  struct Painted {
    double Scale = 0;
    std::vector<Piece> Pieces;
  };
  struct Stroke;
  std::vector<Stroke> Strokes(double scale) const;
  // Whether this ink paints the run. All others belong to the other part.
  bool Takes(const TextBlock::Run& run) const;
  PixelArea Extent(const std::vector<Stroke>& strokes, double scale) const;
  std::vector<Piece> Paint(double scale) const;
  PatchRef PaintTile(const std::vector<Stroke>& strokes, const PixelArea& tile, double scale) const;

  const TextBlock& block;
  std::size_t firstLine, lineCount;
  Part part;
  std::vector<Painted> painted;
};
}  // namespace Engine
