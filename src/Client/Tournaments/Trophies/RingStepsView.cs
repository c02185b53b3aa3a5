using SkiaSharp;

namespace Kestrune.Client.Tournaments;

/// <summary>Shows each win on the way to the next ring as a cup. The cups of wins that are still missing are grey.</summary>
public sealed class RingStepsView : Component
{
    private const float First = 58,
        Last = 218,
        Middle = 72,
        Open = 0.25f,
        Next = 0.45f,
        ToRing = 50;

    private const double CupFlies = 0.8,
        FlightTime = 0.35;

    [FromView]
    private readonly Node _way = null!,
        _wells = null!,
        _wonWay = null!,
        _ringLight = null!;

    [FromView]
    private readonly Template _well = null!;

    [FromView]
    private readonly TextField _ringText = null!,
        _limitText = null!;

    [FromView]
    private readonly MultiImage _ring = null!;

    public void Hide() => _way.Active = _ringText.Node.Active = _limitText.Node.Active = false;

    /// <param name="tournament">
    /// The tournament. Its steps already include the win that has just ended it, if there was one.
    /// </param>
    /// <param name="ringKey">The name of the ring's picture.</param>
    /// <param name="trophy">The node from which the cup for a new win flies in; null without a new win.</param>
    public void Show(TournamentModel tournament, string ringKey, Node? trophy)
    {
        var isHighest = tournament.trophySteps < 1;
        (_way.Active, _ringText.Node.Active, _limitText.Node.Active) = (!isHighest, !isHighest, isHighest);
        if (isHighest)
        {
            _limitText.SetTextMapping("tourney lobby ring limit");
            return;
        }
        // With the last step the ring is won, and the next one begins.
        var isWon = trophy != null && tournament.trophyCurrSteps == 0;
        var (all, made) = (tournament.trophySteps, isWon ? tournament.trophySteps : tournament.trophyCurrSteps);
        if (made == all)
            _ringText.SetTextMapping("tournament ring won");
        else
            SayWins(_ringText, all - made, tournament.trophyNum);
        _ring.SetSprite(ringKey);
        _wells.DestroyChildren();
        for (var i = 0; i < all; i++)
            AddWell(i, all, isWon: i < made, isNext: trophy == null && i == made, i == made - 1 ? trophy : null);
        _wonWay.Active = made > 1;
        _wonWay.At(
            First,
            Middle - _wonWay.Height / 2,
            PlaceOf(made - 1, all) - First + (isWon ? ToRing : 0),
            _wonWay.Height
        );
        _ringLight.Active = isWon;
        if (!isWon)
            return;
        _ring.Node.Tween().PunchScale(0.6, 0.8, swings: 1).After(CupFlies + FlightTime);
        _ringLight.Alpha = 0;
        _ringLight.Tween().Fade(1, 0.4).After(CupFlies + FlightTime);
    }

    /// <summary>Writes how many wins are missing for the next ring, or for the first one.</summary>
    internal static void SayWins(TextField text, int left, int rings)
    {
        var which = rings > 0 ? "next" : "first";
        if (left == 1)
            text.SetTextMapping($"win to {which} ring");
        else
            text.SetTextMapping($"wins to {which} ring", left);
    }

    private static void Fly(Node cup, Node from) =>
        cup.Tween().MoveWorld(cup.WorldPosition, FlightTime, Ease.InOutCubic, from.WorldCenter);

    private static float PlaceOf(int number, int all) =>
        all == 1 ? (First + Last) / 2 : First + number * (Last - First) / (all - 1);

    private void AddWell(int number, int all, bool isWon, bool isNext, Node? comesFrom)
    {
        var well = _well.Create(_wells);
        var place = PlaceOf(number, all);
        well.At(place - well.Width / 2, Middle - well.Height / 2, well.Width, well.Height);
        // More than three wells would overlap at their full size.
        if (all > 3)
            well.Scale = new(3f / all, 3f / all);
        well.Child("rim")!.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(
            isWon ? "ring-well-won"
            : isNext ? "ring-well-next"
            : "ring-well"
        );
        var (cup, shine) = (well.Child("cup")!, well.Child("shine")!);
        cup.Alpha =
            isWon ? 1
            : isNext ? Next
            : Open;
        shine.Active = isNext || comesFrom != null;
        cup.Get<Picture>()!.Saturation = isWon ? 1 : 0;
        if (isNext)
        {
            shine.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>("next-light");
            shine.Alpha = 0;
            shine.Tween().Fade(1, 0.3).After(CupFlies);
        }
        if (comesFrom == null)
            return;
        cup.Alpha = shine.Alpha = 0;
        cup.Tween().Fade(1, 0.05).After(CupFlies);
        cup.Tween().Wait(CupFlies).OnDone(() => Fly(cup, comesFrom));
        shine.Tween().Fade(1, 0.12).After(CupFlies + FlightTime);
        well.Tween().PunchScale(0.2, 0.4).After(CupFlies + FlightTime);
    }
}
