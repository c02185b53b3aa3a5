namespace Kestrune.Client.Lobby;

/// <summary>Writes the player's name into the node's text, or another word if the player has none.</summary>
public class PlayersNameView : Component
{
    public string prefix { get; set; } = "";

    /// <summary>The word for a player without a name, or the key of its text.</summary>
    public string playerNameSubstitute { get; set; } = "VIP Player";

    private string Substitute =>
        Bg.M.text.GetText(playerNameSubstitute) is { Length: > 0 } text ? text : playerNameSubstitute;

    protected override void OnStart()
    {
        var player = Bg.M.player;
        Node.Get<TextField>()!.text = player.HasNickname()
            ? $"{prefix} {RichText.Escape(player.nickname!)}".Trim()
            : $"{prefix} {Substitute}".Trim();
    }
}

/// <summary>Writes the number of the player's gems into the node's text, and keeps it up to date.</summary>
public class PlayersGemsBalanceView : Component
{
    protected override void OnStart()
    {
        Show(Bg.M.player.gemBalance);
        Bg.M.player.onGemBalanceUpdate += Show;
    }

    protected override void OnDestroy() => Bg.M.player.onGemBalanceUpdate -= Show;

    private void Show(long gems) => Node.Get<TextField>()!.text = Currency.Long(gems);
}

/// <summary>
/// Shows in the node's text how many coins the whole sticker album pays. Hides the node if no album runs.
/// </summary>
public class PlayersAlbumTotalBonusView : Component
{
    protected override void OnStart()
    {
        Node.Active = Bg.C.album.GetCurrentAlbumPreviewModel() != null;
        var coins = Currency.Long(Bg.C.album.totalPrizesAmount);
        Node.Get<TextField>()!.text = $"{RichTextExtensions.GetSpriteAssetString("coin")} {coins}";
    }
}
