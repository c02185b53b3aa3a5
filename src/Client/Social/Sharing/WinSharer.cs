using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>The button that makes a picture of the player's win, copies it with an invitation, and saves it as a file.</summary>
public sealed class WinSharer : Component
{
    private bool _isKept;

    private Button Button => field ??= Node.Get<Button>()!;

    private SharedWin Win => Node.FindAbove<ISharesWin>()!.sharedWin;

    /// <summary>Saves the picture as a file without copying it, unless the player has shared it already.</summary>
    public void KeepPicture()
    {
        if (!_isKept)
            CreatePicture(Win)
                .Then(picture =>
                {
                    Keep(Encode(picture));
                    (picture as IDisposable)?.Dispose();
                })
                .Catch(error => Bg.ReportError($"The picture can't be kept: {error.Message}"))
                .Done();
    }

    protected override void OnCreate() => Button.OnClick.Add(Share);

    private static IPromise<Sprite> CreatePicture(SharedWin win) =>
        PolaroidShare.CreateImageFileMedia(win, Bg.V.game?.board.Node);

    private void Share()
    {
        var win = Win;
        Button.Interactable = false;
        CreatePicture(win)
            .Then(picture => Deliver(win, picture))
            .Catch(error =>
            {
                Bg.ReportError($"The picture can't be shared: {error.Message}");
                Answer(null, isCopied: false);
            })
            .Finally(() => Button.Interactable = true)
            .Done();
    }

    private void Deliver(SharedWin win, Sprite picture)
    {
        var png = Encode(picture);
        Keep(png);
        Answer(picture, Scene.System<Clipboard>().Offer(png, TextOf(win.Event)));
        Bg.C.tracker.TrackFirebaseAnalyticsEvent(
            "share",
            new Dictionary<string, string> { ["type"] = "picture", ["event"] = $"{win.Event}" }
        );
    }

    /// <summary>
    /// The text that goes with the picture, and the invite link if there is one. A won series counts as a tournament.
    /// </summary>
    public static string TextOf(FaceookShareEventId won)
    {
        var link = ShareButtonsView.ResolveInviteLink("picture");
        var text = Bg.M.text.GetText(
            $"share {(won == FaceookShareEventId.SERIE_WIN_EVENT ? FaceookShareEventId.TOURAMENT_WIN_EVENT : won)}",
            won == FaceookShareEventId.LEVEL_UP_EVENT ? $"{Bg.M.player.level}" : Bg.M.opponent.nickname ?? "",
            link == "" ? "" : Bg.M.text.GetText("share click")
        );
        return $"{text}\n{link}".TrimEnd();
    }

    private static byte[] Encode(Sprite picture)
    {
        var (width, height) = ((int)picture.Size.Width, (int)picture.Size.Height);
        using var data = picture.At(new SKSizeI(width, height))!.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    private void Keep(byte[] png)
    {
        _isKept = true;
        var folder = Scene.Current.Single<Folders>()!.Pictures;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, $"{DateTime.Now:yyyy-MM-dd HH-mm-ss.fff}.png"), png);
    }

    private void Answer(Sprite? picture, bool isCopied)
    {
        if (!IsDestroyed)
            ShareAnswer.Show(Node, picture, isCopied);
    }
}
