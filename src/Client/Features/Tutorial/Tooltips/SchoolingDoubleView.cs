namespace Kestrune.Client.Features.Tutorial;

/// <summary>Shows a checker under two equal dice for each move that is left.</summary>
public sealed class SchoolingDoubleView : Component
{
    [FromView]
    private readonly Node _remainingMovesOn = null!;

    /// <param name="movesLeft">The number of moves; null hides the view.</param>
    public void UpdateView(int? movesLeft)
    {
        Node.Active = movesLeft != null;
        for (var i = 0; i < _remainingMovesOn.Children.Count; i++)
            _remainingMovesOn.Children[i].Active = i < movesLeft;
    }
}
