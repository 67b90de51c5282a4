#include "platform/Maths.h"

#include <cmath>
#include <cstring>
#include <glm/glm.hpp>
#include <glm/gtc/matrix_inverse.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace platform {
namespace {

// The library multiplies columns; its columns lie in memory where our rows do, so the same numbers serve both.
glm::mat4 ToGlm(const Matrix& matrix) {
  glm::mat4 result;
  static_assert(sizeof result == sizeof matrix.m);
  std::memcpy(&result, matrix.m, sizeof result);
  return result;
}

Matrix FromGlm(const glm::mat4& matrix) {
  Matrix result;
  std::memcpy(result.m, &matrix, sizeof result.m);
  return result;
}

glm::vec3 ToGlm(const Vector3& v) {
  return {v.x, v.y, v.z};
}
Vector3 FromGlm(const glm::vec3& v) {
  return {v.x, v.y, v.z};
}

}  // namespace

float Dot(const Vector3& a, const Vector3& b) {
  return a.x * b.x + a.y * b.y + a.z * b.z;
}

Vector3 Cross(const Vector3& a, const Vector3& b) {
  return FromGlm(glm::cross(ToGlm(a), ToGlm(b)));
}

float Length(const Vector3& vector) {
  return std::sqrt(Dot(vector, vector));
}

Vector3 Normalise(const Vector3& vector) {
  const float length = Length(vector);
  return length > 0 ? vector * (1 / length) : vector;
}

Matrix operator*(const Matrix& first, const Matrix& second) {
  return FromGlm(ToGlm(second) * ToGlm(first));
}

Matrix Translation(const Vector3& offset) {
  return FromGlm(glm::translate(glm::mat4(1), ToGlm(offset)));
}

Matrix Scaling(const Vector3& factors) {
  return FromGlm(glm::scale(glm::mat4(1), ToGlm(factors)));
}

Matrix RotationX(float angle) {
  return RotationAxis({1, 0, 0}, angle);
}
Matrix RotationY(float angle) {
  return RotationAxis({0, 1, 0}, angle);
}
Matrix RotationZ(float angle) {
  return RotationAxis({0, 0, 1}, angle);
}

Matrix RotationAxis(const Vector3& axis, float angle) {
  if (Length(axis) <= 0) return {};
  return FromGlm(glm::rotate(glm::mat4(1), angle, ToGlm(axis)));
}

Matrix RotationYawPitchRoll(float yaw, float pitch, float roll) {
  return RotationZ(roll) * RotationX(pitch) * RotationY(yaw);
}

Matrix Inverse(const Matrix& matrix) {
  const glm::mat4 value = ToGlm(matrix);
  const float determinant = glm::determinant(value);
  return determinant != 0 && std::isfinite(determinant) ? FromGlm(glm::inverse(value)) : Matrix();
}

Matrix LookAt(const Vector3& eye, const Vector3& target, const Vector3& up) {
  return FromGlm(glm::lookAtLH(ToGlm(eye), ToGlm(target), ToGlm(up)));
}

Matrix Perspective(float verticalAngle, float aspectRatio, float nearPlane, float farPlane) {
  return FromGlm(glm::perspectiveLH_ZO(verticalAngle, aspectRatio, nearPlane, farPlane));
}

Matrix Orthographic(float left, float right, float bottom, float top, float nearPlane, float farPlane) {
  return FromGlm(glm::orthoLH_ZO(left, right, bottom, top, nearPlane, farPlane));
}

Vector3 TransformPoint(const Vector3& point, const Matrix& matrix) {
  const glm::vec4 result = ToGlm(matrix) * glm::vec4(ToGlm(point), 1);
  return result.w != 0 ? FromGlm(glm::vec3(result) / result.w) : FromGlm(glm::vec3(result));
}

}  // namespace platform
