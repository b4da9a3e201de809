/*
 * Opens each installed font file twice, with FreeType for metrics and bitmaps and with HarfBuzz
 * for shaping. Both number the glyphs alike, so an index from Shape or IconGlyph can go straight
 * to Rasterise. The fonts and the icon names are loaded on first use and stay until the program
 * ends. Rasterise is const but sets the size of the shared FreeType face, so calls for one font
 * must not overlap.
 */
#include "engine/widgets/text/Font.h"

#include "engine/core/Files.h"

#include <algorithm>
#include <freetype/freetype.h>
#include <freetype/ftglyph.h>
#include <freetype/ftstroke.h>
#include <hb.h>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

constexpr std::string_view IconPackage = "python-qtawesome-common";

// The release function is part of the type, so an owner needs no deleter argument and a null
// pointer is never released.
template <class T, auto Release>
using Owned = std::unique_ptr<T, std::integral_constant<decltype(Release), Release>>;

std::runtime_error MissingFontFile(const std::filesystem::path& file, std::string_view package) {
    return std::runtime_error(
        "Can't read " + file.string() + ": install the package " + std::string(package));
}

/// Some releases of Debian add the font's version to the names of its files.
std::filesystem::path IconFile(std::string_view extension) {
    const std::filesystem::path folder = "/usr/share/python-qtawesome/fonts";
    const std::string start = "materialdesignicons6-webfont";
    // With an error code, a folder that can't be opened gives an empty range instead of an
    // exception, and the error below can name the package.
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) {
        const std::filesystem::path& file = entry.path();
        if (file.extension() == extension && file.filename().string().starts_with(start)) return file;
    }
    throw MissingFontFile(folder / (start + "*" + std::string(extension)), IconPackage);
}

std::map<std::string, std::string, std::less<>> LoadIconCodePoints() {
    const std::filesystem::path file = IconFile(".json");
    const auto text = Files::Read(file);
    if (!text) throw MissingFontFile(file, IconPackage);
    return nlohmann::json::parse(*text);
}

void Widen(FT_Library library, FT_Glyph& glyph, int pixels) {
    FT_Stroker stroker = nullptr;
    FT_Stroker_New(library, &stroker);
    // FreeType takes the radius in 64ths of a pixel, so 2 pixels are 128.
    FT_Stroker_Set(stroker, pixels * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Keeps only the outer border, which makes the glyph grow and not turn into a hollow line. The
    // call frees the old glyph and puts the new one into the caller's pointer.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
}

Font::Bitmap CopyOf(const FT_BitmapGlyphRec& glyph) {
    const FT_Bitmap& source = glyph.bitmap;
    Font::Bitmap bitmap{
        glyph.left, glyph.top, static_cast<int>(source.width), static_cast<int>(source.rows), {}};
    for (int row = 0; row < bitmap.height; ++row) {
        // Rows lie `pitch` bytes apart, which may be more than the width, so they are copied one
        // by one to leave no padding in `coverage`.
        const std::uint8_t* const first = source.buffer + row * source.pitch;
        bitmap.coverage.insert(bitmap.coverage.end(), first, first + bitmap.width);
    }
    return bitmap;
}

} // namespace

// Members are destroyed from last to first. The face must go before the library, because
// FT_Done_FreeType also frees the faces that are still open.
struct Font::Libraries {
    Owned<FT_LibraryRec_, FT_Done_FreeType> freeType;
    Owned<FT_FaceRec_, FT_Done_Face> face;
    Owned<hb_font_t, hb_font_destroy> shaper;

    float ToEm(long fontUnits) const { return static_cast<float>(fontUnits) / face->units_per_EM; }
};

// One call of each is enough: Of builds the fonts of all typefaces together, and IconGlyph reads
// the whole list of names whatever it is asked for.
void Font::LoadAll() {
    Of(Typeface::Text);
    IconGlyph("");
}

const Font& Font::Of(Typeface typeface) {
    // The order must match Typeface, whose value is the index. If one font throws, the array
    // counts as not built, and the next call tries again.
    static const Font fonts[] = {
        {"/usr/share/fonts/opentype/inter/Inter-Medium.otf", "fonts-inter", 1.3f},
        {"/usr/share/fonts/opentype/inter/Inter-Bold.otf", "fonts-inter", 1.3f},
        {"/usr/share/fonts/opentype/bebas-neue/BebasNeue-Bold.otf", "fonts-bebas-neue", 1},
        {IconFile(".ttf"), IconPackage, 1},
    };
    return fonts[static_cast<std::size_t>(typeface)];
}

