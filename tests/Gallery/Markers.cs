using Kestrune.Client.Features.LavaQuest;
using Kestrune.Client.Features.MiniGame;
using Kestrune.Client.Features.Tutorial;

namespace Kestrune.Gallery;

/// <summary>What shows how far the player has come must stand at the place that he has reached, whichever way a page is read.</summary>
public static class Markers
{
    /// <summary>Tells of those that stand elsewhere.</summary>
    public static IEnumerable<string> Astray(Node root) =>
        from pair in In(root)
        where pair.Marker.IsActiveInTree
        let aside = MathF.Abs(pair.Marker.WorldPosition.X - pair.Place.WorldCenter.X)
        where aside > pair.Place.WorldBounds.Width / 2
        select $"{pair.Marker.Path} stands {aside:0} beside {pair.Place.Name}";

    private static IEnumerable<(Node Marker, Node Place)> In(Node root)
    {
        foreach (var lessons in root.FindAll<SchoolingLoungeMainView>())
            if (lessons.Node.Child("stages")!.Children.FirstOrDefault(s => s.Child("now")!.Active) is { } lesson)
                yield return (lessons.Node.Child("userImage")!, lesson);
        foreach (var trail in root.FindAll<MiniGameStagesView>())
            if (
                trail.Node.Child("markers")!.Children.ElementAtOrDefault(Bg.C.miniGames.game!.currentStage) is { } stage
            )
                yield return (trail.Node.Child("avatar")!, stage);
        // Whoever has fallen stays behind.
        foreach (var board in root.FindAll<LavaQuestBoardView>().Where(_ => Bg.C.lavaQuest.playerShouldMove))
            if (board.Node.Descendant($"NC_Tile_{Bg.C.lavaQuest.currentStage}") is { } stone)
                foreach (var player in board.Node.Descendant("remainingContainer")!.Children)
                    yield return (player, stone);
    }
}
