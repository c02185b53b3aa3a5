namespace Kestrune.Gallery;

/// <summary>Gives all players on screen the profile pictures that a server would send.</summary>
internal sealed class Faces : Component
{
    /// <summary>The seconds between two searches for players. A search in every frame would be seen in the benchmarks.</summary>
    private const double Pause = 0.05;

    private double _next;

    protected override bool Idle => true;

    protected override void OnUpdate()
    {
        if (Scene.Clock.RealTime < _next)
            return;
        _next = Scene.Clock.RealTime + Pause;
        foreach (var face in Scene.Root.FindAll<AvatarView>())
            if (face.model is { profilePicture: null } person && person.HasValidAvatarId())
                person.profilePicture = Bg.assets.content.Sprite($"avatars/{person.GetAvatarId()}");
    }
}
