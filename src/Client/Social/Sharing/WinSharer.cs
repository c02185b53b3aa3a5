using SkiaSharp;

namespace Kestrune.Client.Social;

/// <summary>Makes a picture of the game that the player has won, copies it with an invitation, and keeps it as a file.</summary>
public sealed class WinSharer : Component
{
    private const int Seconds = 6;

    private Button Button => field ??= Node.Get<Button>()!;

    protected override void OnCreate() => Button.OnClick.Add(Share);

    private void Share()
    {
        if (Bg.V.game is not { } game)
            return;
        Button.Interactable = false;
        PolaroidShare
            .CreateImageFileMedia(game.board.Node)
            .Then(Deliver)
            .Catch(error =>
            {
                Bg.ReportError($"The picture can't be shared: {error.Message}");
                Tell(Bg.M.text.GetText("share picture failed"));
            })
            .Finally(() => Button.Interactable = true)
            .Done();
    }

    private void Deliver(Sprite picture)
    {
        var (width, height) = ((int)picture.Size.Width, (int)picture.Size.Height);
        using var data = picture.At(new SKSizeI(width, height))!.Encode(SKEncodedImageFormat.Png, 90);
        var png = data.ToArray();
        Scene.System<Clipboard>().Offer(png, $"{Bg.M.text.GetText("share content body")}\n{Link}");
        Tell(Bg.M.text.GetText("share picture done", Keep(png)));
        Bg.C.tracker.TrackFirebaseAnalyticsEvent("share", new Dictionary<string, string> { ["type"] = "picture" });
    }

    private static string Link => ShareButtonsView.ResolveInviteLink("picture");

    /// <returns>Where it lies.</returns>
    private string Keep(byte[] png)
    {
        var folder = Scene.Single<Folders>()!.Pictures;
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, $"{DateTime.Now:yyyy-MM-dd HH-mm-ss}.png");
        File.WriteAllBytes(file, png);
        return file;
    }

    private void Tell(string text) =>
        Bg.C.tooltipBase.ShowTooltip(
            "",
            text,
            Node,
            new ToolTipBase.TooltipConfig { timeToShow = Seconds, isClickClose = true }
        );
}
