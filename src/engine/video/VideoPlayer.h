#pragma once

#include <functional>
#include <iosfwd>
#include <memory>
#include <string>

#include "engine/objects/Component.h"
#include "engine/ui/widgets/Listeners.h"
#include "engine/video/VideoClip.h"

namespace Engine {

class AudioSource;
class VideoDecoder;

/// Plays an MP4 video of H.264 and AAC in the image on its own object, by the real clock. Videos come from
/// the device or from the program's resources, never from the network. The image is hidden until there is a
/// frame to show, and keeps the last one at the end. Disabling the player unloads the video.
class VideoPlayer : public Component {
public:
    VideoPlayer();
    ~VideoPlayer() override;

    /// Both answer in a frame to come: with Prepared, or with Failed.
    void Prepare(std::string path);
    void Prepare(std::shared_ptr<const VideoClip> clip);

    /// Begins, or goes on after Pause. A video that is not prepared yet begins as soon as it is.
    void Play();
    void Pause();
    void SetMuted(bool isMuted);
    void Unload();

    /// In seconds; 0 until it is prepared.
    double Length() const;
    /// The number of the frame that is seen, from 0; -1 for none.
    int64_t Frame() const;

    Listeners<> Prepared;
    Listeners<> Ended;
    /// With the reason. The video is unloaded by then.
    Listeners<const std::string&> Failed;

    void OnFrame() override;
    void OnDisable() override { Unload(); }

private:
    enum class Stage { Empty, Preparing, Ready, Running, Ended };

    void Open();
    void Advance();
    AudioSource& Speaker() const;

    std::function<std::unique_ptr<std::istream>()> _source;
    std::unique_ptr<VideoDecoder> _decoder;
    Stage _stage = Stage::Empty;
    bool _isPaused = true;
    bool _wasPaused = true;  // in the last frame
    double _time = 0;
};

}  // namespace Engine
