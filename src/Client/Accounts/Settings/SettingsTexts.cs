namespace Kestrune.Client.Accounts;

/// <summary>Shows the player's name, shortened if need be.</summary>
public sealed class PlayerNameView : Component
{
    private const int MostCharacters = 20;

    protected override void OnStart() =>
        Node.Get<Label>()!.SetName((Bg.M.player.nickname ?? "").Shorten(MostCharacters));
}

/// <summary>Shows the number by which the support knows the player.</summary>
public sealed class UserIdTextView : Component
{
    protected override void OnStart() => Node.Get<TextField>()!.text = $"Uid: {Bg.M.player.user_id}";
}

/// <summary>Shows the game's version. The text is written anew whenever it appears, as the language may have changed.</summary>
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
