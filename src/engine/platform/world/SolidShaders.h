/*
 * Holds the GLSL for drawing solids, once as bare depth from the sun's side and once lit. The lit
 * vertex shader passes the sky and sun light of a face on as flat values; the fragment shader
 * weighs them by the shadow map, then adds lamps, grain, overlay and mist. Colours are squared on
 * the way in and toneMap ends with a root, so light is summed in roughly linear terms: 0.25 comes
 * out as 0.5, 1.0 as 0.89, and nothing exceeds 1. Fog is mixed in last, in display terms.
 */
#pragma once

namespace Engine::SolidShaders {

// Reads the same vertex array as the lit shader, hence the gap at location 1, where the normal
// lies. A mat4x3 has four columns of three and takes up locations 2 to 5: with axes of length 2
// and an origin of (10, 0, 0), the corner (0.5, 0.5, 0.5) lands at (11, 1, 1). The lit shader
// repeats this projection to find its place in the map and doesn't divide by w, so worldToShadow
// must keep w at 1, as an orthographic projection does.
inline constexpr const char* ShadowVertex = R"(
layout(location = 0) in vec3 corner;
layout(location = 2) in mat4x3 cubeToWorld;
uniform mat4 worldToShadow;

void main() { gl_Position = worldToShadow * vec4(cubeToWorld * vec4(corner, 1.0), 1.0); }
)";

// Has nothing to put out, since the shadow framebuffer has only a depth attachment and the depth
// is written without the shader's help.
inline constexpr const char* ShadowFragment = "void main() {}";

/// Computes all that is constant over a face, since pixels are what a software renderer pays for.
inline constexpr const char* Vertex = R"(
layout(location = 0) in vec3 corner;
layout(location = 1) in vec3 faceNormal;
layout(location = 2) in mat4x3 cubeToWorld;
layout(location = 6) in vec4 color;
layout(location = 7) in vec4 overlayColor;
layout(location = 8) in vec2 glowAndGrain;
uniform mat4 worldToClip, worldToShadow;
uniform vec3 ambient, sunColor, towardsSun;
uniform float shadowOffset;
out vec3 position, shadowPosition;
flat out vec4 normalAndGrain;
flat out vec3 skyLit, sunLit, lampAlbedo, overlay;
flat out float alpha;

void main() {
    vec3 x = cubeToWorld[0], y = cubeToWorld[1], z = cubeToWorld[2];
    vec3 normal = normalize(mat3(cross(y, z), cross(z, x), cross(x, y)) * faceNormal);
    position = cubeToWorld * vec4(corner, 1.0);
    shadowPosition = (worldToShadow * vec4(position + normal * shadowOffset, 1.0)).xyz * 0.5 + 0.5;
    gl_Position = worldToClip * vec4(position, 1.0);

    vec3 albedo = color.rgb * color.rgb * (1.0 - overlayColor.a);
    alpha = color.a;
    overlay = overlayColor.rgb * overlayColor.rgb * overlayColor.a;
    normalAndGrain = vec4(normal, glowAndGrain.y);
    skyLit = albedo * (ambient * (0.7 + 0.3 * normal.y) + glowAndGrain.x);
    sunLit = albedo * sunColor * max(dot(normal, towardsSun), 0.0);

    // To lamps, dark surfaces are nearly grey: a pool of light on grass keeps the lamp's colour.
    float peak = max(albedo.r, max(albedo.g, albedo.b));
    lampAlbedo = mix(vec3(0.85 * peak), albedo, clamp(peak * 3.0, 0.2, 1.0));
}
)";

/// Needs LIGHTS, the length of the lights' arrays.
inline constexpr const char* Fragment = R"(
in vec3 position, shadowPosition;
flat in vec4 normalAndGrain;
flat in vec3 skyLit, sunLit, lampAlbedo, overlay;
flat in float alpha;
uniform highp sampler2DShadow shadowMap;
uniform sampler2D noise;
uniform float shadowTexel;
uniform int spotCount, lightCount; // the spots come first
uniform vec4 lightPlace[LIGHTS]; // position, 1 / range squared
uniform vec4 lightCone[LIGHTS];  // dot(direction of a ray, xyz) + w is the share that the cone lets through
uniform vec3 lightColor[LIGHTS];
uniform vec3 focus, fogColor, mistColor;
uniform vec2 fogRange;
uniform float mist, time;
out vec4 pixel;

float sunShare() {
    vec3 offset = vec3(0.5, 0.5, 0.0) * shadowTexel;
    return 0.5 * (texture(shadowMap, shadowPosition + offset) + texture(shadowMap, shadowPosition - offset));
}

vec3 pointLight(int i, out vec3 ray) {
    ray = position - lightPlace[i].xyz;
    float squared = dot(ray, ray);
    ray *= inversesqrt(squared + 1e-4);
    float reach = max(1.0 - squared * lightPlace[i].w, 0.0);
    float facing = max(0.2 - 0.8 * dot(ray, normalAndGrain.xyz), 0.0);
    return lightColor[i] * (reach * reach * reach * facing);
}

// Every uniform that a pixel reads is costly on a software renderer: unused lights and cones are skipped.
vec3 lampLight() {
    vec3 sum = vec3(0.0), ray;
    for (int i = 0; i < spotCount; ++i) {
        vec3 light = pointLight(i, ray);
        float cone = clamp(dot(ray, lightCone[i].xyz) + lightCone[i].w, 0.0, 1.0);
        sum += light * (cone * cone);
    }
    for (int i = spotCount; i < lightCount; ++i) sum += pointLight(i, ray);
    return sum;
}

// Leaves dark and middle tones alone, and rolls bright ones off instead of clipping them.
vec3 toneMap(vec3 light) {
    vec3 excess = max(light - 0.6, 0.0);
    return sqrt(min(light, 0.6) + 0.4 * excess / (excess + 0.4));
}

void main() {
    // Lamps cast no shadows, so the sun's shadows dim them a little: figures keep theirs in a pool of light.
    float sun = sunShare();
    vec3 lit = skyLit + sunLit * sun + lampAlbedo * lampLight() * (0.65 + 0.35 * sun);

    vec3 blotches = texture(noise, (position.xz + position.y * vec2(0.7, 0.4)) / 48.0).rgb;
    vec3 color = lit * (1.0 + normalAndGrain.w * (blotches.r * 2.0 - 1.0)) + overlay;

    float patches = mix(blotches.g, blotches.b, 0.5 + 0.5 * sin(time * 0.3 + position.x * 0.15));
    color = mix(color, mistColor, mist * patches * patches * clamp(1.0 - position.y, 0.0, 1.0));
    float fog = smoothstep(fogRange.x, fogRange.y, distance(position.xz, focus.xz));
    pixel = vec4(mix(toneMap(color), fogColor, fog), alpha);
}
)";

} // namespace Engine::SolidShaders
