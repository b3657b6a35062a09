// What an edition has of its own on the device: its stored values, and its colour.
#pragma once

namespace Corvid {
// On a phone each bundle is an app with a storage of its own. Here they may share a data folder, and one must
// not take the other's session for its own, nor overwrite it.
void KeepBundlesValuesApart();
// That of the edition that runs now: the setting "SummitAccent", or else the theme's.
void ApplyEditionsAccent();
}  // namespace Corvid
