namespace Kestrune.Client.Lobby;

/// <summary>A row with a range of ranks in a contest, and the race points that each of these ranks brings.</summary>
public sealed class RacePointsItemView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _rankTxt = null!,
        _pointsTxt = null!;

    public void SetModel(string ranks, int points) => (_rankTxt.text, _pointsTxt.text) = (ranks, $"{points}");
}
