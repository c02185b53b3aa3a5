using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>Makes a picture of what the player has won, copies it with an invitation, and keeps it as a file.</summary>
public sealed class WinSharer : Component
{
    private Button Button => field ??= Node.Get<Button>()!;

    protected override void OnCreate() => Button.OnClick.Add(Share);

    private static string Link => ShareButtonsView.ResolveInviteLink("picture");

    private void Share()
    {
        var win = Node.FindAbove<ISharesWin>()!.sharedWin;
        Button.Interactable = false;
        PolaroidShare
            .CreateImageFileMedia(win, Bg.V.game?.board.Node)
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
        var (width, height) = ((int)picture.Size.Width, (int)picture.Size.Height);
        using var data = picture.At(new SKSizeI(width, height))!.Encode(SKEncodedImageFormat.Png, 90);
        var png = data.ToArray();
        Keep(png);
        Answer(picture, Scene.System<Clipboard>().Offer(png, $"{TextOf(win.Event)}\n{Link}"));
        Bg.C.tracker.TrackFirebaseAnalyticsEvent(
            "share",
            new Dictionary<string, string> { ["type"] = "picture", ["event"] = $"{win.Event}" }
        );
    }

    /// <summary>What the player says to it. A series is a tournament, too.</summary>
    private static string TextOf(FaceookShareEventId won) =>
        Bg.M.text.GetText(
            $"share {(won == FaceookShareEventId.SERIE_WIN_EVENT ? FaceookShareEventId.TOURAMENT_WIN_EVENT : won)}",
            Bg.M.opponent.nickname ?? ""
        );

    private void Keep(byte[] png)
    {
        var folder = Scene.Single<Folders>()!.Pictures;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, $"{DateTime.Now:yyyy-MM-dd HH-mm-ss}.png"), png);
    }

    private void Answer(Sprite? picture, bool isCopied)
    {
        if (!IsDestroyed)
            ShareAnswer.Show(Node, picture, isCopied);
    }
}
