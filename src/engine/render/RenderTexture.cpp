/*
 * Draws into multisampled buffers and copies them into a plain texture that can be shown or read.
 * Begin creates the buffers on first use and redirects drawing, End resolves and goes back to the
 * former target. Each object remembers its own former target, so one texture can be drawn between
 * the Begin and End of another. All but the constructor and the getters need a current OpenGL
 * context once Begin has run.
 */
#include "engine/render/RenderTexture.h"

#include "engine/base/Log.h"

// Attaches to whichever framebuffer is bound, so the caller must bind its own first.
static GLuint MakeRenderbuffer(GLenum attachment, GLenum format, int samples, int width, int height) {
  GLuint buffer = 0;
  glGenRenderbuffers(1, &buffer);
  glBindRenderbuffer(GL_RENDERBUFFER, buffer);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
  return buffer;
}

void RenderTexture::Create() {
  texture = MakeTexture(GL_RGBA8, width, height);
  glGenFramebuffers(1, &resolved);
  glBindFramebuffer(GL_FRAMEBUFFER, resolved);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  // This one is bound last because both renderbuffers and the status check below are meant for it.
  glGenFramebuffers(1, &drawn);
  glBindFramebuffer(GL_FRAMEBUFFER, drawn);
  colour = MakeRenderbuffer(GL_COLOR_ATTACHMENT0, GL_RGBA8, samples, width, height);
  depth = MakeRenderbuffer(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, samples, width, height);
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    Log::Error("No render texture of {} x {} with {} samples", width, height, samples);
}

RenderTexture::~RenderTexture() {
  // Without a Begin there is nothing to delete, and no OpenGL call is made, so this also works
  // without a graphics card.
  if (!texture) return;
  glDeleteFramebuffers(1, &drawn);
  glDeleteFramebuffers(1, &resolved);
  glDeleteRenderbuffers(1, &colour);
  glDeleteRenderbuffers(1, &depth);
  glDeleteTextures(1, &texture);
}

void RenderTexture::Begin() {
  // Must come before Create, which binds framebuffers of its own and would hide the former target.
  glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before);
  glGetIntegerv(GL_VIEWPORT, viewportBefore);
  if (!texture) Create();
  glBindFramebuffer(GL_FRAMEBUFFER, drawn);
  glViewport(0, 0, width, height);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void RenderTexture::Resolve() const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, resolved);
  // Averages the samples of each pixel. Both rectangles are the same, as a multisampled source
  // can't be stretched.
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void RenderTexture::End() {
  Resolve();
  GLenum spent[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};  // phones needn't write them to memory
  // Only after Resolve, which still needs the samples and leaves the drawn framebuffer bound for
  // reading.
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 2, spent);
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
  glViewport(viewportBefore[0], viewportBefore[1], viewportBefore[2], viewportBefore[3]);
}

// Can be called between Begin and End: it resolves what is there, then binds the former draw
// target again. Before the first Begin it returns an empty image.
Image RenderTexture::ReadPixels() const {
  if (!texture) return {};
  GLint target = 0;
  glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
  Resolve();
  Image image(width, height);
  // Multisampled buffers can't be read by glReadPixels, so the pixels come from the resolved copy.
  // Rows of four-byte pixels also meet OpenGL's usual alignment of 4 without padding.
  glBindFramebuffer(GL_FRAMEBUFFER, resolved);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
  return image;
}
