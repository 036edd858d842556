#include "engine/render/WorldRenderer.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/render/MeshCard.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/WorldShaders.h"

namespace {

constexpr int kShadowMapSize = 576;
constexpr float kTexelsInSoftEdge = 2;  // in half of it
// A mesh's places in the frame's list come in such steps, so that most meshes keep theirs.
constexpr int kRoom = 8;

std::array<float, 12> Rows(const Transform& t) {
  return {t.x.x, t.y.x, t.z.x, t.origin.x, t.x.y, t.y.y, t.z.y, t.origin.y, t.x.z, t.y.z, t.z.z, t.origin.z};
}

uint8_t Byte(float value) { return uint8_t(std::lround(std::clamp(value, 0.f, 1.f) * 255)); }

// Makes everything there lie behind something, which costs the graphics card next to nothing.
void LeaveOut(const Rectangle& box, float screenHeight) {
  auto left = GLint(std::ceil(box.x)), right = GLint(box.Right());
  auto low = GLint(std::ceil(screenHeight - box.Bottom())), high = GLint(screenHeight - box.y);
  if (right <= left || high <= low) return;
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, low, right - left, high - low);
  glClearDepthf(0);
  glClear(GL_DEPTH_BUFFER_BIT);
  glClearDepthf(1);
  glDisable(GL_SCISSOR_TEST);
}

void SetVector(GLint uniform, Vector3 v) { glUniform3f(uniform, v.x, v.y, v.z); }

}  // namespace

static unsigned cardsMade = 0;

Mesh::Card::Card(const Mesh& mesh) : number(++cardsMade) {
  glGenVertexArrays(1, &array);
  glBindVertexArray(array);
  glGenBuffers(1, &vertexBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(mesh.vertices.size() * sizeof(MeshVertex)), mesh.vertices.data(),
               GL_STATIC_DRAW);
  glGenBuffers(1, &indexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mesh.indices.size() * sizeof(uint32_t)),
               mesh.indices.data(), GL_STATIC_DRAW);

  constexpr GLsizei size = sizeof(MeshVertex);
  auto offset = [](size_t bytes) { return reinterpret_cast<const void*>(bytes); };
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, offset(offsetof(MeshVertex, position)));
  glVertexAttribPointer(1, 3, GL_SHORT, GL_TRUE, size, offset(offsetof(MeshVertex, normal)));
  glVertexAttribIPointer(2, 1, GL_SHORT, size, offset(offsetof(MeshVertex, slot)));
  glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, offset(offsetof(MeshVertex, colour)));
  for (GLuint i = 0; i < 9; ++i) {
    glEnableVertexAttribArray(i);
    if (i > 3) glVertexAttribDivisor(i, 1);
  }
}

Mesh::Card::~Card() {
  glDeleteVertexArrays(1, &array);
  glDeleteBuffers(1, &vertexBuffer);
  glDeleteBuffers(1, &indexBuffer);
}

// The part of the world whose shadows the camera may see, as the sun sees it.
struct WorldRenderer::ShadowView {
  Vector3 right, up, toSun;
  Vector2 corner;               // along right and up
  Vector2 extent;               // of what the camera sees
  float texel, nearest, depth;  // from the sun

  std::array<float, 12> Rows() const {
    float k = 1 / (texel * kShadowMapSize), d = -1 / depth;
    return {right.x * k, right.y * k, right.z * k, -corner.x * k,  // 0 to 1 across the map
            up.x * k,    up.y * k,    up.z * k,    -corner.y * k,  //
            toSun.x * d, toSun.y * d, toSun.z * d, -nearest * d};
  }
  bool Sees(Vector3 centre, float radius) const {
    float x = Dot(right, centre) - corner.x, y = Dot(up, centre) - corner.y;
    return x > -radius && y > -radius && x < extent.x + radius && y < extent.y + radius;
  }
};

namespace {

struct ShadowMap {
  GLuint texture = 0, target = 0;

  ShadowMap() {
    texture = MakeTexture(GL_DEPTH_COMPONENT16, kShadowMapSize, kShadowMapSize);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) Log::Error("No shadow map");
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
  }
  ShadowMap(const ShadowMap&) = delete;
  ~ShadowMap() {
    glDeleteFramebuffers(1, &target);
    glDeleteTextures(1, &texture);
  }
};

}  // namespace

