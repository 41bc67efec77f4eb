/*
 * Turns RGBA pictures into the encoder's colour format and writes them with one track of sound to
 * an MP4 film. The constructor opens the picture encoder, the sound encoder, the file and its
 * header, in that order. Then `add` encodes a picture and the sound up to its end, so that both
 * tracks grow side by side. `finish` must come once after the last picture: it sends the rest of
 * the sound, empties both encoders and writes the trailer, which the destructor doesn't do. One
 * film picture may go to several writers, as `add` works on a clone.
 */
#include "films/FilmWriter.h"

#include <algorithm>
#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace films {

namespace {

// The libraries report faults as negative numbers; any other result is passed through.
int check(int result, const char* what) {
    if (result < 0)
        throw std::runtime_error(std::string("can't ") + what);
    return result;
}

FilmPicture make_frame() {
    return {av_frame_alloc(), [](AVFrame* frame) { av_frame_free(&frame); }};
}

} // namespace

// `rgba` must hold 4 * width * height bytes. Nothing is shared between calls, as each makes a
// scaler of its own.
FilmPicture to_film_picture(std::span<const uint8_t> rgba, int width, int height) {
    FilmPicture picture = make_frame();
    picture->width = width;
    picture->height = height;
    picture->format = AV_PIX_FMT_YUV420P;
    // The size and format must be set before this, since the buffer is measured by them.
    check(av_frame_get_buffer(picture.get(), 0), "make a picture");
    // The size stays the same; the scaler is here to change the colour format, which keeps colour
    // at half the resolution.
    SwsContext* scaler = sws_getContext(width, height, AV_PIX_FMT_RGBA, width, height, AV_PIX_FMT_YUV420P,
        SWS_BILINEAR | SWS_ACCURATE_RND | SWS_BITEXACT, nullptr, nullptr, nullptr);
    const uint8_t* const rows[] = {rgba.data()};
    const int strides[] = {4 * width};
    sws_scale(scaler, rows, strides, 0, height, picture->data, picture->linesize);
    sws_freeContext(scaler);
    return picture;
}

// Owns all that the libraries allocate. The two counters are also the next time stamps, in samples
// and in pictures.
struct FilmWriter::Impl {
    AVFormatContext* film = nullptr;
    AVCodecContext *pictures = nullptr, *sounds = nullptr;
    AVPacket* packet = av_packet_alloc();
    std::vector<float> sound;
    size_t soundDone = 0;
    int64_t picturesDone = 0;

    // Runs also when the writer's constructor throws halfway, so any of the pointers may still be
    // null. The file is closed before `film`, which holds it, is freed.
    ~Impl() {
        av_packet_free(&packet);
        avcodec_free_context(&pictures);
        avcodec_free_context(&sounds);
        if (film)
            avio_closep(&film->pb);
        avformat_free_context(film);
    }

    void open(AVCodecContext* encoder, AVDictionary* options) {
        // MP4 keeps the encoders' setup in the file's header and not in the packets, which the
        // first flag asks for. It has no effect after the encoder is opened.
        encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
        const int result = avcodec_open2(encoder, nullptr, &options);
        // Freed before the check, which may throw.
        av_dict_free(&options);
        check(result, "open an encoder");
        AVStream* stream = avformat_new_stream(film, nullptr);
        stream->time_base = encoder->time_base;
        check(avcodec_parameters_from_context(stream->codecpar, encoder), "add a stream");
    }

    /// Null ends it.
    void encode(AVCodecContext* encoder, const AVFrame* frame) {
        check(avcodec_send_frame(encoder, frame), "encode");
        // An encoder may hold frames back and later give several packets at once, so all that are
        // ready are taken. A negative result here means that it wants more input or has ended.
        while (avcodec_receive_packet(encoder, packet) >= 0) {
            // Relies on the constructor opening the pictures first, which makes them stream 0.
            packet->stream_index = encoder == pictures ? 0 : 1;
            // Writing the header may change a stream's time base, so stamps are converted from the
            // encoder's.
            av_packet_rescale_ts(packet, encoder->time_base, film->streams[packet->stream_index]->time_base);
            check(av_interleaved_write_frame(film, packet), "write");
        }
    }

