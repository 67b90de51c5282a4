// A planet. A body tells the maps it has and where the lamp is, and draws those passes of "PlanetShader" that its maps
// serve. A map that it lacks reads as 0.
@shared
uniform mat4 world;                 // the body
uniform mat4 antiRotationMat;       // the same without its spin, for what doesn't turn with it
uniform mat4 antiRotationWvpMat;
uniform sampler2D ColorMap;
uniform sampler2D BumpMap;          // normals: red toward the right of the map, green toward its top
uniform sampler2D NightMap;
uniform sampler2D ReflectionMap;
uniform sampler2D CloudMap;
uniform sampler2D CloudMap2;
uniform sampler2D AtmosMap;         // from the rim (left) to the middle of the disk
uniform sampler2D WaterNormalMap;
uniform sampler2D GlowMap;
uniform sampler2D DetailMap;
uniform vec2 Cloud1Offset;
uniform vec2 Cloud2Offset;
uniform vec2 WaterOffset;
uniform vec3 LightDirection;        // to the lamp, not normalised
uniform vec3 GlowIntensity;
uniform float time;
uniform float GlobalOpacity;
uniform bool hasDetailMap;
uniform bool hasWaterMap;

const float airHeight = 0.045;      // of the upper air, in radii
const float cloudHeight = 0.006;
const vec3 sunColour = vec3(1.0, 0.98, 0.94);

// All light is worked out in the space of the sphere, whose radius is 1 and whose normals are its places.

// Where the eye stands for what is drawn with this matrix: the projection sends that point nowhere.
vec3 EyeOf(mat4 projected) {
  vec4 eye = inverse(projected) * vec4(0.0, 0.0, 1.0, 0.0);
  return eye.xyz / eye.w;
}

vec3 LampOf(mat4 placed) { return normalize(transpose(mat3(placed)) * LightDirection); }

// How much of the day a place sees: the border is soft.
float DayAt(vec3 up, vec3 lamp) { return smoothstep(-0.1, 0.25, dot(up, lamp)); }

// The normal of a map at a place. An empty map is flat.
vec3 Bent(vec3 up, vec3 texel, float strength) {
  if (texel == vec3(0.0)) return up;
  vec2 slope = (texel.xy * 2.0 - 1.0) * strength;
  vec3 right = normalize(vec3(-up.z, 0.0, up.x) + vec3(1e-5));
  return normalize(up + right * slope.x + cross(right, up) * -slope.y);
}

float Shine(vec3 normal, vec3 lamp, vec3 toEye, float sharpness) {
  return pow(max(dot(normal, normalize(lamp + toEye)), 0.0), sharpness);
}

float CloudCover(vec2 at) {
  float high = texture(CloudMap, at + Cloud1Offset).a, low = texture(CloudMap2, at + vec2(0.5, 0.0) + Cloud2Offset).a;
  return high + 0.3 * low * (1.0 - high);
}

vec3 Ground(vec2 at, vec3 up, vec3 lamp, vec3 toEye) {
  vec3 normal = Bent(up, texture(BumpMap, at).rgb, 1.0);
  vec3 ground = texture(ColorMap, at).rgb;
  if (hasDetailMap) ground *= mix(vec3(1.0), 2.0 * texture(DetailMap, at * vec2(24.0, 12.0)).rgb, 0.35);
  float light = clamp(dot(normal, lamp), 0.0, 1.0) * DayAt(up, lamp);
  // The clouds' shadows fall a little away from the lamp.
  vec3 right = vec3(-up.z, 0.0, up.x);
  light *= 1.0 - 0.45 * CloudCover(at + vec2(dot(right, lamp), -lamp.y) * 0.004);
  float shine = 0.3 * texture(ReflectionMap, at).r * Shine(normal, lamp, toEye, 30.0);
  return (ground * 1.1 + shine) * sunColour * light;
}

// --- The air above the rim

@technique UpperAtmo
@pass Air blend=alpha depth=test cull=back
@vertex
out vec3 place;
out vec3 eye;
out vec3 lamp;

void main() {
  uv = texCoord;
  colour = vertexColour;
  place = position * (1.0 + airHeight);
  eye = EyeOf(antiRotationWvpMat);
  lamp = LampOf(antiRotationMat);
  Place(antiRotationWvpMat * vec4(place, 1.0));
}

@fragment
in vec3 place;
in vec3 eye;
in vec3 lamp;

