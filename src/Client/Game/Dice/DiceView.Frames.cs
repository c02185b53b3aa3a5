namespace Kestrune.Client.Game;

/// <summary>Marks the dice that are still to be played, and darkens the others.</summary>
public partial class DiceView
{
    /// <summary>Shows which dice are still to be played, when they have come to rest or after an undo.</summary>
    public void ShowInitialFrames()
    {
        if (game.isOwnTurn)
            Bg.Report($"{GetType().Name} ShowInitialFrames valid dice count:{game.validDices.Count}");
        ShowCubeFrames();
    }

    public void ShowCubeFrames()
    {
        die1.RemoveDiceShadowIndication();
        die2.RemoveDiceShadowIndication();
        if (!game.isOwnTurn)
        {
            HideCubeFrames();
            HandleDieShadows();
            return;
        }
        HandleDieFrames();
        HandleDieShadows();
    }

    public void HideCubeFrames() => ShowFrames(_ => false);

    public void HandleDieFrames()
    {
        var left = game.validDices.Count;
        if (left == 1)
        {
            var last = IsFirstLeft ? 0 : 1;
            ShowFrames(i => i == last);
        }
        else if (left <= currentHighlightImages.Count)
            ShowFrames(i => i < left);
    }

    /// <summary>
    /// Darkens the dice that can't be played now. A die of a double stands for two moves, and grows half dark with each.
    /// </summary>
    public void HandleDieShadows()
    {
        if (game.dices is not [var first, var second, ..])
            return;
        var left = game.validDices;
        if (first == second)
        {
            var movesOfSecond = left.Count / 2;
            die1.ApplyDiceShadowIndication(1 - (left.Count - movesOfSecond) / 2f);
            die2.ApplyDiceShadowIndication(1 - movesOfSecond / 2f);
            return;
        }
        if (!left.Contains(first))
            die1.ApplyDiceShadowIndication();
        if (!left.Contains(second))
            die2.ApplyDiceShadowIndication();
    }

    private bool IsFirstLeft => game.dices[0] == game.validDices[0];

    /// <summary>
    /// Shows the rings with the chosen indexes, and hides the others. Dice that aren't on the table have no rings.
    /// </summary>
    private void ShowFrames(Predicate<int> which)
    {
        for (var i = 0; i < currentHighlightImages.Count; i++)
            currentHighlightImages[i].Node.Active = die1.isShown && which(i);
    }
}
