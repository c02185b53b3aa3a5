using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of a card that turns it to gold, tile after tile, when it is completed.</summary>
public sealed partial class BingoCardView
{
    /// <summary>The speed of a spark that flies to a tile, in units a second.</summary>
    private const float _particleSpeed = 900;
    private const float _delayBetweenNeighborTileExplosion = 0.05f;
    private const float _delayBetweenParticleExit = 0.3f;
    private const float _delayAfterFinalParticle = 1;

    [FromView]
    private readonly Template _particleTemplate = null!;

    [FromView]
    private readonly Node _particles = null!;

    /// <summary>Turns the completed card to gold.</summary>
    public IEnumerator SetAsReadyToCollect()
    {
        baseFeature.PlaySound("bingo_elevator_complete");
        Anim.Play("ready_to_collect");
        yield return BlastRandomTiles();
    }

    private IEnumerator BlastRandomTiles()
    {
        foreach (var group in BlastGroups())
        {
            Move(BlastTileAndNeighbors(group));
            yield return Wait.Seconds(_delayBetweenParticleExit);
        }
        yield return Wait.Seconds(_delayAfterFinalParticle);
    }

    /// <summary>
    /// The tiles in groups that burst together: a random one with its neighbours, then another one of the rest, until none is
    /// left.
    /// </summary>
    private List<List<int>> BlastGroups()
    {
        var (columns, rows) = (_cardGridLayout.columns, _cardGridLayout.rows);
        (int X, int Y)[] around = [(-1, 0), (-1, 1), (0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1)];
        var left = Enumerable.Range(0, columns * rows).ToList();
        var groups = new List<List<int>>();
        while (left.Count > 0)
        {
            var middle = left[Random.Shared.Next(left.Count)];
            var (x, y) = (middle % columns, middle / columns);
            List<int> group =
            [
                middle,
                .. around
                    .Select(way => (X: x + way.X, Y: y + way.Y))
                    .Where(at => at.X >= 0 && at.X < columns && at.Y >= 0 && at.Y < rows)
                    .Select(at => at.Y * columns + at.X)
                    .Where(left.Contains),
            ];
            left.RemoveAll(group.Contains);
            groups.Add(group);
        }
        return groups;
    }

    private IEnumerator BlastTileAndNeighbors(List<int> group)
    {
        yield return SendParticleToTile(_tiles[group[0]].Node);
        yield return _tiles[group[0]].Shake();
        foreach (var index in group)
        {
            _tiles[index].StartBlastAnimation();
            yield return Wait.Seconds(_delayBetweenNeighborTileExplosion);
        }
    }

    private IEnumerator SendParticleToTile(Node tile)
    {
        var particle = _particleTemplate.Create(_particles);
        var way = tile.WorldCenter - particle.WorldCenter;
        yield return particle.Tween().MoveWorld(tile.WorldCenter, way.Length / _particleSpeed, Ease.InSine);
        particle.Destroy();
    }
}
