#include "engine/render/Light.h"

#include <nlohmann/json.hpp>

#include "engine/render/ModelJson.h"

void Light::Read(const nlohmann::json& data, float scale) {
  if (data.contains("sunDirection")) toSun = (ReadVector(data["sunDirection"]) * -1).Normalized();
  for (auto [name, part] : {std::pair{"sun", &sun}, {"sky", &sky}, {"ground", &ground}, {"rim", &rim}})
    if (data.contains(name)) *part = ReadVector(data[name]);
  foot = data.value("foot", foot);
  if (data.contains("footHeight")) footHeight = data["footHeight"].get<float>() * scale;
  if (data.contains("softness")) softness = data["softness"].get<float>() * scale;
}
