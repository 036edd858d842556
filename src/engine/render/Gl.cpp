#include "engine/render/Gl.h"

#include <string>

#include "engine/base/Log.h"

static GLuint Compile(std::string_view name, GLenum kind, std::string_view source) {
  std::string text = "#version 300 es\nprecision highp float;\nprecision highp sampler2DShadow;\n";
  text += source;
  const char* start = text.c_str();
  GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &start, nullptr);
  glCompileShader(shader);
  GLint done = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
  if (!done) {
    char complaint[2000] = "";
    glGetShaderInfoLog(shader, sizeof complaint, nullptr, complaint);
    Log::Error("{} shader {}: {}", kind == GL_VERTEX_SHADER ? "vertex" : "fragment", name, complaint);
  }
  return shader;
}

ShaderProgram::ShaderProgram(std::string_view name, std::string_view vertex, std::string_view fragment) {
  id = glCreateProgram();
  for (GLuint shader :
       {Compile(name, GL_VERTEX_SHADER, vertex), Compile(name, GL_FRAGMENT_SHADER, fragment)}) {
    glAttachShader(id, shader);
    glDeleteShader(shader);  // lives on as long as the program
  }
  glLinkProgram(id);
  GLint done = 0;
  glGetProgramiv(id, GL_LINK_STATUS, &done);
  if (done) return;
  char complaint[2000] = "";
  glGetProgramInfoLog(id, sizeof complaint, nullptr, complaint);
  Log::Error("shader program {}: {}", name, complaint);
}

ShaderProgram::~ShaderProgram() { glDeleteProgram(id); }

GLuint MakeTexture(GLenum format, int width, int height) {
  GLuint texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  return texture;
}

bool IsGlFine(std::string_view after) {
  GLenum error = glGetError();
  if (error == GL_NO_ERROR) return true;
  Log::Error("OpenGL error {:#x} after {}", error, after);
  return false;
}
