using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>
/// A reel of the slot machine: two strips of symbols that run without end, and the three symbols on which the reel stops.
/// Heights grow upwards.
/// </summary>
public sealed class SlotRealScript : Component
{
    private const float FirstItem = -100;
    private const int ItemsInStrip = 6;
    private const int ItemsInAnswer = 3;

    private const string Between = "Z";

    private static readonly Geometry ThreeReels = new(270, -30, -170, -35);
    private static readonly Geometry FiveReels = new(198, -102, -102, -98);

    private const float FullSpeed = 5000;
    private const float Acceleration = 18000;
    private const float WindUp = -1000;
    private const double WindUpTime = 0.2;
    private const float LandingShare = 0.15f;
    private const float Dip = 50;
    private const float LowestStrip = -1200;

    /// <summary>The two strips of symbols that follow each other without end while the reel runs.</summary>
    [FromView]
    private readonly Node[] AllReels = null!;

    [FromView]
    private readonly Node AnswerReel = null!;

    /// <summary>The lights behind the three symbols on which the reel stops.</summary>
    [FromView]
    private readonly Node[] _lights = null!;

    [FromView]
    private readonly Template SlotItemTemplate = null!;

    private bool KeepMoving;
    private bool NotFirstSpin;

    /// <summary>The index of the reel, from the left.</summary>
    public int MyIndex { get; set; }

    /// <summary>The speed of the running reel, in units per second. A landing reel moves at a fraction of it.</summary>
    public float MoveSpeed { get; private set; }

    /// <summary>
    /// Whether the reel stops with a symbol in its middle, instead of between two symbols. Always false on a machine with five
    /// reels.
    /// </summary>
    public bool IsAMiddleStop { get; private set; }

    /// <summary>The three symbols on which the reel stops.</summary>
    private List<SlotItemScript> AnswerItems => AnswerReel.FindAll<SlotItemScript>();

    protected override bool Idle => !KeepMoving;

    private SlotGameManager Game => Node.FindAbove<SlotGameManager>()!;

    private Geometry Measures => Game.hasFiveReels ? FiveReels : ThreeReels;

    private SlotRealScript? NextSlot => Node.Parent!.Children.ElementAtOrDefault(Node.Index + 1)?.Get<SlotRealScript>();

    /// <summary>Fills both strips with symbols, each in a random order.</summary>
    public void MakeItems()
    {
        foreach (var strip in AllReels)
        {
            strip.DestroyChildren();
            var names = Game.AllImagesName.ToArray();
            Random.Shared.Shuffle(names);
            for (var i = 0; i < ItemsInStrip; i++)
                Create(strip, i, names[i % names.Length]);
        }
        PutStripsInSight();
    }

    public void StartSlotMove()
    {
        if (!Game.IsSpinning)
            return;
        TurnOffLight();
        if (NotFirstSpin)
            PutStripsAboveAnswer();
        KeepMoving = true;
        MoveSpeed = 0;
        Run(Move());
    }

    /// <summary>Lays out the symbols on which the reel will stop.</summary>
    /// <param name="names">
    /// The symbols' names, from the top. A machine with three reels shows only the middle one or, when that is called Z, the two
    /// others.
    /// </param>
    public void SetSlotsAnswer(string[] names)
    {
        IsAMiddleStop = !Game.hasFiveReels && names[1] != Between;
        string[] shown =
            Game.hasFiveReels ? names
            : IsAMiddleStop ? [Filler(), names[1], Filler()]
            : [names[0], names[2], Filler()];
        AnswerReel.DestroyChildren();
        for (var i = 0; i < ItemsInAnswer; i++)
            Create(AnswerReel, i, shown[i]);
    }

    public void StopSlots()
    {
        KeepMoving = false;
        Run(Land());
    }

    /// <summary>Stops the reel without a result.</summary>
    public void StopRealErrorEnum()
    {
        KeepMoving = false;
        MoveSpeed = 0;
        StopRoutines();
        Blur(false);
        PutStripsInSight();
        NotFirstSpin = false;
    }

    /// <summary>Lights a symbol that has won, and lets it swell for a moment if it should move.</summary>
    public void ShowWinItemAnimation(int item, bool isMoving)
    {
        if (AnswerItems.ElementAtOrDefault(item) is not { } winner)
            return;
        var (light, drum) = (_lights[item], AnswerReel.Parent!);
        light.Offset = new SKPoint(
            0,
            (AnswerReel.LocalPosition.Y + winner.Node.LocalPosition.Y - (AnswerReel.Height + drum.Height) / 2)
                * drum.Scale.Y
        );
        light.Tween().Kill();
        light.Tween().Fade(1, 0.2);
        if (isMoving)
            winner.PlayWinAnimation();
    }

    public void TurnOffLight()
    {
        foreach (var light in _lights)
        {
            light.Tween().Kill();
            light.Alpha = 0;
        }
    }

    protected override void OnUpdate()
    {
        if (!KeepMoving)
            return;
        if (HeightOf(AllReels[0]) < LowestStrip)
            Place(AllReels[0], HeightOf(AllReels[1]) + AllReels[1].Height);
        if (HeightOf(AllReels[1]) < LowestStrip)
            Place(AllReels[1], HeightOf(AllReels[0]) + AllReels[0].Height);
    }

