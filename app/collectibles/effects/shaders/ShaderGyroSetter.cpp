/*
 * Writes a tilt vector into the targets on each update, taken from the latest gyroscope sample or,
 * where the sample says there is no support, from two sine waves. Apply writes nothing and only
 * checks that Gyro updates were asked for; the values come with SetterUpdate.
 */
#include "app/collectibles/effects/shaders/ShaderGyroSetter.h"

#include <numbers>

#include "app/collectibles/effects/CollectibleVfx.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(ShaderGyroSetter, FIELD(Speed), FIELD(AngleRange), FIELD(OscillateSpeed), FIELD(TimeGlobalScale))

Task<TaskResult> ShaderGyroSetter::Apply(SetterData setterData, VfxGroupData) {
  if (setterData->HasUpdate(SetterUpdateTypes::Gyro)) co_return TaskResult();
  co_return TaskResult{false, "Failed to apply gyro: No Gyro Setter Update Type found."};
}

bool ShaderGyroSetter::SetterUpdate(const ShaderSetterData& setterData, const CollectibleVfxData&) {
  // Without a sample even the swinging waits, since the sample is what tells whether the device is
  // supported.
  if (!setterData.gyroData) return false;
  const Vector3 offset = GetOffset(*setterData.gyroData);
  const auto targets = setterData.GetTargets();
  for (const std::shared_ptr<ValueBlock>& target : targets)
    target->SetVector(CollectibleVfx::ShaderGyroProperty,
                      {float(offset.X), float(offset.Y), float(offset.Z), 0});
  return !targets.empty();
}

Vector3 ShaderGyroSetter::GetOffset(const GyroscopeData& sample) const {
  // Degrees become radians and Z is mirrored: at Speed 1, angles of (90, 0, 45) give about (1.571,
  // 0, -0.785).
  if (sample.isSupported)
    return sample.calculatedAttitude.Euler() * Vector3{1, 1, -1} * (Speed * std::numbers::pi / 180);
  // With the defaults the phases grow by 20 * 0.025 = 0.5 and 10 * 0.025 = 0.25 per unit of
  // RealTime, so X swings twice as fast as Z, each within 0.1 either way.
  const Vector2 phase = OscillateSpeed * (RealTime() * TimeGlobalScale);
  return {AngleRange.X * std::sin(phase.X), 0, AngleRange.Y * std::sin(phase.Y)};
}
}  // namespace Corvid