    void addSound(size_t until) {
        // Goes in whole encoder frames and so may pass `until`. With 1024 samples a frame and 25
        // pictures a second, the first picture asks for 1764 and gets 2048. Only the last frame of
        // the sound may be shorter. Sound that ends early just leaves the rest of the film silent.
        for (until = std::min(until, sound.size()); soundDone < until;) {
            const size_t count = std::min(sound.size() - soundDone, static_cast<size_t>(sounds->frame_size));
            const FilmPicture frame = make_frame();
            frame->nb_samples = static_cast<int>(count);
            frame->format = sounds->sample_fmt;
            frame->sample_rate = sounds->sample_rate;
            frame->pts = static_cast<int64_t>(soundDone);
            av_channel_layout_copy(&frame->ch_layout, &sounds->ch_layout);
            check(av_frame_get_buffer(frame.get(), 0), "make a sound");
            std::copy_n(&sound[soundDone], count, reinterpret_cast<float*>(frame->data[0]));
            encode(sounds, frame.get());
            soundDone += count;
        }
    }
};

FilmWriter::FilmWriter(
    const std::string& path, int width, int height, int pictureRate, std::vector<float> sound, int soundRate)
    : impl(std::make_unique<Impl>()) {
    av_log_set_level(AV_LOG_ERROR);
    check(avformat_alloc_output_context2(&impl->film, nullptr, "mp4", path.c_str()), "write MP4");
    impl->film->flags |= AVFMT_FLAG_BITEXACT;
    impl->sound = std::move(sound);

    const AVCodec* h264 = avcodec_find_encoder_by_name("libx264");
    const AVCodec* aac = avcodec_find_encoder_by_name("aac");
    if (!h264 || !aac)
        throw std::runtime_error("lacks an encoder");
    AVCodecContext* pictures = impl->pictures = avcodec_alloc_context3(h264);
    pictures->width = width;
    pictures->height = height;
    pictures->pix_fmt = AV_PIX_FMT_YUV420P;
    pictures->time_base = {1, pictureRate};
    pictures->framerate = {pictureRate, 1};
    pictures->thread_count = 1; // several give another film each time
    AVDictionary* options = nullptr;
    av_dict_set(&options, "preset", "veryfast", 0);
    av_dict_set(&options, "tune", "animation", 0);
    av_dict_set(&options, "crf", "21", 0);
    impl->open(pictures, options);

    AVCodecContext* sounds = impl->sounds = avcodec_alloc_context3(aac);
    sounds->sample_fmt = AV_SAMPLE_FMT_FLTP;
    sounds->sample_rate = soundRate;
    sounds->ch_layout = AV_CHANNEL_LAYOUT_MONO;
    sounds->time_base = {1, soundRate};
    sounds->bit_rate = 96'000;
    impl->open(sounds, nullptr);

    // Both streams must exist before the header is written, and the header before any packet.
    check(avio_open(&impl->film->pb, path.c_str(), AVIO_FLAG_WRITE), "write the file");
    check(avformat_write_header(impl->film, nullptr), "write the file");
}

FilmWriter::~FilmWriter() = default;

void FilmWriter::add(const FilmPicture& picture) {
    // Another film may show the same picture, at another time.
    const FilmPicture own(av_frame_clone(picture.get()), [](AVFrame* frame) { av_frame_free(&frame); });
    own->pts = impl->picturesDone++;
    impl->encode(impl->pictures, own.get());
    const auto& [seconds, rate] = impl->pictures->time_base;
    // Computed from the total and not added up, so rounding can't pile up: at 24 pictures a
    // second, 44100 samples give 1837 after the first and 3675 after the second.
    impl->addSound(static_cast<size_t>(impl->picturesDone * impl->sounds->sample_rate * seconds / rate));
}

void FilmWriter::finish() {
    impl->addSound(impl->sound.size());
    // Null makes the encoders give out what they still hold; this has to reach the file before the
    // trailer.
    impl->encode(impl->pictures, nullptr);
    impl->encode(impl->sounds, nullptr);
    check(av_write_trailer(impl->film), "write the file");
}

} // namespace films