struct WorldRenderer::Programs {
  ShaderProgram shadow{"shadow", std::string(kPlaceVertex) + kShadowVertex, kShadowFragment};
  ShaderProgram world{"world", std::string(kPlaceVertex) + kWorldVertex, kWorldFragment};
  ShaderProgram shadedWorld{"shaded world", std::string(kPlaceVertex) + kWorldVertex,
                            std::string("#define SHADOWS\n") + kWorldFragment};
  GLuint instanceBuffer = 0;
  ShadowMap shadows, stillShadows;
  // What the still shadows show: the view, and the meshes by their numbers.
  std::array<float, 12> stillRows{};
  std::vector<unsigned> stillMeshes;

  Programs() { glGenBuffers(1, &instanceBuffer); }
  ~Programs() { glDeleteBuffers(1, &instanceBuffer); }
};

WorldRenderer::WorldRenderer() : programs(std::make_unique<Programs>()) {}
WorldRenderer::~WorldRenderer() = default;

void WorldRenderer::Begin() {
  things.clear();
  parts.clear();
  partMeshes.clear();
}

void WorldRenderer::Draw(const ModelInstance& thing) {
  const Model* model = thing.GetModel().get();
  if (!model || thing.opacity <= 0) return;
  size_t first = parts.size();
  std::array<uint8_t, 4> look{Byte(thing.grey), Byte(thing.glow), Byte(thing.opacity),
                              Byte(thing.hasSoftEdges)};
  DrawnKind kind = thing.opacity < 1 || thing.hasSoftEdges ? DrawnKind::Clear
                   : thing.isStill                         ? DrawnKind::Still
                   : thing.castsShadow                     ? DrawnKind::Casting
                                                           : DrawnKind::Unshaded;
  places.resize(model->parts.size());
  for (size_t i = 0; i < places.size(); ++i) {
    const ModelPart& part = model->parts[i];
    const PartPlace& local = thing.parts[i];
    const Transform& parent = part.parent < 0 ? thing.place : places[size_t(part.parent)];
    places[i] = parent * part.frame * Transform::Of(local.at, local.turn, local.scale);
    if (!part.mesh) continue;
    DrawnPart& drawn = parts.emplace_back();
    drawn.place = Rows(places[i]);
    for (size_t slot = 0; slot < Mesh::kSlots; ++slot)
      drawn.colours[slot] = thing.PackedColour(part.slots[slot]);
    drawn.look = look;
    partMeshes.push_back(part.mesh.get());
  }
  Bounds bounds = thing.WorldBounds();
  things.push_back({bounds.Centre(), bounds.Size().Length() / 2, first, parts.size(), kind});
}

