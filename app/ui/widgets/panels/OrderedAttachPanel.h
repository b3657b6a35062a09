// OrderedAttachPanel: named places for widgets, which stand there in the order of their priority.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct OrderedAttachPointData {
  std::string Key;
  Ref<Rectangle> Attach;
  bool Stretch = false;      // widgets fill it
  bool InvertOrder = false;  // the highest priority first
};

class OrderedAttachPanelWidget : public Component {
 public:
  std::string Key;
  int Priority = 0;
};

class OrderedAttachPanel : public Component {
 public:
  void Attach(const std::vector<Ref<OrderedAttachPanelWidget>>& widgets);
  // Forgets the widgets, but leaves them where they are.
  void Clear() { attachLookup.clear(); }

 private:
  const OrderedAttachPointData* FindPoint(const std::string& key) const;
  void Insert(const Ref<OrderedAttachPanelWidget>& widget, const OrderedAttachPointData& point);

  std::vector<OrderedAttachPointData> attachPoints;
  std::map<std::string, std::vector<Ref<OrderedAttachPanelWidget>>> attachLookup;
};
}  // namespace Corvid
