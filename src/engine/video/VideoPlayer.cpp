#include "engine/video/VideoPlayer.h"

#include <fstream>
#include <sstream>
#include <utility>

#include "engine/audio/AudioSource.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"
#include "engine/ui/Image.h"
#include "engine/video/VideoDecoder.h"

namespace Engine {

DESCRIBE(VideoPlayer, "Engine.VideoPlayer") {
    type.base<Component>();
}

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::Prepare(std::string path) {
    Unload();
    _stage = Stage::Preparing;
    _source = [path = std::move(path)] {
        auto file = std::make_unique<std::ifstream>(path, std::ios::binary);
        if (!*file) throw Runtime::IOException("There is no video at '" + path + "'");
        return file;
    };
}

void VideoPlayer::Prepare(std::shared_ptr<const VideoClip> clip) {
    Unload();
    _stage = Stage::Preparing;
    _source = [clip = std::move(clip)] { return std::make_unique<std::istringstream>(clip->File); };
}

void VideoPlayer::Play() {
    _isPaused = false;
    Speaker().UnPause();
}

void VideoPlayer::Pause() {
    _isPaused = _wasPaused = true;
    Speaker().Pause();
}

void VideoPlayer::SetMuted(bool isMuted) {
    Speaker().Volume = isMuted ? 0 : 1;
}

void VideoPlayer::Unload() {
    _stage = Stage::Empty;
    _isPaused = true;
    _time = 0;
    _source = nullptr;
    _decoder = nullptr;
    if (const Ref<AudioSource> speaker = Owner().GetComponent<AudioSource>()) {
        speaker->Stop();
        speaker->Clip = nullptr;
    }
    if (const Ref<Image> screen = Owner().GetComponent<Image>()) {
        screen->Sprite = nullptr;
        screen->SetEnabled(false);
    }
}

double VideoPlayer::Length() const {
    return _decoder ? _decoder->Length() : 0;
}

int64_t VideoPlayer::Frame() const {
    return _decoder ? _decoder->Frame() : -1;
}

void VideoPlayer::OnFrame() {
    try {
        if (_stage == Stage::Preparing)
            Open();
        else if (!_isPaused)
            Advance();
    } catch (const Runtime::Exception& error) {
        Unload();
        Failed.Call(error.Message());
    }
}

void VideoPlayer::Open() {
    _decoder = std::make_unique<VideoDecoder>(_source);
    const Ref<Image> screen = Owner().GetOrAddComponent<Image>();
    screen->Sprite = std::make_shared<Sprite>("video", _decoder->Picture());
    screen->SetEnabled(true);
    _stage = Stage::Ready;
    Prepared.Call();
}

// A frame's time counts only when the video ran through it: opening takes a while, and a pause may last hours
// without any frame.
void VideoPlayer::Advance() {
    const bool hasRun = !std::exchange(_wasPaused, false);
    if (_stage == Stage::Ready) {
        _stage = Stage::Running;
        Speaker().Clip = _decoder->Sound();
        Speaker().IgnorePause = true;
        Speaker().Play();
    } else if (_stage == Stage::Running && hasRun) {
        _time += Clock::Get().RealFrameTime;
        if (_decoder->AdvanceTo(_time)) return;
        _stage = Stage::Ended;
        Ended.Call();
    }
}

AudioSource& VideoPlayer::Speaker() const {
    return *Owner().GetOrAddComponent<AudioSource>();
}

}  // namespace Engine
