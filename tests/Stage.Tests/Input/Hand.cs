/*
 * Turns short scripts into calls on the scene's Pointer, so that tests can write input as text.
 * The public Do cuts the script into pairs of word and argument and hands them one by one to the
 * private Do, which calls the pointer and then runs the stage, letting the scene react before the
 * next step. Click builds such a script, while Drag calls the pointer directly.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Simulates the mouse and fingers of a player. A frame passes after each step.</summary>
internal sealed class Hand(Headless stage)
{
    public Pointer Pointer => stage.Scene.System<Pointer>();

    /// <summary>
    /// Does what a script says, such as "press 10,10 move 60,10 release 60,10 wheel 60,10 wait 0.5 touch1 5,5 lift1
    /// 5,5".
    /// </summary>
    public void Do(string script)
    {
        var words = script.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < words.Length; i++)
            Do(words[i], words[i] == "leave" ? "" : words[++i]);
    }

    public void Click(float x, float y) => Do(FormattableString.Invariant($"press {x},{y} release {x},{y}"));

    public void Click(Node node) => Click(node.WorldCenter.X, node.WorldCenter.Y);

    /// <summary>Drags from one point to another in the given seconds, with a move in every frame.</summary>
    public void Drag(SKPoint from, SKPoint to, double seconds = 0.2, bool release = true)
    {
        Pointer.Press(from);
        stage.Run();
        // At 60 frames a second the default 0.2 seconds make 12 moves. Zero seconds make none, and
        // the release alone reaches the goal.
        var frames = (int)Math.Ceiling(seconds * 60);
        for (var i = 1; i <= frames; i++)
        {
            // The part reaches exactly 1 in the last round, so the drag ends on its goal. With
            // release set to false the pointer stays pressed there.
            var part = (float)i / frames;
            Pointer.Move(new SKPoint(from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part));
            stage.Run();
        }
        if (release)
            Pointer.Release(to);
        stage.Run();
    }

    private void Do(string what, string where)
    {
        // What is no number counts as 0, and fewer than two numbers give the origin, as for
        // "leave" and "wait".
        var numbers = where.Split(',').Select(n => float.TryParse(n, out var number) ? number : 0).ToArray();
        var at = numbers.Length > 1 ? new SKPoint(numbers[0], numbers[1]) : default;
        switch (what)
        {
            case "press":
                Pointer.Press(at);
                break;
            case "move":
                Pointer.Move(at);
                break;
            case "release":
                Pointer.Release(at);
                break;
            case "menu":
                Pointer.Press(at, PointerButton.Secondary);
                stage.Run();
                Pointer.Release(at, PointerButton.Secondary);
                break;
            case "wheel":
                Pointer.Wheel(at, new SKPoint(0, 1));
                break;
            case "leave":
                Pointer.Leave();
                break;
            case "wait":
                stage.Run(numbers[0]);
                // Returns rather than breaks, since the waiting has already run the stage and
                // another frame would add time.
                return;
            default:
                var phase =
                    what.StartsWith("touch", StringComparison.Ordinal) ? TouchPhase.Began
                    : what.StartsWith("slide", StringComparison.Ordinal) ? TouchPhase.Moved
                    : what.StartsWith("lift", StringComparison.Ordinal) ? TouchPhase.Ended
                    : throw new ArgumentException($"Nobody can '{what}'.");
                // The last character is the finger's number, so "touch2" is finger 2 and only one
                // digit is possible.
                Pointer.Touch(what[^1] - '0', phase, at);
                break;
        }
        stage.Run();
    }
}
