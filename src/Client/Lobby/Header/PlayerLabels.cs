namespace Kestrune.Client.Lobby;

/// <summary>Says the player's name, or another word for him while he has none.</summary>
public class PlayersNameView : Component
{
    public string prefix { get; set; } = "";

    public string playerNameSubstitute { get; set; } = "VIP Player";

    protected override void OnStart()
    {
        var player = Bg.M.player;
        Node.Get<TextField>()!.text = player.HasNickname()
            ? $"{prefix} {RichText.Escape(player.nickname!)}".Trim()
            : $"{prefix} {playerNameSubstitute}".Trim();
    }
}

/// <summary>Shows the player's gems.</summary>
public class PlayersGemsBalanceView : Component
{
    protected override void OnStart()
    {
        Show(Bg.M.player.gemBalance);
        Bg.M.player.onGemBalanceUpdate += Show;
    }

    protected override void OnDestroy() => Bg.M.player.onGemBalanceUpdate -= Show;

    private void Show(long gems) => Node.Get<TextField>()!.text = Currency.Format(gems, "", CurrencyFormat.LONG);
}

/// <summary>Shows what the whole album pays, while one runs.</summary>
public class PlayersAlbumTotalBonusView : Component
{
    protected override void OnStart() =>
        Node.Get<TextField>()!.text =
            Bg.C.album.GetCurrentAlbumPreviewModel() == null
                ? ""
                : Currency.Format(Bg.C.album.totalPrizesAmount, "", CurrencyFormat.LONG);
}
