namespace Kestrune.Client.Accounts;

public sealed class PlayerNameView : Component
{
    private const int MostCharacters = 20;

    protected override void OnStart() =>
        Node.Get<Label>()!.SetName((Bg.M.player.nickname ?? "").Shorten(MostCharacters));
}

/// <summary>The number by which the support knows the player.</summary>
public sealed class UserIdTextView : Component
{
    protected override void OnStart() => Node.Get<TextField>()!.text = $"Uid: {Bg.M.player.user_id}";
}

/// <summary>The version, in the language that the player may just have chosen.</summary>
public sealed class VersionTextView : Component
{
    protected override void OnEnable()
    {
        var text = Node.GetOrAdd<TextMapLabel>();
        text.label = "settings popup ver txt";
        text.tokenGenerator = () => [Bg.consts.version.version];
        text.SetTextMapping();
    }
}
