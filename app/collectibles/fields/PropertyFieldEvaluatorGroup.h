// PropertyFieldEvaluatorGroup: fills a view from a model. Each of its evaluators hands the value of one key
// to one binder; the group answers when all of them have loaded.
//
// For a new kind of model, list one evaluator and one group (see CollectibleModelEvaluatorGroup).
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/IPropertyFieldModel.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {

// What all evaluators do, whatever their keys are.
struct Evaluator {
  Ref<Corvid::PropertyField> PropertyField;

  void Cleanup() const { PropertyField.Try(&Corvid::PropertyField::Cleanup); }

 protected:
  // A binder that is switched off is passed over.
  bool IsWanted() const { return PropertyField && PropertyField->IsEnabled(); }
  Task<TaskResult> Skip(const std::type_info& evaluator) const;
};

template <class KT>
struct PropertyFieldEvaluator : Evaluator {
  KT Key{};

  // Describes a value in messages.
  // An evaluator for a certain kind of model may hide this with a function that says more.
  static std::string GeMeta(KT /*key*/, const IPropertyFieldModel<KT>& /*model*/) { return {}; }

  template <class ET>
  Task<TaskResult> Evaluate(const std::shared_ptr<IPropertyFieldModel<KT>>& model) const {
    if (!IsWanted() || !model) return Skip(typeid(ET));
    PropertyField->SetMeta([key = Key, model] { return ET::GeMeta(key, *model); });
    return PropertyField->SetValue(model->GetProperyFieldValue(Key));
  }
};

// What all groups do, whatever their keys are. Whoever only passes a model on needs no more.
class EvaluatorGroup : public Component {
 public:
  // Fills the view. A model with other keys counts as none. The result joins the messages of what has failed.
  Task<TaskResult> Evaluate(std::shared_ptr<BoxedModel> model);
  // Answers when all has loaded that the last Evaluate began.
  virtual Task<TaskResult> AwaitLoading();
  bool IsFinishedLoading() const { return finishedLoading; }
  // Gives back what the binders hold. Whatever still loads answers "Cancelled".
  void Cleanup();

 protected:
  virtual void BeginEvaluators(const std::shared_ptr<BoxedModel>& model,
                               std::vector<Task<TaskResult>>& loads) const = 0;
  virtual void CleanEvaluators() const = 0;

 private:
  std::vector<Ref<PropertyField>> modelPropertyFields;  // binders that take the whole model
  std::stop_source cancellationTokenSource;
  std::vector<Task<TaskResult>> loadingTasks;
  bool finishedLoading = false;
};

template <class ET, class KT>
class PropertyFieldEvaluatorGroup : public EvaluatorGroup {
 protected:
  std::vector<ET> evaluators;

 private:
  void BeginEvaluators(const std::shared_ptr<BoxedModel>& model,
                       std::vector<Task<TaskResult>>& loads) const final {
    const auto keyed = std::dynamic_pointer_cast<IPropertyFieldModel<KT>>(model);
    for (const ET& evaluator : evaluators) loads.push_back(evaluator.template Evaluate<ET>(keyed));
  }
  void CleanEvaluators() const final {
    for (const ET& evaluator : evaluators) evaluator.Cleanup();
  }
};
}  // namespace Corvid
