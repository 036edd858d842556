// OpenGL ES 3.0, the one dialect of every shader and call here. Phones, Mesa and ANGLE all speak it.
#pragma once
#include <string_view>

#include <GLES3/gl3.h>

// A vertex and a fragment shader, linked. The sources come without their #version line.
class ShaderProgram {
 public:
  ShaderProgram(std::string_view name, std::string_view vertex, std::string_view fragment);
  ShaderProgram(const ShaderProgram&) = delete;
  ~ShaderProgram();

  void Use() const { glUseProgram(id); }
  GLint Uniform(const char* name) const { return glGetUniformLocation(id, name); }

 private:
  GLuint id = 0;
};

// An empty picture with smooth pixels, bound to GL_TEXTURE_2D.
GLuint MakeTexture(GLenum format, int width, int height);

// Logs what OpenGL complains about; the calls since the last look are to blame.
bool IsGlFine(std::string_view after);
