/*
 * Decodes MP4 films from memory with FFmpeg. Input serves the bytes to FFmpeg, and a Track pulls
 * the packets of one stream out of it and decodes them frame after frame. A film holds a track for
 * its pictures and moves it along as frames are asked for, while its sound is decoded in one go by
 * a track of its own and answered as a WAVE file. Tracks only view the bytes, so the film's string
 * must outlive them. Films that can't be decoded end in a std::runtime_error.
 */
#include "engine/device/Film.h"

#include "engine/device/Ffmpeg.h"

namespace Engine {
namespace {
constexpr int MOST_PIXELS = 4096 * 4096;
constexpr double LONGEST_SOUND = 600;  // seconds; it is held whole

void Need(bool holds, const char* otherwise) {
  if (!holds) throw std::runtime_error(otherwise);
}

// Lets FFmpeg read a film from memory, and from nowhere else.
class Input {
 public:
  explicit Input(std::string_view bytes) : bytes(bytes) {
    static constexpr int BUFFER = 1 << 16;
    stream = av.avio_alloc_context(static_cast<unsigned char*>(av.av_malloc(BUFFER)), BUFFER, 0, this, Read,
                                   nullptr, Seek);
    File = av.avformat_alloc_context();
    // With a stream already in place, FFmpeg reads through the callbacks and opens nothing by
    // name.
    File->pb = stream;
    // On failure FFmpeg frees the context and sets File to null.
    av.avformat_open_input(&File, "", av.av_find_input_format("mp4"), nullptr);
  }
  // The film goes first, as it still refers to the stream. The buffer is freed through the stream,
  // because FFmpeg may have put another in place of the first.
  ~Input() {
    av.avformat_close_input(&File);
    av.av_freep(&stream->buffer);
    av.avio_context_free(&stream);
  }
  Input(const Input&) = delete;

  AVFormatContext* File;  // null when it is none

 private:
  static int Read(void* self, std::uint8_t* to, int most) {
    Input& input = *static_cast<Input*>(self);
    // Copies at most what is left. `at` must not pass the end, or copy would throw; Seek keeps to
    // that.
    const size_t count = input.bytes.copy(reinterpret_cast<char*>(to), most, input.at);
    input.at += count;
    return count > 0 ? int(count) : AVERROR_EOF;
  }
  static std::int64_t Seek(void* self, std::int64_t to, int from) {
    Input& input = *static_cast<Input*>(self);
    const auto size = std::int64_t(input.bytes.size());
    // This asks for the size and moves nothing.
    if (from == AVSEEK_SIZE) return size;
    if ((from & ~AVSEEK_FORCE) != SEEK_SET || to < 0 || to > size) return -1;
    input.at = size_t(to);
    return to;
  }

