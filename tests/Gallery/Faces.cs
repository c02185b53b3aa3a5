namespace Kestrune.Gallery;

/// <summary>Gives everybody the face that a server would send.</summary>
internal sealed class Faces : Component
{
    protected override bool Idle => true;

    protected override void OnUpdate()
    {
        foreach (var face in Scene.Root.FindAll<AvatarView>())
            if (face.model is { profilePicture: null } person && person.HasValidAvatarId())
                person.profilePicture = Bg.assets.content.Sprite($"avatars/{person.GetAvatarId()}");
    }
}
