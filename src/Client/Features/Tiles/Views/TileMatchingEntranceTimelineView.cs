using System.Collections;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Lets the towers of tiles come down when the lounge opens.</summary>
public sealed class TileMatchingEntranceTimelineView
    : LoungeModule<BaseTileMatchingController>,
        ITileMatchingEntranceTimeline
{
    public IEnumerator PlayEntrance()
    {
        yield return Node.Get<Animator>().PlaySingleState("entrance");
    }

    protected override void OnModel() { }
}
