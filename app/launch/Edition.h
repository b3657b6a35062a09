// What an edition has of its own on the device: its stored values, and its colour.
#pragma once

namespace Corvid {
// On a phone each bundle is an app with a storage of its own. Here bundles may share a data folder, and one
// must not take the other's session for its own, nor overwrite it.
void KeepBundlesValuesApart();
// Applies the accent colour of the edition that runs now: the setting "SummitAccent", or else the theme's.
void ApplyEditionsAccent();
}  // namespace Corvid
