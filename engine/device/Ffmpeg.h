// Ffmpeg: its functions, loaded when the first film or GIF is opened. Linked like other libraries, it would
// add a tenth of a second and many megabytes to every start.
#pragma once
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace Engine {
class Ffmpeg {
 public:
  // May be called from any thread. Throws std::runtime_error when FFmpeg isn't installed.
  static const Ffmpeg& Get();

 private:
  Ffmpeg() { av_log_set_level(AV_LOG_QUIET); }
  static void* Find(const char* name);

 public:
#define FUNCTION(name) decltype(&::name) name = reinterpret_cast<decltype(&::name)>(Find(#name))
  FUNCTION(av_find_best_stream);
  FUNCTION(av_find_input_format);
  FUNCTION(av_frame_alloc);
  FUNCTION(av_frame_free);
  FUNCTION(av_freep);
  FUNCTION(av_log_set_level);
  FUNCTION(av_malloc);
  FUNCTION(av_packet_alloc);
  FUNCTION(av_packet_free);
  FUNCTION(av_packet_unref);
  FUNCTION(av_read_frame);
  FUNCTION(av_seek_frame);
  FUNCTION(avcodec_alloc_context3);
  FUNCTION(avcodec_find_decoder);
  FUNCTION(avcodec_flush_buffers);
  FUNCTION(avcodec_free_context);
  FUNCTION(avcodec_open2);
  FUNCTION(avcodec_parameters_to_context);
  FUNCTION(avcodec_receive_frame);
  FUNCTION(avcodec_send_packet);
  FUNCTION(avformat_alloc_context);
  FUNCTION(avformat_close_input);
  FUNCTION(avformat_open_input);
  FUNCTION(avio_alloc_context);
  FUNCTION(avio_context_free);
  FUNCTION(sws_freeContext);
  FUNCTION(sws_getCachedContext);
  FUNCTION(sws_scale);
#undef FUNCTION
};
}  // namespace Engine