std::optional<std::uint32_t> Font::IconGlyph(std::string_view name) {
    static const auto codePoints = LoadIconCodePoints();
    const auto found = codePoints.find(name);
    if (found == codePoints.end()) return std::nullopt;
    // The names map to hexadecimal text, so F0001 is read as 0xF0001.
    return FT_Get_Char_Index(
        Of(Typeface::Icons).libraries->face.get(), std::stoul(found->second, nullptr, 16));
}

Font::Font(const std::filesystem::path& file, std::string_view package, float lineHeight)
    : libraries(std::make_unique<Libraries>()), ownLineHeight(lineHeight) {
    FT_Library freeType = nullptr;
    FT_Init_FreeType(&freeType);
    libraries->freeType.reset(freeType);
    FT_Face face = nullptr;
    // The library already has its owner here, so this throw releases it.
    if (FT_New_Face(freeType, file.c_str(), 0, &face) != 0) throw MissingFontFile(file, package);
    libraries->face.reset(face);

    const Owned<hb_blob_t, hb_blob_destroy> blob(hb_blob_create_from_file(file.c_str()));
    const Owned<hb_face_t, hb_face_destroy> shaperFace(hb_face_create(blob.get(), 0));
    // HarfBuzz counts references: the font keeps its face and the face keeps the blob, so the
    // local owners may let go. No scale is set, which leaves positions in font units, as ToEm
    // expects.
    libraries->shaper.reset(hb_font_create(shaperFace.get()));

    // Unscaled metrics are in font units too. The top of a flat letter such as H gives the height
    // of capitals.
    FT_Load_Char(face, 'H', FT_LOAD_NO_SCALE);
    ownCapHeight = libraries->ToEm(face->glyph->metrics.horiBearingY);
    // The descender is negative: with 1000 units per em, 950 and -250 give a middle of 0.35.
    ownMiddle = libraries->ToEm(face->ascender + face->descender) / 2;
}

Font::~Font() = default;

// Index 0 stands for the missing glyph.
bool Font::Has(char32_t character) const { return FT_Get_Char_Index(libraries->face.get(), character) != 0; }

std::vector<Font::Glyph> Font::Shape(std::u32string_view text) const {
    const Owned<hb_buffer_t, hb_buffer_destroy> buffer(hb_buffer_create());
    // Characters added one at a time don't set the content type, and guessing the script and
    // direction needs it.
    hb_buffer_set_content_type(buffer.get(), HB_BUFFER_CONTENT_TYPE_UNICODE);
    // The position serves as the cluster, so each glyph can be traced back to its character.
    for (std::uint32_t i = 0; i < text.size(); ++i) hb_buffer_add(buffer.get(), text[i], i);
    hb_buffer_guess_segment_properties(buffer.get());
    hb_shape(libraries->shaper.get(), buffer.get(), nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* const positions = hb_buffer_get_glyph_positions(buffer.get(), nullptr);
    std::vector<Glyph> glyphs;
    for (unsigned i = 0; i < count; ++i) {
        // After shaping, `codepoint` holds a glyph index and no longer a character.
        glyphs.push_back({infos[i].codepoint, infos[i].cluster, libraries->ToEm(positions[i].x_advance)});
    }
    return glyphs;
}

Font::Bitmap Font::Rasterise(std::uint32_t glyph, int pixels, int outline) const {
    const FT_Face face = libraries->face.get();
    FT_Set_Pixel_Sizes(face, 0, pixels);
    FT_Glyph image = nullptr;
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING) != 0 || FT_Get_Glyph(face->glyph, &image) != 0)
        return {};
    if (outline > 0) Widen(libraries->freeType.get(), image, outline);

    // A 16.16 matrix that doubles x only. It comes after the widening, so an outline of 3 pixels
    // covers 6 columns but 3 rows, and `left` and `width` count columns while `top` and `height`
    // count pixels.
    const FT_Matrix oversample{Oversampling << 16, 0, 0, 1 << 16};
    FT_Glyph_Transform(image, &oversample, nullptr);
    const bool rendered = FT_Glyph_To_Bitmap(&image, FT_RENDER_MODE_NORMAL, nullptr, true) == 0;
    // Takes ownership only now, because a successful conversion replaces the glyph behind `image`.
    // After a failure it is still the outline, which must be freed as well.
    const Owned<FT_GlyphRec_, FT_Done_Glyph> owner(image);
    return rendered ? CopyOf(*reinterpret_cast<FT_BitmapGlyph>(image)) : Bitmap{};
}

} // namespace Engine
