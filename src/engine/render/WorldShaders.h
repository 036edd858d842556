// The shaders of the WorldRenderer.
#pragma once

inline constexpr const char* kPlaceVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 4) in vec4 rowX;
layout(location = 5) in vec4 rowY;
layout(location = 6) in vec4 rowZ;
layout(location = 8) in vec4 look;  // grey, glow, opacity, soft edges

vec3 Place(vec3 point) {
  vec4 p = vec4(point, 1.0);
  return vec3(dot(rowX, p), dot(rowY, p), dot(rowZ, p));
}
)";

inline constexpr const char* kShadowVertex = R"(
uniform vec4 shadowRows[3];

void main() {
  vec4 p = vec4(Place(position), 1.0);
  vec3 inMap = vec3(dot(shadowRows[0], p), dot(shadowRows[1], p), dot(shadowRows[2], p));
  gl_Position = vec4(inMap * 2.0 - 1.0, 1.0);
}
)";

inline constexpr const char* kShadowFragment = "void main() {}";

inline constexpr const char* kWorldVertex = R"(
layout(location = 1) in vec3 normal;
layout(location = 2) in int slot;
layout(location = 3) in vec4 colour;
layout(location = 7) in uvec4 slotColours;

uniform mat4 camera;
uniform vec3 eye;         // where the camera is
uniform vec3 towardsEye;  // not 0 if all rays are parallel
uniform vec4 shadowRows[3];
uniform float shadowOffset;
uniform vec3 toSun, shadowRight, shadowUp;
uniform float texelDepth;  // of a slope of 1 across a texel

out vec3 worldNormal;
out vec3 toEye;
out vec4 inShadowMap;  // and the height
out vec2 shadowSlope;
flat out vec3 paint;
flat out vec3 glowOpacitySoft;

void main() {
  vec3 worldPosition = Place(position);
  toEye = towardsEye == vec3(0.0) ? normalize(eye - worldPosition) : towardsEye;
  vec3 x = vec3(rowX.x, rowY.x, rowZ.x), y = vec3(rowX.y, rowY.y, rowZ.y), z = vec3(rowX.z, rowY.z, rowZ.z);
  worldNormal = normalize(cross(y, z) * normal.x + cross(z, x) * normal.y + cross(x, y) * normal.z);
  gl_Position = camera * vec4(worldPosition, 1.0);

  vec4 p = vec4(worldPosition + worldNormal * shadowOffset, 1.0);
  inShadowMap = vec4(dot(shadowRows[0], p), dot(shadowRows[1], p), dot(shadowRows[2], p), worldPosition.y);
  vec2 slope = vec2(dot(worldNormal, shadowRight), dot(worldNormal, shadowUp));
  shadowSlope = slope / max(dot(worldNormal, toSun), 0.15) * texelDepth;

  paint = colour.rgb;
  if (slot > 0) {
    uint own = slotColours[slot - 1];
    paint *= vec3(own & 255u, own >> 8 & 255u, own >> 16 & 255u) / 128.0;
  }
  paint = mix(paint, vec3(dot(paint, vec3(0.3, 0.59, 0.11))), look.x);
  glowOpacitySoft = vec3(max(colour.a, look.y), look.zw);
}
)";

inline constexpr const char* kWorldFragment = R"(
in vec3 worldNormal;
in vec3 toEye;
in vec4 inShadowMap;
in vec2 shadowSlope;
flat in vec3 paint;
flat in vec3 glowOpacitySoft;

uniform vec3 toSun, sun, sky, ground, rim;
uniform vec3 foot;        // darkest, height, floor
uniform float mapSize;  // in texels
uniform sampler2DShadow shadowMap;

out vec4 pixel;

#ifdef SHADOWS
// The mean of 3 x 3 texels, weighted 1 2 1 each way, in four looks: a look between two texels takes both. The
// weights glide from one texel to the next with the place, so that the edge has no steps.
float Lit() {
  vec2 place = inShadowMap.xy * mapSize, texel = floor(place + 0.5), s = place + 0.5 - texel;
  vec2 weights[2] = vec2[2](3.0 - 2.0 * s, 1.0 + 2.0 * s);
  vec2 steps[2] = vec2[2]((2.0 - s) / weights[0] - 1.0, s / weights[1] + 1.0);
  // The surface goes on under the neighbouring texels: follow its slope, so that it doesn't shade itself.
  float lit = 0.0;
  for (int i = 0; i < 2; ++i)
    for (int j = 0; j < 2; ++j) {
      vec2 look = texel - 0.5 + vec2(steps[i].x, steps[j].y);
      float depth = inShadowMap.z + dot(shadowSlope, look - place);
      lit += weights[i].x * weights[j].y * texture(shadowMap, vec3(look / mapSize, depth));
    }
  return lit / 16.0;
}
#else
float Lit() { return 1.0; }
#endif

void main() {
  vec3 n = normalize(worldNormal);
  float up = max(n.y, 0.0);
  float shade = mix(1.0, foot.x, (1.0 - up) * (1.0 - smoothstep(0.0, foot.y, inShadowMap.w - foot.z)));
  float sunny = max(dot(n, toSun), 0.0);
  sunny *= sunny;  // softer on slanted sides
  if (sunny > 0.0) sunny *= Lit();
  vec3 light = mix(ground, sky, n.y * 0.5 + 0.5) * shade + sun * sunny;
  float facing = clamp(dot(n, toEye), 0.0, 1.0);
  float edge = 1.0 - facing;
  vec3 seen = paint * light + rim * (edge * edge * edge * (0.4 + 0.6 * up));
  seen = mix(seen, paint, glowOpacitySoft.x);
  pixel = vec4(seen, 1.0) * glowOpacitySoft.y * mix(1.0, facing * facing, glowOpacitySoft.z);
}
)";
