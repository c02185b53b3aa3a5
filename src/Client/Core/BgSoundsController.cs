namespace Kestrune.Client.Core;

/// <summary>Sets the volume of the music and the effects.</summary>
public sealed class BgSoundsController : SoundsController
{
    /// <summary>The volume setting at which sounds are neither amplified nor damped.</summary>
    public const float Usual = 0.6f;

    public override void ChangeVolume(bool music_channel, float new_volume)
    {
        base.ChangeVolume(music_channel, new_volume == 0 ? 0 : Usual);
        var sounds = Scene.System<Sounds>();
        (music_channel ? sounds.Music : sounds.Effects).Volume = new_volume / Usual;
    }

    /// <summary>The same volume for every effect, since the player's setting changes the volume of the whole channel.</summary>
    protected override float EffectVolume => Usual;
}
