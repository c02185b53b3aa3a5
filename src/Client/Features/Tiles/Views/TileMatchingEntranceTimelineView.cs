using System.Collections;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Sets the towers down when the lounge opens.</summary>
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
