using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>The machine's loudspeaker.</summary>
public sealed unsafe class SpeakerOutput : ISoundOutput
{
    private readonly Mixer _mixer = new();
    private readonly GCHandle _self;
    private readonly SDL_AudioStream* _stream;
    private float[] _mixed = [];

    private SpeakerOutput()
    {
        _self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_F32LE,
            channels = 2,
            freq = Samples.Rate,
        };
        _stream = SDL_OpenAudioDeviceStream(
            SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK,
            &format,
            &Feed,
            GCHandle.ToIntPtr(_self)
        );
        if (_stream != null)
            SDL_ResumeAudioStreamDevice(_stream);
    }

    /// <summary>Opens the loudspeaker; a machine that has none gets an output that stays silent.</summary>
    public static ISoundOutput Open()
    {
        SystemLibraries.QuietSound();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return new SilentOutput();
        var output = new SpeakerOutput();
        if (output._stream != null)
            return output;
        output.Dispose();
        return new SilentOutput();
    }

    public void Start(PlayingSound sound, double fade) => _mixer.Start(sound, sound.Sound.Next(), fade);

    public void Change(PlayingSound sound, double fade) => _mixer.Change(sound, fade);

    public void Pause(bool paused) => _mixer.Pause(paused);

    public void Dispose()
    {
        if (!_self.IsAllocated)
            return;
        if (_stream != null)
            SDL_DestroyAudioStream(_stream);
        _self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Called on the loudspeaker's thread when it runs short.</summary>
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
    }
}