WorldRenderer::ShadowView WorldRenderer::FindShadowView(const WorldView& view) const {
  // Between these heights shadows fall.
  float low = view.light.floor - 2, high = view.light.floor + 6;
  const Camera& camera = view.camera;
  ShadowView shadow{};
  shadow.toSun = view.light.toSun;
  shadow.right = Cross({0, 0, -1}, shadow.toSun).Normalized();
  shadow.up = Cross(shadow.toSun, shadow.right);
  Bounds seen;
  for (Vector2 corner : {Vector2{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
    Ray ray = camera.RayThrough(corner * camera.screen);
    for (float height : {low, high}) {
      float distance = ray.direction.y ? (height - ray.origin.y) / ray.direction.y : camera.farthest;
      if (distance < 0) distance = camera.farthest;
      Vector3 point = ray.origin + ray.direction * std::clamp(distance, camera.nearest, camera.farthest);
      seen.Add({Dot(shadow.right, point), Dot(shadow.up, point), Dot(shadow.toSun, point)});
    }
  }
  shadow.extent = {seen.Size().x, seen.Size().y};
  shadow.texel = view.light.softness / kTexelsInSoftEdge;
  while (shadow.texel * (kShadowMapSize - 8) < std::max(shadow.extent.x, shadow.extent.y))
    shadow.texel *= 1.25f;
  // Steps of whole texels keep edges from crawling while the camera moves.
  auto snap = [&](float corner) { return (std::floor(corner / shadow.texel) - 4) * shadow.texel; };
  shadow.corner = {snap(seen.low.x), snap(seen.low.y)};
  // What stands between the sun and the highest place in view still casts its shadow there.
  shadow.nearest = seen.high.z + (high - low) / std::max(shadow.toSun.y, .2f);
  shadow.depth = shadow.nearest - seen.low.z;
  return shadow;
}

// Sorts what the view shows by mesh; what is seen through comes last.
void WorldRenderer::CollectBatches(const WorldView& view, const ShadowView& shadow) {
  drawnMeshes.clear();
  seen.clear();
  for (const Thing& thing : things) {
    if (!view.camera.Sees(thing.centre, thing.radius) &&
        !(view.shadows && shadow.Sees(thing.centre, thing.radius)))
      continue;
    seen.push_back(&thing);
    for (size_t i = thing.first; i < thing.last; ++i) {
      const Mesh* mesh = partMeshes[i];
      if (!mesh->card) mesh->card = std::make_unique<Mesh::Card>(*mesh);
      auto& batches = mesh->card->batches;
      bool isNew = std::ranges::all_of(batches, [](auto& batch) { return batch.count == 0; });
      if (isNew) drawnMeshes.push_back(mesh);
      ++batches[size_t(thing.kind)].count;
    }
  }
  int next = 0;
  for (const Mesh* mesh : drawnMeshes)
    for (Mesh::Batch& batch : mesh->card->batches) {
      batch.first = next;
      next += (std::exchange(batch.count, 0) + kRoom - 1) / kRoom * kRoom;
    }
  sorted.resize(size_t(next));
  for (const Thing* thing : seen)
    for (size_t i = thing->first; i < thing->last; ++i) {
      Mesh::Batch& batch = partMeshes[i]->card->batches[size_t(thing->kind)];
      sorted[size_t(batch.first + batch.count++)] = parts[i];
    }
}

void WorldRenderer::DrawBatches(DrawnKind kind, bool onlyCasting) const {
  for (const Mesh* mesh : drawnMeshes) {
    const Mesh::Batch& batch = mesh->card->batches[size_t(kind)];
    size_t indices = onlyCasting ? mesh->shadowIndices : mesh->indices.size();
    if (batch.count && indices) DrawBatch(*mesh, batch, indices);
  }
}

void WorldRenderer::DrawBatch(const Mesh& mesh, const Mesh::Batch& batch, size_t indices) const {
  glBindVertexArray(mesh.card->array);
  if (std::exchange(mesh.card->first, batch.first) != batch.first) {
    constexpr GLsizei size = sizeof(DrawnPart);
    auto offset = [&](size_t bytes) {
      return reinterpret_cast<const void*>(size_t(batch.first) * size + bytes);
    };
    for (GLuint row = 0; row < 3; ++row)
      glVertexAttribPointer(4 + row, 4, GL_FLOAT, GL_FALSE, size,
                            offset(offsetof(DrawnPart, place) + row * 16));
    glVertexAttribIPointer(7, 4, GL_UNSIGNED_INT, size, offset(offsetof(DrawnPart, colours)));
    glVertexAttribPointer(8, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, offset(offsetof(DrawnPart, look)));
  }
  glDrawElementsInstanced(GL_TRIANGLES, GLsizei(indices), GL_UNSIGNED_INT, nullptr, batch.count);
}

void WorldRenderer::DrawShadows(const ShadowView& shadow) const {
  GLint window = 0, viewport[4];
  glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &window);
  glGetIntegerv(GL_VIEWPORT, viewport);
  glViewport(0, 0, kShadowMapSize, kShadowMapSize);
  programs->shadow.Use();
  glUniform4fv(programs->shadow.Uniform("shadowRows"), 3, shadow.Rows().data());
  DrawStillShadows(shadow);
  DrawBatches(DrawnKind::Casting, true);
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(window));
  glViewport(viewport[0], viewport[1], viewport[2], viewport[3]);
}

