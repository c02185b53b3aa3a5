/*
 * Moves a client through the tutorial, one step per call of Act, with the screen alone deciding
 * the step. Act deals first with popups and the opening explanation, leaves play without a lesson
 * to the seat, and otherwise notes the spoken text before it answers with a tap, a drag or a
 * button. Taps and drags let the stage run on afterwards, so the next call sees their result.
 * Heard is the one state kept between calls, and IsTold asks the same view for its current text.
 */
using Kestrune.Client.Tests.Game;
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>Plays the tutorial like a beginner: reads what is said, and plays what is lit.</summary>
/// <param name="seat">The client in which the lesson runs.</param>
/// <param name="waits">Whether the pupil makes no move before the first text.</param>
internal sealed class Pupil(Seat seat, bool waits = false)
{
    /// <summary>
    /// Distance in world units from the centre of the hand to the spot that TipOf returns.
    /// </summary>
    private const float FingerLength = 79;

    /// <summary>The texts that were said, in order. If a checker was lit, the text is followed by its point or "bar".</summary>
    public List<string> Heard { get; } = [];

    /// <summary>
    /// Looked up anew at each access. A destroyed view counts as no lesson.
    /// </summary>
    private static SchoolingTooltipGameView? Lesson =>
        Bg.V.game?.Node.Find<SchoolingTooltipGameView>() is { IsDestroyed: false } view ? view : null;

    /// <summary>
    /// The order of the checks matters: a popup lies over the table, so while one is open the
    /// method returns before it touches the game.
    /// </summary>
    public void Act()
    {
        if (Bg.C.popups.activePopup is SchoolingPopup lounge)
        {
            if (lounge.Node.Find<SchoolingLoungeSequenceView>() is { } scene)
                Seat.Press(scene.Node, "schoolingFtueNextButton");
            return;
        }
        if (Bg.C.popups.activePopup != null || Bg.V.game is not { isDisplayed: true } table)
            return;
        if (table.Node.Find<InGameStartingSequenceView>() is { } explanation)
        {
            if (!Seat.Press(explanation.Node, "startGameBtn"))
                Read("explanation");
            return;
        }
        // A lesson whose content can't be hit is treated like none, and the seat plays on. With
        // waits set, it holds still until Heard has its first entry.
        if (Lesson is not { } lesson || !lesson.Node.Descendant("content")!.Hittable)
        {
            if (!waits || Heard.Count > 0)
                seat.Act();
            return;
        }
        Listen(lesson);
        if (lesson.Node.Descendant("pressToContinue")!.IsActiveInTree)
            Read("speech");
        else if (lesson.Node.Descendant("ghostChecker")!.IsActiveInTree)
            Drag(13, 9);
        else if (lesson.Node.Descendant("checkerRing") is { IsActiveInTree: true } ring)
        {
            // The wrong checker is tried first, while the lit one is still waiting for its tap.
            TouchAnother(ring.WorldCenter);
            Touch(ring.WorldCenter);
        }
        else if (lesson.Node.Descendant("hand") is { IsActiveInTree: true } hand)
            if (!Seat.Press(table.buttons.Node, "doneButton") && !Seat.Press(table.buttons.Node, "rollButton"))
                Touch(TipOf(hand));
    }

    /// <summary>Whether the given text is being said now.</summary>
    public static bool IsTold(string speech) => Lesson is { } lesson && Speech(lesson) == speech;

    private void Listen(SchoolingTooltipGameView lesson)
    {
        // An entry may carry a suffix, so just the part before the colon is compared. A text that
        // stays up over several calls is thus noted once.
        if (Speech(lesson) is not { } said || Heard.LastOrDefault()?.Split(':')[0] == said)
            return;
        var ring = lesson.Node.Descendant("checkerRing")!;
        var lit = ring.IsActiveInTree ? PointAt(ring.WorldCenter) : null;
        // With the ring on point 6 the entry ends in ":6". A ring outside every point's area gives
        // ":bar".
        Heard.Add(ring.IsActiveInTree ? $"{said}:{lit?.id.ToString() ?? "bar"}" : said);
    }

    private static BoardTriangle? PointAt(SKPoint place) =>
        Bg.V.game!.board.GetTriangles().FirstOrDefault(point => point.area.Contains(place));

    /// <summary>Checks that a tap on another of the player's checkers moves nothing.</summary>
    private void TouchAnother(SKPoint lit)
    {
        // Skips the whole lit point, not just the lit checker. If the ring is on the bar, PointAt
        // gives null and any point of the player's colour will do.
        var other = Bg
            .V.game!.board.GetTriangles()
            .FirstOrDefault(point => point != PointAt(lit) && point.GetCheckerColor() == Bg.M.game.playerColor);
        if (other == null)
            return;
        // A copy, because a list that is changed in place would be equal to itself after any move.
        var before = Bg.M.game.checkers.ToArray();
        Touch(other.area.GetLast()!.WorldCenter);
        Assert.Equal(before, Bg.M.game.checkers);
    }

    /// <summary>
    /// Gives the node's name, not the words shown, or null if no active panel is found.
    /// </summary>
    private static string? Speech(SchoolingTooltipGameView lesson) =>
        lesson
            .Node.Descendant("tooltips")!
            .Children.SelectMany(group => group.Children)
            .FirstOrDefault(speech => speech.Active && speech.Get<Panel>() != null)
            ?.Name;

    private void Read(string what)
    {
        seat.Client.Stage.Run(0.7);
        Touch(new SKPoint(400, 300));
    }

    private static SKPoint TipOf(Node hand)
    {
        // At rotation 0 the tip lies 79 below the centre's y value. At 90 the sine is -1 and the
        // cosine 0, so it lies 79 further along x.
        var (sin, cos) = MathF.SinCos(-hand.Rotation * MathF.PI / 180);
        return hand.ToWorld.MapPoint(new SKPoint(hand.Width / 2, hand.Height / 2))
            - new SKPoint(sin * FingerLength, cos * FingerLength);
    }

    private void Touch(SKPoint place)
    {
        seat.Tap(place);
        seat.Client.Stage.Run(0.5);
    }

    private void Drag(int from, int to)
    {
        var board = Bg.V.game!.board;
        var pointer = seat.Client.Stage.Scene.System<Pointer>();
        var (start, end) = (
            board.GetTriangle(from)!.area.GetLast()!.WorldCenter,
            board.GetTriangle(to)!.area.GetNextPosition()
        );
        pointer.Move(start);
        seat.Client.Stage.Run();
        pointer.Press(start);
        // Thirty equal steps with a run of the stage after each, so that the drag is seen as
        // movement. From x 100 to 400 the first step is at 110 and the last exactly at 400.
        for (var i = 1; i <= 30; i++)
        {
            pointer.Move(new SKPoint(start.X + (end.X - start.X) * i / 30, start.Y + (end.Y - start.Y) * i / 30));
            seat.Client.Stage.Run();
        }
        seat.Client.Stage.Run(0.3);
        pointer.Release(end);
        seat.Client.Stage.Run(0.5);
    }
}
