using SkiaSharp;

namespace Kestrune.Client.Tournaments;

/// <summary>The wins that lead to the next ring: a well for each, with a cup in those that were won.</summary>
public sealed class RingStepsView : Component
{
    private const float First = 330,
        Last = 512,
        Middle = 66,
        Open = 0.25f;

    private const double CupFlies = 0.8,
        FlightTime = 0.35;

    [FromView]
    private readonly Node _way = null!,
        _wells = null!;

    [FromView]
    private readonly Template _well = null!;

    [FromView]
    private readonly TextField _ringText = null!,
        _limitText = null!;

    [FromView]
    private readonly MultiImage _ring = null!;

    public void Hide() => _way.Active = _ringText.Node.Active = _limitText.Node.Active = false;

    /// <param name="tournament">With the win that has just been counted.</param>
    /// <param name="ringKey">The ring to which its wins lead.</param>
    /// <param name="trophy">From where the new cup comes.</param>
    public void Show(TournamentModel tournament, string ringKey, Node trophy)
    {
        var isHighest = tournament.trophySteps < 1;
        (_way.Active, _ringText.Node.Active, _limitText.Node.Active) = (!isHighest, !isHighest, isHighest);
        if (isHighest)
        {
            _limitText.SetTextMapping("tourney lobby ring limit");
            return;
        }
        // With the last step the ring is won, and the next one begins.
        var isWon = tournament.trophyCurrSteps == 0;
        var (all, made) = (tournament.trophySteps, isWon ? tournament.trophySteps : tournament.trophyCurrSteps);
        if (made == all)
            _ringText.SetTextMapping("tournament ring won");
        else
            SayWins(_ringText, all - made, tournament.trophyNum);
        _ring.SetSprite(ringKey);
        _wells.DestroyChildren();
        for (var i = 0; i < all; i++)
            AddWell(i, all, isWon: i < made, comesFrom: i == made - 1 ? trophy : null);
        if (isWon)
            _ring.Node.Tween().PunchScale(0.4, 0.6, swings: 1).After(CupFlies + FlightTime);
    }

    /// <summary>Tells how many wins are left to the next ring, or to the first one.</summary>
    internal static void SayWins(TextField text, int left, int rings)
    {
        var which = rings > 0 ? "next" : "first";
        if (left == 1)
            text.SetTextMapping($"win to {which} ring");
        else
            text.SetTextMapping($"wins to {which} ring", left);
    }

    private void AddWell(int number, int all, bool isWon, Node? comesFrom)
    {
        var well = _well.Create(_wells);
        var place = all == 1 ? (First + Last) / 2 : First + number * (Last - First) / (all - 1);
        well.At(place - well.Width / 2, Middle - well.Height / 2, well.Width, well.Height);
        // Many of them stand closer, and are smaller.
        if (all > 3)
            well.Scale = new(3f / all, 3f / all);
        well.Child("rim")!.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(
            isWon ? "ring-well-won" : "ring-well"
        );
        var (cup, shine) = (well.Child("cup")!, well.Child("shine")!);
        (cup.Alpha, shine.Active) = (isWon ? 1 : Open, comesFrom != null);
        cup.Get<Picture>()!.Saturation = isWon ? 1 : 0;
        if (comesFrom == null)
            return;
        cup.Alpha = shine.Alpha = 0;
        cup.Tween().Fade(1, 0.05).After(CupFlies);
        cup.Tween().MoveWorld(cup.WorldPosition, FlightTime, Ease.InOutCubic, comesFrom.WorldCenter).After(CupFlies);
        shine.Tween().Fade(1, 0.12).After(CupFlies + FlightTime);
        well.Tween().PunchScale(0.2, 0.4).After(CupFlies + FlightTime);
    }
}
