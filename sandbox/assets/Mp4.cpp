/*
 * Builds a film in memory from nested boxes, strings that begin with their own length. Write puts
 * the file's kind first, then the frames and the sound as one block, then the tables that describe
 * them. PicturesOf and SoundOf turn the two kinds of media into a Track, whose Write makes its
 * tables. Those tables hold positions counted from the start of the file, so whatever precedes the
 * media must have its final size before the tracks are made.
 */
#include "sandbox/assets/Mp4.h"

namespace Sandbox {
namespace {

constexpr size_t FILM_RATE = 1000, ONE = 1 << 16;  // ticks a second; 1.0 as a number with a fixed point

// Writes each number in four bytes, the highest first.
std::string Words(std::initializer_list<size_t> words) {
  // Only the lowest 32 bits of a number are written, so sizes and positions have to stay below 4
  // GiB.
  std::string bytes;
  for (const size_t word : words)
    for (int shift = 24; shift >= 0; shift -= 8) bytes += char(word >> shift);
  return bytes;
}

// Two 16-bit numbers share one word: 640 and 360 give 0x02800168. A larger low number would spill
// into the high one.
std::string Pair(size_t high, size_t low) {
  return Words({high << 16 | low});
}

std::string Zeros(size_t count) {
  return std::string(count, '\0');
}

// The length counts its own four bytes and the four letters of the kind, so an empty box is 8
// long.
std::string Box(const char* kind, const std::string& content) {
  return Words({8 + content.size()}) + kind + content;
}

// The unit matrix. Its last number has 30 bits after the point, where the others that are set have
// 16.
const std::string UPRIGHT = Words({ONE, 0, 0, 0, ONE, 0, 0, 0, 1 << 30});

// A track's samples lie in one piece, and each lasts one tick.
struct Track {
  size_t Number, Rate, Count, Offset;
  const char* Kind;
  std::string Header, Description, Sizes;
  size_t Width = 0, Height = 0;

  // In ticks of the film, not of the track: 80 frames at 20 a second last 80 * 1000 / 20 = 4000.
  // Multiplying first keeps fractions of a second.
  size_t GetLength() const { return Count * FILM_RATE / Rate; }
  std::string Write() const {
    static constexpr size_t IN_USE = 3, NO_LANGUAGE = 0x55C4;
    // One entry a table is enough: stts gives all samples one tick, stsc puts them in a single
    // chunk, and stco says where it starts.
    const std::string table = Box("stsd", Words({0, 1}) + Description) +
                              Box("stts", Words({0, 1, Count, 1})) + Box("stsc", Words({0, 1, 1, Count, 1})) +
                              Box("stsz", Zeros(4) + Sizes) + Box("stco", Words({0, 1, Offset}));
    const std::string inThisFile = Box("dinf", Box("dref", Words({0, 1}) + Box("url ", Words({1}))));
    const std::string media = Box("mdhd", Words({0, 0, 0, Rate, Count}) + Pair(NO_LANGUAGE, 0)) +
                              Box("hdlr", Zeros(8) + Kind + Zeros(13)) +
                              Box("minf", Header + inThisFile + Box("stbl", table));
    const std::string header = Words({IN_USE, 0, 0, Number, 0, GetLength()}) + Zeros(12) +
                               Pair(Width ? 0 : 256, 0) + UPRIGHT + Words({Width * ONE, Height * ONE});
    return Box("trak", Box("tkhd", header) + Box("mdia", media));
  }
};

Track PicturesOf(const Mp4& film, size_t offset) {
  static constexpr size_t DPI = 72 * ONE, BITS = 24, NO_PALETTE = 0xFFFF;
  // The leading 0 says that sizes differ and a list follows. Sound gives its common size of 2
  // bytes there and needs no list.
  std::string sizes = Words({0, film.Frames.size()});
  for (const std::string& frame : film.Frames) sizes += Words({frame.size()});
  const std::string description = Words({0, 1}) + Zeros(16) + Pair(film.Width, film.Height) +
                                  Words({DPI, DPI, 0}) + Pair(1, 0) + Zeros(30) + Pair(BITS, NO_PALETTE);
  return {1,
          size_t(film.FrameRate),
          film.Frames.size(),
          offset,
          "vide",
          Box("vmhd", Words({1, 0, 0})),
          Box("jpeg", description),
          sizes,
          size_t(film.Width),
          size_t(film.Height)};
}

Track SoundOf(const Mp4& film, size_t offset) {
  static constexpr size_t CHANNELS = 1, BITS = 16;
  // "sowt" means low byte first, the order in which a little-endian machine holds the samples that
  // Write copies. The rate has to fit in 16 bits before the point.
  const std::string description =
      Words({0, 1, 0, 0}) + Pair(CHANNELS, BITS) + Words({0, film.SampleRate * ONE});
  return {2,      size_t(film.SampleRate), film.Samples.size(),      offset,
          "soun", Box("smhd", Zeros(8)),   Box("sowt", description), Words({BITS / 8, film.Samples.size()})};
}

}  // namespace

std::string Mp4::Write() const {
  const std::string kind = Box("ftyp", "isom" + Zeros(4) + "isom");
  // The 8 bytes are the head of the mdat box: 20 + 8 puts the first frame at 28.
  const size_t start = kind.size() + 8;
  std::string data;
  for (const std::string& frame : Frames) data += frame;
  // The sound starts where the frames end, so its position must be taken before the samples are
  // appended to the data.
  const Track pictures = PicturesOf(*this, start), sound = SoundOf(*this, start + data.size());
  data.append(reinterpret_cast<const char*>(Samples.data()), Samples.size() * 2);

  const std::string header = Words({0, 0, 0, FILM_RATE, pictures.GetLength(), ONE}) + Pair(256, 0) +
                             Zeros(8) + UPRIGHT + Zeros(24) + Words({sound.Number + 1});
  return kind + Box("mdat", data) + Box("moov", Box("mvhd", header) + pictures.Write() + sound.Write());
}

}  // namespace Sandbox
