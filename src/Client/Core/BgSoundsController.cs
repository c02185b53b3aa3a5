namespace Kestrune.Client.Core;

/// <summary>
/// Makes everything as loud as the player has set it: music and effects that the game plays by their names, and what its
/// banners bring along.
/// </summary>
public sealed class BgSoundsController : SoundsController
{
    /// <summary>Everything is mixed for this volume.</summary>
    public const float Usual = 0.6f;

    public override void ChangeVolume(bool music_channel, float new_volume)
    {
        base.ChangeVolume(music_channel, new_volume == 0 ? 0 : Usual);
        var sounds = Scene.System<Sounds>();
        (music_channel ? sounds.Music : sounds.Effects).Volume = new_volume / Usual;
    }

    /// <summary>The rest is up to the channel.</summary>
    protected override float VolumeOf(bool music) => Usual;
}