void main() {
  // Where the line of sight comes nearest to the ground: the nearer, the thicker the air it has crossed.
  vec3 sight = normalize(place - eye);
  vec3 nearest = eye - sight * dot(eye, sight);
  float height = clamp((length(nearest) - 1.0) / airHeight, 0.0, 1.0);
  float day = smoothstep(-0.3, 0.5, dot(normalize(nearest), lamp));
  result = vec4(texture(AtmosMap, vec2(0.02, 0.5)).rgb, 0.8 * pow(1.0 - height, 2.5) * day * GlobalOpacity);
}

// --- The body

@technique PlanetShader
@vertex
out vec3 up;
out vec3 eye;
out vec3 lamp;

void main() {
  uv = texCoord;
  colour = vertexColour;
  up = position;
  eye = EyeOf(wvp);
  lamp = LampOf(world);
  Place(wvp * vec4(position, 1.0));
}

@pass Colors blend=alpha depth=both cull=back
@fragment
in vec3 up;
in vec3 eye;
in vec3 lamp;

void main() {
  vec3 normal = normalize(up);
  vec3 night = texture(NightMap, uv).rgb * (1.0 - DayAt(normal, lamp));
  result = vec4(Ground(uv, normal, lamp, normalize(eye - up)) + night, GlobalOpacity);
}

@pass ColorsNoNight blend=alpha depth=both cull=back
@fragment
in vec3 up;
in vec3 eye;
in vec3 lamp;

void main() {
  vec3 night = 0.04 * texture(ColorMap, uv).rgb;
  result = vec4(Ground(uv, normalize(up), lamp, normalize(eye - up)) + night, GlobalOpacity);
}

@pass Waves blend=additive depth=test cull=back
@fragment
in vec3 up;
in vec3 eye;
in vec3 lamp;

void main() {
  vec3 normal = normalize(up);
  vec2 at = uv * vec2(110.0, 55.0);
  vec3 ripples = 0.5 * (texture(WaterNormalMap, at + WaterOffset).rgb + texture(WaterNormalMap, at * 1.7 - WaterOffset).rgb);
  float glitter = Shine(Bent(normal, ripples, 0.18), lamp, normalize(eye - up), 120.0);
  float strength = glitter * texture(ReflectionMap, uv).r * DayAt(normal, lamp) * (1.0 - CloudCover(uv));
  result = vec4(sunColour, 0.5 * strength * GlobalOpacity);
}

@pass Glow blend=additive depth=test cull=back
@fragment
void main() {
  float glow = dot(texture(GlowMap, uv).rgb, GlowIntensity) * 0.5;
  result = vec4(vec3(1.0, 0.42, 0.1) * glow, GlobalOpacity);
}

@pass Clouds blend=alpha depth=test cull=back
@vertex
out vec3 up;
out vec3 lamp;

void main() {
  uv = texCoord;
  colour = vertexColour;
  up = position;
  lamp = LampOf(world);
  Place(wvp * vec4(position * (1.0 + cloudHeight), 1.0));
}

@fragment
in vec3 up;
in vec3 lamp;

void main() {
  vec3 normal = normalize(up);
  float light = DayAt(normal, lamp) * (0.5 + 0.55 * max(dot(normal, lamp), 0.0));
  result = vec4(sunColour * (0.02 + light), CloudCover(uv) * GlobalOpacity);
}

@pass ColouredClouds blend=alpha depth=test cull=back
@vertex
out vec3 up;
out vec3 lamp;

void main() {
  uv = texCoord;
  colour = vertexColour;
  up = position;
  lamp = LampOf(world);
  Place(wvp * vec4(position * (1.0 + cloudHeight), 1.0));
}

@fragment
in vec3 up;
in vec3 lamp;

void main() {
  vec3 high = texture(CloudMap, uv + Cloud1Offset).rgb;
  result = vec4(high * (0.02 + DayAt(normalize(up), lamp)), CloudCover(uv) * GlobalOpacity);
}

@pass OuterAtmoshpere blend=alpha depth=test cull=back
@fragment
in vec3 up;
in vec3 eye;
in vec3 lamp;

void main() {
  vec3 normal = normalize(up);
  float facing = dot(normal, normalize(eye - up));
  vec4 haze = texture(AtmosMap, vec2(clamp(facing, 0.01, 0.99), 0.5));
  result = vec4(haze.rgb, haze.a * DayAt(normal, lamp) * GlobalOpacity);
}
