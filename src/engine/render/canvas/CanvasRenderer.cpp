#include "engine/render/canvas/CanvasRenderer.h"

#include <cstddef>

static const char* const kVertexShader = R"(
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 look;
uniform vec2 pixels;
// Where a shape covers a pixel in part, its picture is still read at the pixel's middle: a quad's two triangles would
// else differ along their border. Pictures have clear pixels around them; colours must not go beyond their corners.
out vec2 uvOut;
centroid out vec4 colourOut;
flat out vec4 lookOut;  // page, level, grey, whether it is a distance picture
flat out vec2 edge;
void main() {
  gl_Position = vec4(at / pixels * vec2(2, -2) + vec2(-1, 1), 0, 1);
  uvOut = uv;
  colourOut = colour;
  float page = floor(look.x / 4.);
  lookOut = vec4(page, look.x - page * 4., look.y / 255., look.w > 0. ? 1. : 0.);
  edge = vec2(look.z / 255., look.w / 2.);
})";

static const char* const kFragmentShader = R"(
precision mediump sampler2DArray;
#ifdef ATLAS
uniform sampler2DArray picture;
#else
uniform sampler2D picture;
#endif
in vec2 uvOut;
centroid in vec4 colourOut;
flat in vec4 lookOut;
flat in vec2 edge;
out vec4 result;
void main() {
#ifdef ATLAS
  vec4 texel = textureLod(picture, vec3(uvOut, lookOut.x), lookOut.y);
  float inside = clamp((texel.a - edge.x) * edge.y + .5, 0., 1.);
  texel = mix(texel, vec4(inside), lookOut.w);
#else
  vec4 texel = texture(picture, uvOut);
#endif
  result = texel * colourOut;
  result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(.3, .59, .11))), lookOut.z);
})";

CanvasRenderer::CanvasRenderer()
    : atlasProgram("canvas", kVertexShader, std::string("#define ATLAS\n") + kFragmentShader),
      textureProgram("canvas texture", kVertexShader, kFragmentShader) {
  glGenVertexArrays(1, &vertexArray);
  glGenBuffers(1, &vertices);
  glGenBuffers(1, &indices);
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
  auto attribute = [](GLuint index, int count, GLenum type, bool isShare, size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, count, type, isShare, sizeof(CanvasVertex),
                          reinterpret_cast<const void*>(offset));
  };
  attribute(0, 2, GL_FLOAT, false, offsetof(CanvasVertex, at));
  attribute(1, 2, GL_FLOAT, false, offsetof(CanvasVertex, uv));
  attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(CanvasVertex, colour));
  attribute(3, 4, GL_UNSIGNED_BYTE, false, offsetof(CanvasVertex, page));
  glBindVertexArray(0);
}

CanvasRenderer::~CanvasRenderer() {
  glDeleteTextures(1, &atlas);
  glDeleteTextures(1, &layer);
  glDeleteFramebuffers(1, &layerTarget);
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteBuffers(1, &vertices);
  glDeleteBuffers(1, &indices);
}

// The new array takes over the pages of the old one.
void CanvasRenderer::SetPages(int count) {
  GLuint grown = 0;
  glGenTextures(1, &grown);
  glBindTexture(GL_TEXTURE_2D_ARRAY, grown);
  glTexStorage3D(GL_TEXTURE_2D_ARRAY, SpriteAtlas::kLevels, GL_RGBA8, SpriteAtlas::kPageSize,
                 SpriteAtlas::kPageSize, count);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  GLint target = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &target);
  GLuint framebuffer = 0;
  glGenFramebuffers(1, &framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  for (int page = 0; page < count; ++page)
    for (int level = 0; level < SpriteAtlas::kLevels; ++level) {
      int size = SpriteAtlas::kPageSize >> level;
      bool isNew = page >= pages;
      glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, isNew ? grown : atlas, level, page);
      if (isNew) {
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
      } else {
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, page, 0, 0, size, size);
      }
    }
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
  glDeleteFramebuffers(1, &framebuffer);
  glDeleteTextures(1, &atlas);
  atlas = grown;
  pages = count;
}

void CanvasRenderer::TakePictures(SpriteAtlas& sprites) {
  if (sprites.PageCount() != pages) SetPages(sprites.PageCount());
  glBindTexture(GL_TEXTURE_2D_ARRAY, atlas);
  for (const AtlasUpload& upload : sprites.TakeUploads()) {
    auto& levels = upload.Levels();
    for (int level = 0; level < int(levels.size()); ++level) {
      const Image& image = levels[size_t(level)];
      glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, upload.x >> level, upload.y >> level, upload.page,
                      image.width, image.height, 1, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    }
  }
}

void CanvasRenderer::Draw(const Canvas& canvas) {
  glActiveTexture(GL_TEXTURE0);
  TakePictures(canvas.Atlas());
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  if (!canvas.Layer().vertices.empty()) DrawLayer(canvas);
  Draw(canvas.Shown(), canvas.Pixels());
  glBindVertexArray(0);
}

void CanvasRenderer::DrawLayer(const Canvas& canvas) {
  Vector2 size = canvas.LayerPixels();
  GLint target = 0, viewport[4];
  glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
  glGetIntegerv(GL_VIEWPORT, viewport);
  if (size != layerSize) MakeLayer(size);
  glBindFramebuffer(GL_FRAMEBUFFER, layerTarget);
  glViewport(0, 0, GLsizei(size.x), GLsizei(size.y));
  Rectangle used = canvas.Layer().Bounds();
  glEnable(GL_SCISSOR_TEST);
  glScissor(0, GLint(size.y - used.Bottom()) - 1, GLsizei(size.x), GLsizei(used.height) + 3);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  glDisable(GL_SCISSOR_TEST);
  Draw(canvas.Layer(), size);
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
  glViewport(viewport[0], viewport[1], viewport[2], viewport[3]);
}

void CanvasRenderer::MakeLayer(Vector2 size) {
  layerSize = size;
  glDeleteTextures(1, &layer);
  layer = MakeTexture(GL_RGBA8, int(size.x), int(size.y));
  if (!layerTarget) glGenFramebuffers(1, &layerTarget);
  glBindFramebuffer(GL_FRAMEBUFFER, layerTarget);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, layer, 0);
}

void CanvasRenderer::Draw(const CanvasTriangles& triangles, Vector2 pixels) {
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(triangles.vertices.size() * sizeof(CanvasVertex)),
               triangles.vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(triangles.indices.size() * sizeof(uint32_t)),
               triangles.indices.data(), GL_STREAM_DRAW);
  for (const CanvasBatch& batch : triangles.batches) {
    const ShaderProgram& program = batch.texture ? textureProgram : atlasProgram;
    program.Use();
    glUniform2f(program.Uniform("pixels"), pixels.x, pixels.y);
    if (batch.texture) glBindTexture(GL_TEXTURE_2D, batch.texture == Canvas::kLayer ? layer : batch.texture);
    glDrawElements(GL_TRIANGLES, batch.count, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t(batch.first) * sizeof(uint32_t)));
  }
}
