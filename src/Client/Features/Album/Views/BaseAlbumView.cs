namespace Kestrune.Client.Features.Album;

/// <summary>Base of the album's views: each gets to know the controller when the album opens.</summary>
public abstract class BaseAlbumView : LoungeModule<BaseAlbumController>
{
    /// <summary>The player looks for a joker's card: what leads elsewhere makes room.</summary>
    protected bool isChoosingCard => controller.isInJokerSelection && controller.currentViewState != eViewState.joker;

    /// <summary>An amount of coins with the coin before it.</summary>
    internal static string CoinText(long coins, FormatType format = FormatType.LONG_NO_DECIMAL, string sign = "") =>
        $"{RichTextExtensions.GetSpriteAssetString("coin")} {sign}{NumberFormat.Format(coins, "", format)}";

    /// <summary>Shows anew when the album has opened, and whenever one of these says that something is different.</summary>
    protected void ShowOn(Action show, params ReadOnlySpan<Signal> changes)
    {
        Listen(controller.onLoungeReady, show);
        foreach (var change in changes)
            Listen(change, show);
    }
}
