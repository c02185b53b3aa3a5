using System.Globalization;

namespace Kestrune.Client.Features.Slots;

/// <summary>A line of the slot machine on which symbols can win.</summary>
public sealed class SlotScoreLine : Component
{
    /// <summary>The row in which the line crosses each reel, from the left, such as "0 1 2"; 0 is the top row.</summary>
    public string Rows { get; set; } = "";

    /// <summary>
    /// Whether the line is painted across the reels. Otherwise, as on machines with three reels, arrows of the view show where it
    /// begins and ends.
    /// </summary>
    public bool IsDrawn { get; set; }

    public int[] ItemIndex =>
        field ??= [.. Rows.Split(' ').Select(row => int.Parse(row, CultureInfo.InvariantCulture))];

    /// <param name="winning">How many symbols have won, from the left.</param>
    /// <param name="isGreat">Whether the winning symbols are framed already.</param>
    public void Show(int winning, bool isGreat)
    {
        Node.Active = true;
        if (IsDrawn)
            Node.GetOrAdd<Panel>().Painter = new ScoreLinePainter
            {
                Rows = Rows,
                Number = Node.Index + 1,
                Winning = winning,
                IsGreat = isGreat,
            };
    }
}
