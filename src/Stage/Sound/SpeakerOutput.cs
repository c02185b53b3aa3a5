using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>
/// Plays sounds on the machine's loudspeaker. To save work, the loudspeaker is closed after some seconds of silence, and opened
/// again for the next sound.
/// </summary>
public sealed unsafe class SpeakerOutput : ISoundOutput
{
    /// <summary>The seconds of silence after which the loudspeaker is closed.</summary>
    private const double LongestSilence = 5;

    private readonly Mixer _mixer = new();
    private readonly Lock _device = new();
    private readonly GCHandle _self;
    private SDL_AudioStream* _stream;
    private float[] _mixed = [];
    private int _silence;
    private bool _isDisposed;

    private SpeakerOutput() => _self = GCHandle.Alloc(this);

    /// <summary>Creates an output for the machine's loudspeaker, or a silent one if the machine can't play sound.</summary>
    public static ISoundOutput Open()
    {
        SystemLibraries.QuietSound();
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) ? new SpeakerOutput() : new SilentOutput();
    }

    public void Start(PlayingSound sound, double fade)
    {
        _mixer.Start(sound, sound.Sound.Next(), fade);
        Task.Run(Wake);
    }

    public void Change(PlayingSound sound, double fade)
    {
        _mixer.Change(sound, fade);
        Task.Run(Wake);
    }

    public void Pause(bool paused)
    {
        _mixer.Pause(paused);
        Task.Run(Wake);
    }

    public void Dispose()
    {
        lock (_device)
        {
            if (_isDisposed)
                return;
            _isDisposed = true;
            Close();
            _self.Free();
        }
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private void Wake()
    {
        lock (_device)
        {
            if (_isDisposed || _stream != null || _mixer.IsSilent)
                return;
            _silence = 0;
            _stream = Open(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK);
            if (_stream == null)
                _stream = OpenAny();
            if (_stream == null)
                _mixer.EndEffects(isHeard: false);
            else
                SDL_ResumeAudioStreamDevice(_stream);
        }
    }

    private SDL_AudioStream* Open(SDL_AudioDeviceID device)
    {
        var format = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = Samples.Rate,
        };
        return SDL_OpenAudioDeviceStream(device, &format, &Feed, GCHandle.ToIntPtr(_self));
    }

    /// <summary>Opens the first device there is, since one that was just plugged in may not be the default yet.</summary>
    private SDL_AudioStream* OpenAny()
    {
        int count;
        var devices = SDL_GetAudioPlaybackDevices(&count);
        var stream = devices == null || count == 0 ? null : Open(devices[0]);
        SDL_free(devices);
        return stream;
    }

    private void Sleep()
    {
        lock (_device)
        {
            if (!_mixer.IsSilent)
                return;
            Close();
            _mixer.EndEffects(isHeard: true);
        }
    }

    private void Close()
    {
        if (_stream == null)
            return;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
    }

    /// <summary>Called on the loudspeaker's thread when it needs more samples.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int bytes, int total)
    {
        var output = (SpeakerOutput)GCHandle.FromIntPtr(self).Target!;
        var count = bytes / sizeof(float) / 2 * 2;
        if (output._mixed.Length < count)
            output._mixed = new float[count];
        output._mixer.Mix(output._mixed.AsSpan(0, count));
        fixed (float* mixed = output._mixed)
            SDL_PutAudioStreamData(stream, (nint)mixed, count * sizeof(float));
        output.Listen(count / 2);
    }

    private void Listen(int frames)
    {
        const int most = (int)(LongestSilence * Samples.Rate);
        var before = _silence;
        _silence = _mixer.IsSilent ? before + frames : 0;
        if (before < most && _silence >= most)
            Task.Run(Sleep);
    }
}
