namespace Kestrune.Client.Lobby;

/// <summary>A row with the points for the race that a range of ranks in a contest brings.</summary>
public sealed class RacePointsItemView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _rankTxt = null!,
        _pointsTxt = null!;

    public void SetModel(string ranks, int points) => (_rankTxt.text, _pointsTxt.text) = (ranks, $"{points}");
}