// Leaves them in the map that the others are then drawn into.
void WorldRenderer::DrawStillShadows(const ShadowView& shadow) const {
  std::vector<unsigned> meshes;
  for (const Mesh* mesh : drawnMeshes) {
    if (mesh->card->batches[size_t(DrawnKind::Still)].count) meshes.push_back(mesh->card->number);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, programs->shadows.target);
  if (meshes.empty()) return glClear(GL_DEPTH_BUFFER_BIT);

  auto rows = shadow.Rows();
  if (programs->stillRows != rows || programs->stillMeshes != meshes) {
    programs->stillRows = rows;
    programs->stillMeshes = std::move(meshes);
    glBindFramebuffer(GL_FRAMEBUFFER, programs->stillShadows.target);
    glClear(GL_DEPTH_BUFFER_BIT);
    DrawBatches(DrawnKind::Still, true);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, programs->shadows.target);
  }
  glBindFramebuffer(GL_READ_FRAMEBUFFER, programs->stillShadows.target);
  glBlitFramebuffer(0, 0, kShadowMapSize, kShadowMapSize, 0, 0, kShadowMapSize, kShadowMapSize,
                    GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

void WorldRenderer::SetUniforms(const WorldView& view, const ShadowView& shadow) const {
  const ShaderProgram& program = view.shadows ? programs->shadedWorld : programs->world;
  const Light& light = view.light;
  const Camera& camera = view.camera;
  program.Use();
  glUniformMatrix4fv(program.Uniform("camera"), 1, GL_FALSE, camera.Matrix(view.target).data());
  SetVector(program.Uniform("eye"), camera.place.origin);
  SetVector(program.Uniform("towardsEye"), camera.fieldOfView > 0 ? Vector3{} : camera.place.z.Normalized());
  SetVector(program.Uniform("toSun"), light.toSun);
  SetVector(program.Uniform("sun"), light.sun);
  SetVector(program.Uniform("sky"), light.sky);
  SetVector(program.Uniform("ground"), light.ground);
  SetVector(program.Uniform("rim"), light.rim);
  SetVector(program.Uniform("foot"), {light.foot, light.footHeight, light.floor});
  glUniform4fv(program.Uniform("shadowRows"), 3, shadow.Rows().data());
  glUniform1f(program.Uniform("shadowOffset"), light.softness * .45f);
  SetVector(program.Uniform("shadowRight"), shadow.right);
  SetVector(program.Uniform("shadowUp"), shadow.up);
  glUniform1f(program.Uniform("mapSize"), kShadowMapSize);
  glUniform1f(program.Uniform("texelDepth"), shadow.texel / shadow.depth);
  glUniform1i(program.Uniform("shadowMap"), 0);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, programs->shadows.texture);
}

void WorldRenderer::DrawWorld() const {
  for (auto kind : {DrawnKind::Still, DrawnKind::Casting, DrawnKind::Unshaded}) DrawBatches(kind);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDepthMask(GL_FALSE);
  DrawBatches(DrawnKind::Clear);
  glDepthMask(GL_TRUE);
  glDisable(GL_BLEND);
}

void WorldRenderer::Render(const WorldView& view) {
  ShadowView shadow = FindShadowView(view);
  CollectBatches(view, shadow);
  glBindBuffer(GL_ARRAY_BUFFER, programs->instanceBuffer);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(sorted.size() * sizeof(DrawnPart)), sorted.data(), GL_STREAM_DRAW);

  glDisable(GL_BLEND);
  glDisable(GL_SCISSOR_TEST);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_CULL_FACE);
  if (view.shadows) DrawShadows(shadow);
  if (view.target) view.target->Begin();
  glFrontFace(view.target ? GL_CW : GL_CCW);  // textures are drawn upside down
  glClearColor(view.background.r, view.background.g, view.background.b, view.background.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  LeaveOut(view.covered, view.camera.screen.y);
  SetUniforms(view, shadow);
  DrawWorld();
  if (view.target) view.target->End();

  glFrontFace(GL_CCW);
  glDisable(GL_CULL_FACE);
  glDisable(GL_DEPTH_TEST);
  glBindVertexArray(0);
  for (const Mesh* mesh : drawnMeshes) mesh->card->batches = {};
}
