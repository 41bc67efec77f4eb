// Takes the MP4 film apart that comes in as standard input, and writes its pictures and sounds to standard
// output.
//
// Films come from outside. Here a damaged one can't harm the game, a huge or endless one is stopped, and the
// libraries take their 25 MB only while a film plays.

#include "desktop/Video/Messages.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <memory>
#include <span>
#include <string>
#include <sys/resource.h>
#include <unistd.h>
#include <vector>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

using namespace desktop::video;

namespace {

constexpr size_t largestFile = 100 << 20;
constexpr rlim_t mostMemory = 1ull << 30; // whatever a file claims to need
constexpr rlim_t mostTime = 180;          // seconds of the processor
// A film whose pictures need another decoder is refused; one whose sound does plays silently.
constexpr char codecs[] = "h264,mpeg4,aac,mp3,mp3float";

// FFmpeg's release functions take the address of the pointer and set it to null; here that is the
// deleter's own copy.
template<auto release> struct Release {
    template<class T> void operator()(T* object) const { release(&object); }
};
using Frame = std::unique_ptr<AVFrame, Release<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Release<av_packet_free>>;

/// The file in memory, as FFmpeg wants to read it.
struct Source {
    std::span<const uint8_t> file;
    // Where the next read begins, from 0 up to and including the file's size.
    int64_t at = 0;

    static int read(void* self, uint8_t* to, int room) {
        auto& source = *static_cast<Source*>(self);
        const auto left = static_cast<int64_t>(source.file.size()) - source.at;
        // With 10 bytes left and room for 32,768 this gives 10, and the next call reports the end.
        // FFmpeg wants AVERROR_EOF for that, not 0.
        const auto count = std::min<int64_t>(left, room);
        if (count <= 0)
            return AVERROR_EOF;
        std::memcpy(to, source.file.data() + source.at, static_cast<size_t>(count));
        source.at += count;
        return static_cast<int>(count);
    }
    static int64_t seek(void* self, int64_t to, int whence) {
        auto& source = *static_cast<Source*>(self);
        const auto size = static_cast<int64_t>(source.file.size());
        // FFmpeg asks for the length this way; the position stays as it is.
        if (whence == AVSEEK_SIZE)
            return size;
        if (whence != SEEK_SET || to < 0 || to > size)
            return AVERROR(EINVAL);
        return source.at = to;
    }
};

bool write_all(const void* data, size_t size) {
    for (const auto* at = static_cast<const char*>(data); size > 0;) {
        // A pipe may take a part: if 65,536 of 100,000 bytes went out, the next round writes the
        // other 34,464.
        const ssize_t count = write(STDOUT_FILENO, at, size);
        if (count <= 0)
            return false;
        at += count;
        size -= static_cast<size_t>(count);
    }
    return true;
}

/// False when nobody listens any more.
bool send(Message message, const void* data, size_t size) {
    message.size = static_cast<uint32_t>(size);
    // The header goes out as it lies in memory, so the receiving program has to share the layout
    // of Message. Its size tells how many bytes follow.
    return write_all(&message, sizeof message) && write_all(data, size);
}

struct ReleaseReader {
    void operator()(AVIOContext* reader) const {
        // FFmpeg may have replaced the buffer it was given, so the present one is freed, and
        // before the context, which doesn't free it.
        av_freep(&reader->buffer);
        avio_context_free(&reader);
    }
};

// Takes one film apart. After open and openDecoder, read passes each packet to decode, which hands
// the finished frames to show or play. When one of these returns false, decode passes that on and
// the loop in read ends; fault_ then holds a reason, or is empty if the output failed.
class Reader {
public:
    Reader() = default;
    Reader(const Reader&) = delete;
    Reader& operator=(const Reader&) = delete;
    ~Reader() { sws_freeContext(scaler_); }

    std::string read(std::span<const uint8_t> file);

private:
    using Decoder = std::unique_ptr<AVCodecContext, Release<avcodec_free_context>>;

    bool open(Source& source);
    Decoder openDecoder(AVMediaType type, int& stream) const;
    /// All that the packet completes; null at the end of the film. False when nobody wants more.
    bool decode(AVCodecContext& decoder, const AVPacket* packet);
    bool show(const AVFrame& frame);
    bool play(AVFrame& frame);

