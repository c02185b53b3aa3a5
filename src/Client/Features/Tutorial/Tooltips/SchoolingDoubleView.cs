namespace Kestrune.Client.Features.Tutorial;

/// <summary>Under two equal dice: a checker for each move that is left.</summary>
public sealed class SchoolingDoubleView : Component
{
    [FromView]
    private readonly Node _remainingMovesOn = null!;

    /// <param name="movesLeft">None when it isn't wanted.</param>
    public void UpdateView(int? movesLeft)
    {
        Node.Active = movesLeft != null;
        for (var i = 0; i < _remainingMovesOn.Children.Count; i++)
            _remainingMovesOn.Children[i].Active = i < movesLeft;
    }
}
