using Kestrune.Client.Features.DiceBoard;
using Kestrune.Client.Features.LavaQuest;
using Kestrune.Client.Features.MiniGame;
using Kestrune.Client.Features.Tutorial;

namespace Kestrune.Gallery;

/// <summary>
/// Checks that markers of the player's progress stand at the place that the player has reached, also on pages that are
/// read from the right.
/// </summary>
public static class Markers
{
    /// <summary>Describes the markers that stand elsewhere than at their place.</summary>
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
        // While the die rolls, the token still stands where the roll began.
        foreach (var token in root.FindAll<MonopolyPlayerCharacterView>().Where(_ => Bg.C.monopoly.isInteractable))
            if (Bg.C.monopoly.GetBoardView() is { } board)
                yield return (token.Node, board.GetTile(Bg.C.monopoly.playerCurrentTile));
        // A player who has fallen stays behind on an earlier stone.
        foreach (var board in root.FindAll<LavaQuestBoardView>().Where(_ => Bg.C.lavaQuest.playerShouldMove))
            if (board.Node.Descendant($"NC_Tile_{Bg.C.lavaQuest.currentStage}") is { } stone)
                foreach (var player in board.Node.Descendant("remainingContainer")!.Children)
                    yield return (player, stone);
    }
}
