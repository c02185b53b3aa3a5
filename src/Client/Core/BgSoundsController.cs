namespace Kestrune.Client.Core;

/// <summary>Sets the volume of all sounds: the game's music and effects, and those that banners bring.</summary>
public sealed class BgSoundsController : SoundsController
{
    /// <summary>The volume for which all sounds are mixed.</summary>
    public const float Usual = 0.6f;

    public override void ChangeVolume(bool music_channel, float new_volume)
    {
        base.ChangeVolume(music_channel, new_volume == 0 ? 0 : Usual);
        var sounds = Scene.System<Sounds>();
        (music_channel ? sounds.Music : sounds.Effects).Volume = new_volume / Usual;
    }

    /// <summary>All sounds have the same volume; the player's setting changes that of the whole channel.</summary>
    protected override float VolumeOf(bool music) => Usual;
}