  const Ffmpeg& av = Ffmpeg::Get();
  std::string_view bytes;
  size_t at = 0;
  AVIOContext* stream;
};

// Decoders answer samples of 16 bits or floats, with the channels side by side or apart.
std::int16_t SampleOf(const AVFrame& frame, int index, int channel) {
  const bool isApart = frame.format == AV_SAMPLE_FMT_FLTP || frame.format == AV_SAMPLE_FMT_S16P;
  const std::uint8_t* data = frame.extended_data[isApart ? channel : 0];
  // Side by side, with two channels, sample 3 of channel 1 stands at 3 * 2 + 1 = 7.
  const int at = isApart ? index : index * frame.ch_layout.nb_channels + channel;
  if (frame.format == AV_SAMPLE_FMT_S16 || frame.format == AV_SAMPLE_FMT_S16P)
    return reinterpret_cast<const std::int16_t*>(data)[at];
  // Samples of any other format become silence.
  if (frame.format != AV_SAMPLE_FMT_FLT && frame.format != AV_SAMPLE_FMT_FLTP) return 0;
  // Floats beyond -1 and 1 are cut off first, since they would not fit into 16 bits. 0.5 becomes
  // 16383.
  return std::int16_t(std::fmax(-1.f, std::fmin(1.f, reinterpret_cast<const float*>(data)[at])) * 32767);
}

std::string WaveFile(const std::vector<std::int16_t>& stereo, int rate) {
  const auto size = std::uint32_t(stereo.size() * 2);
  // Copies the numbers as they lie in memory, which suits WAVE on little-endian machines.
  const auto numbers = [](std::initializer_list<std::uint32_t> list) {
    return std::string(reinterpret_cast<const char*>(list.begin()), list.size() * 4);
  };
  // Each packs two fields of 16 bits, the first in the lower half: format 1 with 2 channels, and 4
  // bytes for each pair of samples with 16 bits each.
  static constexpr std::uint32_t PLAIN_STEREO = 1 | 2 << 16, FOUR_BYTES_OF_16_BITS = 4 | 16 << 16;
  // The header has 44 bytes, and its first size counts all that follows the first 8, hence 36 and
  // the samples.
  return "RIFF" + numbers({36 + size}) + "WAVEfmt " +
         numbers({16, PLAIN_STEREO, std::uint32_t(rate), std::uint32_t(rate) * 4, FOUR_BYTES_OF_16_BITS}) +
         "data" + numbers({size}) + std::string(reinterpret_cast<const char*>(stereo.data()), size);
}
}  // namespace

// One of a film's two streams, its pictures or its sound, decoded frame after frame.
class Film::Track {
 public:
  // Doesn't throw when the stream is missing or can't be decoded: `stream` then stays null, and
  // IsThere tells. The other methods need a track that is there.
  Track(std::string_view bytes, AVMediaType kind) : input(bytes) {
    const AVCodec* codec = nullptr;
    const int index = input.File ? av.av_find_best_stream(input.File, kind, -1, -1, &codec, 0) : -1;
    if (index < 0) return;
    decoder = av.avcodec_alloc_context3(codec);
    av.avcodec_parameters_to_context(decoder, input.File->streams[index]->codecpar);
    // Must be set before the decoder opens and reads pictures; larger ones are then refused.
    decoder->max_pixels = MOST_PIXELS;
    if (av.avcodec_open2(decoder, codec, nullptr) == 0) stream = input.File->streams[index];
  }
  ~Track() {
    av.sws_freeContext(scaler);
    av.av_frame_free(&present);
    av.av_frame_free(&coming);
    av.av_packet_free(&packet);
    av.avcodec_free_context(&decoder);
  }

  // A stream of unknown length has a negative duration and counts as missing too.
  bool IsThere() const { return stream && GetLength() > 0; }
  double GetLength() const { return Seconds(stream->duration); }
  const AVFrame& GetFrame() const { return *present; }
  double GetTime() const { return Seconds(present->best_effort_timestamp); }
  // The average over the film: 300 frames in 10 seconds make 30. At least one frame is assumed, so
  // that ReadFrame can divide by the rate.
  double GetRate() const { return double(std::max<std::int64_t>(1, stream->nb_frames)) / GetLength(); }

  // Decodes the next frame. False at the film's end, where the last frame stays.
  bool Next() {
    // The decoder asks for more packets until it can give a frame.
    int result;
    while ((result = av.avcodec_receive_frame(decoder, coming)) == AVERROR(EAGAIN)) Feed();
    if (result == AVERROR_EOF) return false;
    Need(result == 0, "the film is damaged");
    // Decoding empties the frame it is given, so it works on `coming`, and `present` survives the
    // film's end.
    std::swap(present, coming);
    return true;
  }
  // Goes to the last frame at or before this time that can be decoded without those before it.
  void Rewind(double time) {
    // Dividing by the length of one tick turns seconds into the stream's ticks: with ticks of
    // 1/15360 second, 2 seconds are 30720.
    av.av_seek_frame(input.File, stream->index, std::int64_t(time / Seconds(1)), AVSEEK_FLAG_BACKWARD);
    // Drops frames from before the jump, and lets a decoder that had reached the end go on.
    av.avcodec_flush_buffers(decoder);
    Need(Next(), "the film is cut off");
  }

