namespace Kestrune.Client.Lobby;

/// <summary>The points that a rank in a contest brings for the race.</summary>
public sealed class RacePointsItemView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _rankTxt = null!,
        _pointsTxt = null!;

    public void SetModel(string ranks, int points) => (_rankTxt.text, _pointsTxt.text) = (ranks, $"{points}");
}
