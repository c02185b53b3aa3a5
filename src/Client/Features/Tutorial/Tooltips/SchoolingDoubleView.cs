namespace Kestrune.Client.Features.Tutorial;

/// <summary>Shows how many moves of a double the player has left, with one checker for each.</summary>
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
