using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>
/// A picture of a win to share with others. It shows the winner, the coins, and a photo, for example of the board.
/// </summary>
public sealed class PolaroidShare : Component
{
    /// <summary>The place out of sight where the picture is laid out and painted.</summary>
    private static readonly SKPoint Aside = new(-6000, 0);

    [FromView]
    private readonly Picture _photo = null!;

    [FromView]
    private readonly AvatarView _winner = null!;

    [FromView]
    private readonly MultiImageAsync _flag = null!;

    [FromView]
    private readonly Node _prize = null!;

    [FromView]
    private readonly TextField _headline = null!,
        _caption = null!,
        _coins = null!;

    /// <param name="win">The win that the picture tells of.</param>
    /// <param name="board">
    /// The board that the photo shows, unless the win has something else for it; null when there is no game.
    /// </param>
    public static IPromise<Sprite> CreateImageFileMedia(SharedWin win, Node? board)
    {
        var share = Bg.assets.templates.sharePicture.Instantiate<PolaroidShare>(Bg.V.effectsLayer);
        share.Node.Position = Aside;
        return share
            .Show(win, board)
            // The card can be painted once it has been laid out.
            .Then(_ => Promises.ToPromise(laidOut => FrameHooks.OnEnterFrame(2, laidOut)))
            .Then(Sprite () => Portrait.Of(share.Node))
            .Finally(share.Node.Destroy);
    }

    /// <returns>A promise that resolves when the flag of the player's country has been loaded.</returns>
    private IPromise<Sprite?> Show(SharedWin win, Node? board)
    {
        if (win.Photo != null || board == null)
        {
            _photo.Fit = PictureFit.Cover;
            _photo.Node.Stretch();
        }
        // Dice that were played are darkened on the board, but not on the photo.
        foreach (var die in board?.FindAll<DieView>() ?? [])
            die.RemoveDiceShadowIndication();
        if ((win.Photo ?? board) is { } seen)
            (_photo.Sprite, _photo.OwnsSprite) = (Portrait.Of(seen), true);
        var player = Bg.M.player;
        _winner.SetModel(player);
        _headline.SetTextMapping(
            win.Event == FaceookShareEventId.LEVEL_UP_EVENT ? "share picture riser" : "share picture winner",
            RichText.Escape(LangTools.ToCapitals(player.nickname ?? ""))
        );
        _caption.text = win.Caption;
        _coins.text = Currency.Long(win.Coins);
        _prize.Active = win.Coins > 0;
        FitCaption();
        Node.FindAll<ShareArt>().ForEach(art => art.Show(win.Event));
        return _flag.SetFlagSprite(player.country);
    }

    /// <summary>Narrows a long caption, so that the coins beside it stay on the card.</summary>
    private void FitCaption()
    {
        Node.Scene.Layouts.Settle();
        var row = _caption.Node.Parent!;
        var over = row.Get<StackLayout>()!.Measure(row.Width).Width - row.Width;
        if (over > 0)
            _caption.Node.GetOrAdd<LayoutItem>().Width = _caption.Node.Width - over;
    }
}
