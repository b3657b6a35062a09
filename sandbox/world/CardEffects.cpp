/*
 * Builds the JSON for the visual effects of cards: the list of effect definitions, and for a
 * single card the channels that refer to those definitions by id. Both are read from constant
 * tables, and nothing is kept between calls. A card's set decides whether it has effects, its
 * parallel which ones. An id in the table of worn effects has to occur among the definitions, or
 * the card would point to nothing.
 */
#include "sandbox/world/CardEffects.h"

#include <boost/json.hpp>

#include "sandbox/world/Editions.h"

namespace Sandbox::World {
namespace {
// A null Color or Sampler leaves its key out of the definition.
struct EffectDefinition {
  const char *Id, *Template, *Color, *Sampler;
  double Intensity;
};
constexpr EffectDefinition EFFECT_DEFINITIONS[] = {
    {"vfx-1", "masked_glow", "#5E9EFF:0.2", nullptr, 0.7},
    {"vfx-2", "foil", nullptr, "Copper", 0.9},
    {"vfx-3", "comet", nullptr, nullptr, 1},
    {"vfx-4", "sparkles", "#EBD2FF", nullptr, 1},
    {"vfx-5", "aura", "#FF6F5B", nullptr, 1},
    {"vfx-6", "sheen", "#FFEFC2", nullptr, 0.8},
    {"vfx-7", "sparkles", "#FFE08A", nullptr, 1},
    {"vfx-8", "aura", "#9FF0E4", nullptr, 0.8},
};

// The effect that a parallel's cards wear, in the sets that have effects.
struct WornEffect {
  int Parallel, Channel;
  const char* Id;
  bool IsMasked = false;  // it shines in the lightest fill of the card's motif
};
// Rows with the same parallel and channel add up, in the order of the table: parallel 6 has
// "vfx-6" and "vfx-7" on its front. Parallel 0 has no row, and so no effects in any set.
constexpr WornEffect WORN_EFFECTS[] = {{1, 0, "vfx-2", true}, {2, 0, "vfx-3"}, {3, 0, "vfx-1", true},
                                       {4, 0, "vfx-4"},       {5, 0, "vfx-5"}, {6, 0, "vfx-6"},
                                       {6, 0, "vfx-7"},       {6, 1, "vfx-7"}, {7, 0, "vfx-8"},
                                       {7, 1, "vfx-8"},       {7, 1, "vfx-6"}};

// Every tenth set has effects, and so has one parallel of the first.
bool WearsEffects(const Card& card) {
  // Sets count from 0, so these are 1, 11, 21 and so on. The 3 has to agree with GLOWING in
  // Checklists.cpp, which gives the same cards a reveal.
  return card.Set % 10 == 1 || (card.Set == 0 && card.Parallel == 3);
}
}  // namespace

boost::json::array EffectDefinitions() {
  boost::json::array definitions;
  for (const EffectDefinition& effect : EFFECT_DEFINITIONS) {
    boost::json::object definition{
        {"id", effect.Id}, {"template", effect.Template}, {"intensity", effect.Intensity}};
    if (effect.Color) definition["vfx_color"] = boost::json::object{{"primary", effect.Color}};
    if (effect.Sampler) definition["image_sampler"] = boost::json::object{{"primary", effect.Sampler}};
    definitions.push_back(std::move(definition));
  }
  return definitions;
}

boost::json::array EffectChannelsOf(const Card& card) {
  boost::json::array channels;
  if (!WearsEffects(card)) return channels;
  for (const int channel : {0, 1}) {
    boost::json::array entries;
    for (const WornEffect& worn : WORN_EFFECTS) {
      if (worn.Parallel != card.Parallel || worn.Channel != channel) continue;
      boost::json::object entry{{"id", worn.Id}};
      if (worn.IsMasked) entry["mask"] = boost::json::object{{"primary", card.Image}};
      entries.push_back(std::move(entry));
    }
    // A side without effects is left out, rather than listed with an empty "vfx_data".
    if (!entries.empty())
      channels.push_back(boost::json::object{{"channel", channel}, {"vfx_data", entries}});
  }
  return channels;
}
}  // namespace Sandbox::World
