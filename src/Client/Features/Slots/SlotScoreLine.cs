using System.Globalization;

namespace Kestrune.Client.Features.Slots;

/// <summary>A line on which symbols win. It is shown while it is told what it pays.</summary>
public sealed class SlotScoreLine : Component
{
    /// <summary>For each reel, which of its three symbols lies on the line, counted from the top.</summary>
    public string Rows { get; set; } = "";

    /// <summary>It is drawn from reel to reel. Lines of three reels are marked in the view.</summary>
    public bool IsDrawn { get; set; }

    public int[] ItemIndex =>
        field ??= [.. Rows.Split(' ').Select(row => int.Parse(row, CultureInfo.InvariantCulture))];

    /// <param name="winning">So many symbols from the left have won.</param>
    /// <param name="isGreat">They are framed already.</param>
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
