// Steps that take no time: they show objects, set a text, or call back.
#pragma once
#include "app/Corvid.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
// Until it runs, its objects are the other way round.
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
  // What is shown until it runs, and what afterwards.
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

// A cancelled sequence doesn't call back.
class SequenceActionTrigger : public SequenceAction {
 public:
  Engine::Event<> Callback;

 protected:
  Task<bool> ExecuteInternal() override;
};
}  // namespace Corvid
