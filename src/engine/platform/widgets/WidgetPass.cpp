/*
 * Draws a list of quads as instanced batches, keeping their order so that later quads blend over
 * earlier ones. Draw sets the blending state, refreshes the glyph texture if the atlas has
 * changed, and then splits the list at its pictures, because each picture needs its own texture
 * bound. DrawBatch picks the cheapest of four shader programs for its quads. Afterwards Draw keeps
 * a copy of the quads and picture uses, with which HasDrawn can tell whether a new list would look
 * the same.
 */
#include "engine/platform/widgets/WidgetPass.h"

#include <algorithm>
#include <span>
#include <string>
#include <utility>

namespace Engine {
namespace {

constexpr GLuint GlyphUnit = 1;
constexpr GLuint PictureUnit = 0;

// What a batch may have, and its program then needs.
constexpr std::size_t HasPicture = 1;
// Set when a quad's sweep is below 1. The shader then keeps only a part of the turn: 0.25 leaves
// the quarter from +y towards +x, and a negative sweep runs the other way round.
constexpr std::size_t HasRing = 2;

static_assert(sizeof(Quad) == 10 * 4 * sizeof(float), "The shader reads a quad as ten vectors");

// Builds the four corners of `area` from gl_VertexID, so no vertex data is needed besides the quad
// itself. The shape is measured from `box`, which may differ from `area`. The radius is capped at
// half the shorter side: 16 in a box of 40 by 20 becomes 10. Edges are at least one screen pixel
// wide, which is 0.5 local units where the axes scale by 2.
constexpr std::string_view QuadVertexShader = R"(
layout(location = 0) in vec4 axes;
layout(location = 1) in vec4 originKindGrey;
layout(location = 2) in vec4 area;
layout(location = 3) in vec4 box;
layout(location = 4) in vec4 source;
layout(location = 5) in vec4 clipRect;
layout(location = 6) in vec4 topColor;
layout(location = 7) in vec4 bottomColor;
layout(location = 8) in vec4 borderColor;
layout(location = 9) in vec4 radiusBorderBlurSweep;
uniform vec2 screenSize;

out vec2 point; // from the centre of the box
out vec2 uv;
out vec4 face;
flat out vec4 border;
flat out vec4 clip;
flat out vec4 outline; // half size, radius, border width
flat out vec4 effects; // kind, grey, edge width, sweep

vec4 premultiplied(vec4 color) { return vec4(color.rgb * color.a, color.a); }

void main() {
    vec2 local = mix(area.xy, area.zw, vec2(gl_VertexID & 1, gl_VertexID >> 1));
    vec2 share = (local - box.xy) / (box.zw - box.xy);
    vec2 halfSize = (box.zw - box.xy) / 2.0;
    float pixel = 1.0 / max(length(axes.xy), length(axes.zw));

    point = local - box.xy - halfSize;
    uv = mix(source.xy, source.zw, share);
    face = mix(premultiplied(bottomColor), premultiplied(topColor), share.y);
    border = premultiplied(borderColor);
    clip = clipRect;
    outline = vec4(halfSize, min(radiusBorderBlurSweep.x, min(halfSize.x, halfSize.y)), radiusBorderBlurSweep.y);
    effects = vec4(originKindGrey.zw, max(radiusBorderBlurSweep.z, pixel), radiusBorderBlurSweep.w);
    gl_Position = vec4((mat2(axes) * local + originKindGrey.xy) / screenSize * 2.0 - 1.0, 0.0, 1.0);
}
)";

/// Needs PICTURE and RING, which say whether the batch has any: a software renderer pays for every branch at
/// every pixel.
constexpr std::string_view QuadFragmentShader = R"(
in vec2 point;
in vec2 uv;
in vec4 face;
flat in vec4 border;
flat in vec4 clip;
flat in vec4 outline;
flat in vec4 effects;
uniform sampler2D glyphs;
uniform sampler2D picture;
out vec4 color;

const float Lettering = 1.0;
const float Turn = 6.2831853;

float distanceToOutline() {
    vec2 corner = abs(point) - outline.xy + outline.z;
    return length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - outline.z;
}

float inside(float away) { return smoothstep(0.0, 1.0, 0.5 - away / effects.z); }

float swept() {
    float angle = atan(-point.x * sign(effects.w), -point.y) + Turn / 2.0;
    return inside((angle - abs(effects.w) * Turn) * length(point));
}

void main() {
    color = face;
    if (!PICTURE && effects.x == Lettering) {
        color *= textureLod(glyphs, uv, 0.0).r;
    } else {
        if (PICTURE) color *= textureLod(picture, uv, 0.0);
        float away = distanceToOutline();
        if (outline.w > 0.0) color = mix(border + color * (1.0 - border.a), color, inside(away + outline.w));
        color *= inside(away);
    }
    if (RING && effects.w < 1.0) color *= effects.x == Lettering ? 1.0 : swept();
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), effects.y);
    vec2 within = step(clip.xy, gl_FragCoord.xy) * step(gl_FragCoord.xy, clip.zw);
    color *= within.x * within.y;
}
)";

