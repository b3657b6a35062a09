// Cover: everything printed that isn't a card: packs, trophies, badges and the pictures of news, sets and
// collectors.
#pragma once
#include <span>
#include <string>

#include "sandbox/Assets.h"
#include "sandbox/assets/Pen.h"

namespace Sandbox {

inline constexpr double PACK_WIDTH = 640, PACK_HEIGHT = 960, TROPHY_SIZE = 512, BADGE_SIZE = 100;
inline constexpr double PACK_RADIUS = 12;

// The name draws the lots, as a card's id does.
void DrawPack(Pen& pen, const std::string& name, const CoverData& cover, bool large);
// Draws the coins or gems of a product, in the room of a pack.
void DrawHeap(Pen& pen, const CoverData& cover);
void DrawTrophy(Pen& pen, const std::string& name);
void DrawBadge(Pen& pen, const CoverData& cover, bool onLight);

// Draws a motif that fills a frame 1 wide and `height` high.
void DrawPicture(Pen& pen, const std::string& name, const CoverData& cover, double height);

// Draws a picture in darker shades, to have text on it, with up to two cards on its right. They lie beside
// the text and fade towards it, or lower, where a header leaves them room.
enum class BannerStyle { BesideText, Header };
void DrawBanner(Pen& pen, const std::string& name, const CoverData& cover, std::span<const FaceData> cards,
                double height, BannerStyle style);

}  // namespace Sandbox