    private static float HeightOf(Node node) => -node.Position.Y;

    private static void Place(Node node, float height) => node.Position = new SKPoint(0, -height);

    /// <summary>
    /// Shows the two strips of symbols in place of a result, before the first spin and after one that has failed.
    /// </summary>
    private void PutStripsInSight()
    {
        Place(AllReels[0], Measures.FirstStop);
        Place(AllReels[1], Measures.FirstStop + AllReels[0].Height);
        Place(AnswerReel, 900);
    }

    private void PutStripsAboveAnswer()
    {
        Place(AllReels[0], HeightOf(AnswerReel) + (AllReels[0].Height + AnswerReel.Height) / 2);
        Place(AllReels[1], HeightOf(AllReels[0]) + AllReels[0].Height);
    }

    private IEnumerator Move()
    {
        for (var time = 0.0; time < WindUpTime && KeepMoving; time += Scene.Clock.Delta)
        {
            Accelerate(WindUp);
            yield return null;
        }
        while (KeepMoving && MoveSpeed < FullSpeed)
        {
            Accelerate(Acceleration);
            yield return null;
        }
        if (!KeepMoving)
            yield break;
        AnswerReel.DestroyChildren();
        Place(AnswerReel, 800);
        MoveSpeed = FullSpeed;
        Blur(true);
        if (NextSlot == null)
            Game.StopSlots();
        while (KeepMoving)
        {
            MoveDown(FullSpeed * (float)Scene.Clock.Delta, withAnswer: false);
            yield return null;
        }
    }

    private void Accelerate(float by)
    {
        var time = (float)Scene.Clock.Delta;
        MoveSpeed += by * time;
        MoveDown(MoveSpeed * time, withAnswer: NotFirstSpin);
    }

    private void MoveDown(float way, bool withAnswer)
    {
        Place(AllReels[0], HeightOf(AllReels[0]) - way);
        Place(AllReels[1], HeightOf(AllReels[1]) - way);
        if (withAnswer)
            Place(AnswerReel, HeightOf(AnswerReel) - way);
    }

    /// <summary>Stops the reel on its result, which first sinks a little too low and then rises to its place.</summary>
    private IEnumerator Land()
    {
        var stop = IsAMiddleStop ? Measures.CentredStop : Measures.BetweenStop;
        Blur(false);
        Place(AnswerReel, stop - Dip);
        PutStripsAboveAnswer();
        while (HeightOf(AnswerReel) > stop - 2 * Dip)
        {
            MoveDown(LandingShare * MoveSpeed * (float)Scene.Clock.Delta, withAnswer: true);
            yield return null;
        }
        while (HeightOf(AnswerReel) < stop)
        {
            MoveDown(-LandingShare * MoveSpeed * (float)Scene.Clock.Delta, withAnswer: true);
            yield return null;
        }
        Place(AnswerReel, stop);
        PutStripsAboveAnswer();
        Game.PlaySound("slots-stop");
        MoveSpeed = 0;
        NotFirstSpin = true;
        if (NextSlot is not { } next)
        {
            Game.SlotStopped();
            yield break;
        }
        yield return Wait.Until(() => Game.DefaultWaitTime == 0, Game.DefaultWaitTime);
        next.StopSlots();
    }

    private void Blur(bool isQuick)
    {
        foreach (
            var item in (SlotItemScript[])
                [.. AllReels[0].FindAll<SlotItemScript>(), .. AllReels[1].FindAll<SlotItemScript>()]
        )
            (item.Node.Scale, item.Node.Alpha) = isQuick ? (new SKPoint(1, 1.4f), 0.6f) : (new SKPoint(1, 1), 1);
    }

    /// <summary>A random symbol for a place beside the result. The machine's first and last symbols are never taken.</summary>
    private string Filler() => Game.AllImagesName[Random.Shared.Next(1, Game.AllImagesName.Count - 1)];

    private void Create(Node strip, int place, string name)
    {
        var item = SlotItemTemplate.Create(strip, name);
        item.LocalPosition = new SKPoint(strip.Width / 2, -FirstItem + Measures.ItemPitch * place);
        item.Get<SlotItemScript>()!.SetSlotItemImage(Game.SpriteByName(name));
    }

    /// <param name="ItemPitch">The distance from one symbol to the next.</param>
    /// <param name="CentredStop">The height at which the result stops if its second symbol stands in the middle.</param>
    /// <param name="BetweenStop">
    /// The height at which the result stops if the middle is between two symbols, and always with five reels.
    /// </param>
    /// <param name="FirstStop">The height of the lower strip of symbols while the reel has no result to show.</param>
    private sealed record Geometry(float ItemPitch, float CentredStop, float BetweenStop, float FirstStop);
}

/// <summary>A symbol on a reel.</summary>
public sealed class SlotItemScript : Component
{
    public void SetSlotItemImage(Template? picture) => picture?.Create(Node);

    public void PlayWinAnimation()
    {
        Node.Tween().Kill();
        Node.Tween().Sequence().Append(Node.Tween().Scale(1.12, 0.25)).Append(Node.Tween().Scale(1, 0.25));
    }
}
