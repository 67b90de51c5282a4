#pragma once

// Vectors and matrices for drawing in space: row vectors, so a point goes through a matrix from the left and A * B
// applies A first; a left-handed space, x right, y up, z into the screen; depth runs from 0 to 1.
namespace platform {

struct Vector3 {
  float x = 0, y = 0, z = 0;

  friend Vector3 operator+(const Vector3& a, const Vector3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vector3 operator-(const Vector3& a, const Vector3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vector3 operator*(const Vector3& a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
  friend bool operator==(const Vector3&, const Vector3&) = default;
};

float Dot(const Vector3& a, const Vector3& b);
Vector3 Cross(const Vector3& a, const Vector3& b);
float Length(const Vector3& vector);
Vector3 Normalise(const Vector3& vector);  // a vector without a length stays as it is

// Four rows; row 3 holds the translation. A new matrix is the identity.
struct Matrix {
  float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

  friend Matrix operator*(const Matrix& first, const Matrix& second);
  friend bool operator==(const Matrix&, const Matrix&) = default;
};

Matrix Translation(const Vector3& offset);
Matrix Scaling(const Vector3& factors);
// Angles in radians, clockwise when one looks along the axis toward the origin.
Matrix RotationX(float angle);
Matrix RotationY(float angle);
Matrix RotationZ(float angle);
Matrix RotationAxis(const Vector3& axis, float angle);            // no axis: the identity
Matrix RotationYawPitchRoll(float yaw, float pitch, float roll);  // roll about z, then pitch about x, then yaw about y
Matrix Inverse(const Matrix& matrix);                             // of a matrix that has none: the identity
Matrix LookAt(const Vector3& eye, const Vector3& target, const Vector3& up);
Matrix Perspective(float verticalAngle, float aspectRatio, float nearPlane, float farPlane);
Matrix Orthographic(float left, float right, float bottom, float top, float nearPlane, float farPlane);

// A point through a matrix, divided by its fourth coordinate.
Vector3 TransformPoint(const Vector3& point, const Matrix& matrix);

}  // namespace platform
