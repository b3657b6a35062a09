// Steps that take no time: they show objects, set a text, or call back.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
// Shows or hides its objects. Until the step runs, they are the other way round.
class SequenceActionObjectVisibility : public SequenceAction {
 public:
  void OnCreated() override { ShowObjects(!show); }

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { ShowObjects(show); }

 private:
  void ShowObjects(bool on);

  bool show = true;
  std::vector<Ref<SceneObject>> objects;
};

class SequenceActionTextSetter : public SequenceAction {
 public:
  // Init sets what is shown until the step runs, SetTarget what is shown afterwards.
  void Init(std::string text);
  void SetTarget(std::string text) { targetText = std::move(text); }
  void SetTextToTarget();

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { SetTextToTarget(); }

 private:
  Ref<Text> textField;
  std::string targetText;
};

// Raises Callback when its turn comes. A cancelled sequence doesn't call back.
class SequenceActionTrigger : public SequenceAction {
 public:
  Engine::Event<> Callback;

 protected:
  Task<bool> ExecuteInternal() override;
};
}  // namespace Corvid