  Bitmap GetPixels() {
    static constexpr size_t SLACK = 64;  // it converts in whole blocks
    const int width = present->width, height = present->height;
    // The scaler is used again while size and format stay the same.
    scaler = av.sws_getCachedContext(scaler, width, height, AVPixelFormat(present->format), width, height,
                                     AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
    Need(scaler, "the film's pictures are of an unknown kind");
    const size_t size = size_t(width) * height * 4;
    Bitmap bitmap{width, height, std::vector<std::uint8_t>(size + SLACK)};
    std::uint8_t* const planes[4] = {bitmap.Pixels.data()};
    const int strides[4] = {width * 4};
    av.sws_scale(scaler, present->data, present->linesize, 0, height, planes, strides);
    // Takes the slack off again, leaving four bytes for each pixel.
    bitmap.Pixels.resize(size);
    return bitmap;
  }

 private:
  double Seconds(std::int64_t ticks) const { return double(ticks) * av_q2d(stream->time_base); }
  void Feed() {
    // When no packet can be read, the decoder gets null, which makes it give out the frames it
    // still holds. Packets of other streams are dropped.
    const bool isRead = av.av_read_frame(input.File, packet) == 0;
    const bool isOurs = !isRead || packet->stream_index == stream->index;
    const int result = isOurs ? av.avcodec_send_packet(decoder, isRead ? packet : nullptr) : 0;
    av.av_packet_unref(packet);
    Need(result == 0, "the film is damaged");
  }

  // Must stand before the packet and the frames, whose initialisers use it.
  const Ffmpeg& av = Ffmpeg::Get();
  Input input;
  AVStream* stream = nullptr;
  AVCodecContext* decoder = nullptr;
  SwsContext* scaler = nullptr;
  AVPacket* packet = av.av_packet_alloc();
  AVFrame *present = av.av_frame_alloc(), *coming = av.av_frame_alloc();
};

Film::Film(std::string given)
    : bytes(std::move(given)), pictures(std::make_unique<Track>(bytes, AVMEDIA_TYPE_VIDEO)) {
  // Decoding the first frame here gives ReadFrame a present frame to start from.
  Need(pictures->IsThere() && pictures->Next(), "this is no film that can be played");
  length = pictures->GetLength();
}

Film::~Film() = default;

std::string Film::ReadSound() const {
  Track track(bytes, AVMEDIA_TYPE_AUDIO);
  if (!track.IsThere()) return {};
  std::vector<std::int16_t> stereo;
  // The limit is checked between frames, so the sound may run over by a part of one. At 48000
  // samples a second it is 57600000 numbers.
  while (track.Next() && stereo.size() < 2 * LONGEST_SOUND * track.GetFrame().sample_rate) {
    const AVFrame& frame = track.GetFrame();
    // A single channel goes to both sides; of more than two, the first two are taken.
    for (int i = 0; i < frame.nb_samples; ++i)
      for (const int channel : {0, std::min(1, frame.ch_layout.nb_channels - 1)})
        stereo.push_back(SampleOf(frame, i, channel));
  }
  return stereo.empty() ? "" : WaveFile(stereo, track.GetFrame().sample_rate);
}

std::optional<Film::Frame> Film::ReadFrame(double time) {
  static constexpr double FAR_AHEAD = 2, NEAR = 1e-6;  // seconds
  const double rate = pictures->GetRate();
  // Going back needs a rewind, and far ahead it saves decoding all that lies between. Nearer
  // frames are reached by decoding on.
  if (time + NEAR < pictures->GetTime() || time > pictures->GetTime() + FAR_AHEAD) pictures->Rewind(time);
  // Goes on while the next frame is already due. At 25 frames a second, a time of 1.05 moves from
  // the frame at 1.00 to that at 1.04 and stays there. NEAR makes up for rounding.
  while (pictures->GetTime() + 1 / rate <= time + NEAR && pictures->Next()) {
  }
  const int number = int(std::lround(pictures->GetTime() * rate));
  // The same frame as last time is answered with nothing, which saves converting its pixels.
  if (std::exchange(answered, number) == number) return std::nullopt;
  return Frame{number, pictures->GetPixels()};
}
}  // namespace Engine
