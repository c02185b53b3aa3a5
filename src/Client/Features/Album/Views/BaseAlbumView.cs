namespace Kestrune.Client.Features.Album;

/// <summary>Base of the album's views, which get the controller when the album opens.</summary>
public abstract class BaseAlbumView : LoungeModule<BaseAlbumController>
{
    /// <summary>Whether the player is choosing a card for a joker, so that buttons to other pages are hidden.</summary>
    protected bool isChoosingCard =>
        controller is { isInJokerSelection: true, currentAlbumIsActiveAndNotReactivated: true };

    /// <summary>Returns the text for an amount of coins, which begins with a picture of a coin.</summary>
    internal static string CoinText(long coins, FormatType format = FormatType.LONG_NO_DECIMAL, string sign = "") =>
        $"{RichTextExtensions.GetSpriteAssetString("coin")} {sign}{NumberFormat.Format(coins, "", format)}";

    /// <summary>Calls a method when the album has opened, and whenever one of the signals is raised.</summary>
    protected void ShowOn(Action show, params ReadOnlySpan<Signal> changes)
    {
        Listen(controller.onLoungeReady, show);
        foreach (var change in changes)
            Listen(change, show);
    }
}
