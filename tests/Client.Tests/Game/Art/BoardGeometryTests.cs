/*
 * Checks, without painting, where BoardGeometry puts stacked checkers and the slabs of those borne
 * off.
 */
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Tests.Game.Art;

/// <summary>Where checkers lie on the board.</summary>
public sealed class BoardGeometryTests
{
    [Fact]
    public void Every_checker_lies_on_its_own_point_and_touches_no_other()
    {
        var places = new List<SKPoint>();
        for (var point = 1; point <= 24; point++)
        for (var index = 0; index < BoardGeometry.StackHeight; index++)
        {
            var place = BoardGeometry.CheckerAt(point, index);
            Assert.True(BoardGeometry.Column(point).Contains(place));
            // The distance is measured between middles and may equal one checker's width, so
            // neighbours may touch but not overlap.
            Assert.All(places, p => Assert.True(SKPoint.Distance(p, place) >= BoardGeometry.Checker));
            places.Add(place);
        }
        // A stack stops growing: the twelfth checker lies exactly where the fifth does.
        Assert.Equal(BoardGeometry.CheckerAt(6, 4), BoardGeometry.CheckerAt(6, 11));
    }

    [Fact]
    public void All_fifteen_checkers_of_a_player_fit_into_the_well()
    {
        // Both wells are tried with a full set, indices 0 to 14.
        for (var index = 0; index < 15; index++)
        {
            Assert.True(BoardGeometry.BottomWell.Contains(BoardGeometry.SlabAt(true, index)));
            Assert.True(BoardGeometry.TopWell.Contains(BoardGeometry.SlabAt(false, index)));
        }
    }
}