// The features become constants in the source, so a program without them has no such branch left
// to take at run time.
Gl::Program QuadProgram(std::size_t features) {
    const auto define = [features](const char* name, std::size_t feature) {
        return std::string("#define ") + name + (features & feature ? " true\n" : " false\n");
    };
    return {
        QuadVertexShader,
        define("PICTURE", HasPicture) + define("RING", HasRing) + std::string(QuadFragmentShader)};
}

std::string_view BytesOf(const std::vector<Quad>& quads) {
    return {reinterpret_cast<const char*>(quads.data()), quads.size() * sizeof(Quad)};
}

} // namespace

// A program's place in the array must equal its feature bits, since DrawBatch uses them as the
// index. The ten fours describe the ten vectors of a Quad.
WidgetPass::WidgetPass()
    : programs{QuadProgram(0), QuadProgram(HasPicture), QuadProgram(HasRing), QuadProgram(HasPicture | HasRing)},
      instances(array, Gl::VertexBuffer::Step::PerInstance, 0, {4, 4, 4, 4, 4, 4, 4, 4, 4, 4}) {
    glyphs.Bind(GlyphUnit);
    // The storage is allocated once at the full size of the atlas; Upload only replaces texels in
    // it.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, GlyphAtlas::Side, GlyphAtlas::Side);
}

void WidgetPass::Draw(const DrawList& list) {
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // The shader puts out premultiplied colours, so the source must not be multiplied by its alpha
    // again.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindVertexArray(array);
    Upload(list.atlas);

    std::size_t drawn = 0;
    // The uses must be in ascending order of `quad`. With pictures at 3 and 7 among 10 quads, the
    // batches are 0-2, 3, 4-6, 7 and 8-9.
    for (const DrawList::PictureUse& use : list.pictures) {
        DrawBatch(list, drawn, use.quad);
        pictures.Of(*use.picture, use.width).Bind(PictureUnit);
        DrawBatch(list, use.quad, use.quad + 1);
        drawn = use.quad + 1;
    }
    DrawBatch(list, drawn, list.quads.size());
    // Comes after the last batch, since it may free textures.
    pictures.EndFrame();
    glDisable(GL_BLEND);
    drawnQuads = list.quads;
    drawnPictures = list.pictures;
}

bool WidgetPass::HasDrawn(const DrawList& list) const {
    using Use = DrawList::PictureUse;
    // The revision stands in for comparing the atlas's texels.
    return glyphRevision == list.atlas.revision() && BytesOf(drawnQuads) == BytesOf(list.quads) &&
        std::ranges::equal(drawnPictures, list.pictures, {}, &Use::picture, &Use::picture);
}

void WidgetPass::Upload(const GlyphAtlas& atlas) {
    // Binds even if nothing has changed, because the batches sample this unit.
    glyphs.Bind(GlyphUnit);
    // Stores the new revision and compares the old one with it in one go.
    if (std::exchange(glyphRevision, atlas.revision()) == atlas.revision()) return;
    // A texel is one byte, so this counts the rows that the atlas holds, and only those are sent.
    const int rows = static_cast<int>(atlas.rows().size()) / GlyphAtlas::Side;
    glTexSubImage2D(
        GL_TEXTURE_2D, 0, 0, 0, GlyphAtlas::Side, rows, GL_RED, GL_UNSIGNED_BYTE, atlas.rows().data());
}

void WidgetPass::DrawBatch(const DrawList& list, std::size_t first, std::size_t end) const {
    // An empty batch arises between adjacent pictures, and front() needs at least one quad.
    if (first == end) return;
    const std::span quads = std::span(list.quads).subspan(first, end - first);
    // Draw passes a picture in a batch of its own, so the first quad speaks for all.
    const bool isPicture = quads.front().kind == Quad::Pictured;
    const bool hasRing = std::ranges::any_of(quads, [](const Quad& quad) { return quad.sweep < 1; });
    const Gl::Program& program = programs[(isPicture ? HasPicture : 0) | (hasRing ? HasRing : 0)];
    program.Use();
    // Uniforms belong to a program, so whichever of the four is in use needs its own.
    program.Set("screenSize", list.screenSize);
    program.Set("glyphs", static_cast<int>(GlyphUnit));
    program.Set("picture", static_cast<int>(PictureUnit));
    instances.Upload(quads);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(quads.size()));
}

} // namespace Engine