    // Members are destroyed in reverse order, so film_, declared after this, closes first.
    std::unique_ptr<AVIOContext, ReleaseReader> source_; // read until the film is closed
    std::unique_ptr<AVFormatContext, Release<avformat_close_input>> film_;
    // Negative when the film has no such stream, which matches no packet's index.
    int pictureStream_ = -1, soundStream_ = -1;
    Decoder pictures_, sounds_;
    std::unique_ptr<SwrContext, Release<swr_free>> resampler_;
    // A plain pointer, because sws_getCachedContext may free it and return another; the destructor
    // releases the last one.
    SwsContext* scaler_ = nullptr;
    std::array<int, 3> soundForm_{}; // that the resampler takes: format, rate, channels
    std::vector<int16_t> samples_;
    std::vector<uint8_t> pixels_;
    bool hasShown_ = false;
    std::string fault_;
};

/// MP4 alone: other formats can name further files and addresses.
bool Reader::open(Source& source) {
    constexpr int room = 1 << 15;
    source_.reset(avio_alloc_context(static_cast<unsigned char*>(av_malloc(room)), room, 0, &source,
        &Source::read, nullptr, &Source::seek));
    AVFormatContext* film = avformat_alloc_context();
    // Set before opening, so that FFmpeg reads through source_ and leaves its release to us.
    film->pb = source_.get();
    const bool good = avformat_open_input(&film, "", av_find_input_format("mp4"), nullptr) >= 0;
    // A failed opening frees the context and sets film to null, so film_ doesn't free it again.
    film_.reset(film);
    return good;
}

Reader::Decoder Reader::openDecoder(AVMediaType type, int& stream) const {
    const AVCodec* codec = nullptr;
    stream = av_find_best_stream(film_.get(), type, -1, -1, &codec, 0);
    if (stream < 0 || !codec)
        return nullptr;
    Decoder decoder(avcodec_alloc_context3(codec));
    // This and the whitelist have to be set before avcodec_open2, which checks the codec against
    // the list. The limit comes to 2,088,960 pixels.
    decoder->max_pixels = mostPixels;
    // The context frees this string itself, so it needs a copy from FFmpeg's own allocator.
    decoder->codec_whitelist = av_strdup(codecs);
    decoder->pkt_timebase = film_->streams[stream]->time_base;
    const bool good = avcodec_parameters_to_context(decoder.get(), film_->streams[stream]->codecpar) >= 0 &&
                      avcodec_open2(decoder.get(), codec, nullptr) >= 0;
    return good ? std::move(decoder) : nullptr;
}

std::string Reader::read(std::span<const uint8_t> file) {
    if (file.empty())
        return "it is empty or too large";
    Source source{file};
    if (!open(source))
        return "it is no MP4 film";
    pictures_ = openDecoder(AVMEDIA_TYPE_VIDEO, pictureStream_);
    sounds_ = openDecoder(AVMEDIA_TYPE_AUDIO, soundStream_);
    if (!pictures_)
        return "its pictures can't be decoded";
    const AVStream& stream = *film_->streams[pictureStream_];
    // The duration counts in units of time_base: 2,700,000 at 1/15,000 makes 180 seconds and
    // passes. An unknown one is negative and passes too; show checks the time of each picture.
    if (static_cast<double>(stream.duration) * av_q2d(stream.time_base) > longestFilm)
        return "it is too long";

    const Packet packet(av_packet_alloc());
    bool goesOn = true;
    // The end of the file and a read error both end the loop, and the pictures sent until then
    // stand.
    while (goesOn && av_read_frame(film_.get(), packet.get()) >= 0) {
        if (packet->stream_index == pictureStream_)
            goesOn = decode(*pictures_, packet.get());
        else if (packet->stream_index == soundStream_ && sounds_)
            goesOn = decode(*sounds_, packet.get());
        // Each round gets a new reference to data, so the old one has to be let go first.
        av_packet_unref(packet.get());
    }
    // Decoders hold pictures back to put them in order; the null packet brings out the last ones.
    // Only then is it certain that none could be shown.
    if (goesOn && decode(*pictures_, nullptr) && !hasShown_)
        return "its pictures can't be decoded";
    return fault_;
}

bool Reader::decode(AVCodecContext& decoder, const AVPacket* packet) {
    avcodec_send_packet(&decoder, packet); // a damaged one leaves a gap
    const Frame frame(av_frame_alloc());
    // A packet may complete no frame or several. A negative result, be it a wish for more input,
    // the end or an error, ends the loop.
    while (avcodec_receive_frame(&decoder, frame.get()) >= 0)
        if (&decoder == pictures_.get() ? !show(*frame) : !play(*frame))
            return false;
    return true;
}

bool Reader::show(const AVFrame& frame) {
    const AVStream& stream = *film_->streams[pictureStream_];
    const double unit = av_q2d(stream.time_base);
    // Times count from the stream's own start: with a start of 3,000, a timestamp of 6,000 and a
    // unit of 1/30,000, the picture begins at 0.1 seconds.
    const int64_t first = stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time;
    const double start = static_cast<double>(frame.best_effort_timestamp - first) * unit;
    const double end = start + static_cast<double>(frame.pkt_duration) * unit;
    // Negated so that NaN, for which every such comparison is false, is refused as well.
    if (!(end <= longestFilm)) {
        fault_ = "it is too long";
        return false;
    }

    // The size stays and the pixel format becomes RGBA. The context is reused until a frame comes
    // with another size or format.
    scaler_ = sws_getCachedContext(scaler_, frame.width, frame.height,
        static_cast<AVPixelFormat>(frame.format), frame.width, frame.height, AV_PIX_FMT_RGBA,
        SWS_BILINEAR | SWS_ACCURATE_RND | SWS_BITEXACT, nullptr, nullptr, nullptr);
    // A picture that can't be converted is left out and the film goes on. If this happens to all,
    // hasShown_ stays false and read reports it.
    if (!scaler_)
        return true;
    const int* colors = sws_getCoefficients(frame.colorspace);
    constexpr int one = 1 << 16;
    // Brightness 0 with contrast and saturation at 65,536, which is 1 in this fixed-point form,
    // leaves the colours unchanged. RGBA gets the full range, whatever the film uses.
    sws_setColorspaceDetails(scaler_, colors, frame.color_range == AVCOL_RANGE_JPEG, colors, 1, 0, one, one);

    const auto width = static_cast<uint32_t>(frame.width), height = static_cast<uint32_t>(frame.height);
    // A picture of 640 by 480 takes 1,228,800 bytes, in rows without padding.
    pixels_.resize(size_t{4} * width * height);
    uint8_t* const rows[] = {pixels_.data()};
    const int strides[] = {frame.width * 4};
    sws_scale(scaler_, frame.data, frame.linesize, 0, frame.height, rows, strides);
    hasShown_ = true;
    return send({Message::picture, 0, width, height, start, end}, pixels_.data(), pixels_.size());
}

bool Reader::play(AVFrame& frame) {
    if (!resampler_) {
        AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
        SwrContext* resampler = nullptr;
        swr_alloc_set_opts2(&resampler, &stereo, AV_SAMPLE_FMT_S16, soundRate, &frame.ch_layout,
            static_cast<AVSampleFormat>(frame.format), frame.sample_rate, 0, nullptr);
        resampler_.reset(resampler);
        // Kept to compare with later frames. After a failed swr_init it is all zeros, which fits
        // no real frame, so the film goes on without sound.
        soundForm_ = {frame.format, frame.sample_rate, frame.ch_layout.nb_channels};
        if (!resampler || swr_init(resampler) < 0)
            soundForm_ = {};
    }
    if (soundForm_ != std::array{frame.format, frame.sample_rate, frame.ch_layout.nb_channels})
        return true; // nothing that this resampler could take

    // An upper bound for each channel, including what the resampler still holds from earlier
    // frames; swr_convert then returns the true count.
    const int room = std::max(0, swr_get_out_samples(resampler_.get(), frame.nb_samples));
    samples_.resize(static_cast<size_t>(room) * soundChannels);
    auto* to = reinterpret_cast<uint8_t*>(samples_.data());
    const int count = swr_convert(
        resampler_.get(), &to, room, const_cast<const uint8_t**>(frame.extended_data), frame.nb_samples);
    // The count is for one channel: 1,024 samples make 1,024 * 2 * 2 = 4,096 bytes. A failed
    // conversion sends an empty sound.
    return send({.kind = Message::sound}, samples_.data(),
        static_cast<size_t>(std::max(count, 0)) * soundChannels * sizeof(int16_t));
}

/// Empty when it is too large.
std::vector<uint8_t> read_input() {
    std::vector<uint8_t> file;
    constexpr size_t block = 1 << 20;
    // A file of exactly 104,857,600 bytes still passes, because one more round finds its end; a
    // byte more leaves the loop with the empty result.
    while (file.size() <= largestFile) {
        const size_t size = file.size();
        file.resize(size + block);
        const ssize_t count = read(STDIN_FILENO, file.data() + size, block);
        // Cut back to what has arrived, since a pipe may give less than a block. An error counts
        // as 0 bytes and ends the reading as the end does.
        file.resize(size + static_cast<size_t>(std::max<ssize_t>(count, 0)));
        if (count <= 0)
            return file;
    }
    return {};
}

} // namespace

int main() {
    const rlimit memory{mostMemory, mostMemory}, time{mostTime, mostTime};
    // Set before any input is read, so that both limits also cover FFmpeg's work on it.
    setrlimit(RLIMIT_AS, &memory);
    setrlimit(RLIMIT_CPU, &time);
    av_log_set_level(AV_LOG_QUIET);

    const std::string fault = Reader().read(read_input());
    send({.kind = Message::fault}, fault.data(), fault.size());
}
