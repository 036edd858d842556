#pragma once

namespace SkinHelper {

// What the claimed uniforms add to the level's revenue, in percent. Events know no uniforms.
int GetSkinsBonus();

}  // namespace SkinHelper
