using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>A symbol of the store's slot machine.</summary>
public sealed record SlotMachineSymbol(int id);

/// <summary>How the reels of the store's slot machine move.</summary>
public sealed record SlotMachineConfig
{
    /// <summary>The seconds in which a reel reaches its full speed.</summary>
    public float startSpinDuration { get; init; } = 3;

    /// <summary>The full speed of a reel, in units per sixtieth of a second.</summary>
    public float maxDeltaVelocity { get; init; } = 50;

    /// <summary>The curve by which a reel's speed grows after the start.</summary>
    public Ease spinNormalizedVelocityCurve { get; init; } = Ease.OutCubic;

    public float stopDuration { get; init; } = 1;

    /// <summary>The seconds from the start of one reel to that of the next.</summary>
    public float reelSpinDelay { get; init; } = 0.2f;

    public float reelStopSpinDelay { get; init; } = 0.2f;
}

/// <summary>
/// A reel of the store's slot machine. Its symbols follow each other without end, and only those in sight have a picture.
/// </summary>
public sealed class SlotMachineReel : Component
{
    private const double Tick = 1 / 60.0;
    private const float Pitch = 104;
    private const float PictureSize = 84;
    private const int InSight = 5;

    [FromView]
    private readonly Node _symbolsInSight = null!;

    private readonly List<Picture> _pictures = [];

    private SlotMachineSymbol[] _symbols = [];
    private double _position;
    private double? _spinsFor;

    /// <summary>The pictures of the symbols; the first one belongs to symbol 1.</summary>
    public IReadOnlyList<Sprite> Pictures { get; set; } = [];

    public IReadOnlyList<SlotMachineSymbol> symbols => _symbols;

    internal SlotMachineConfig Config { get; set; } = new();

    protected override bool Idle => _spinsFor == null;

    /// <param name="ids">The numbers of the symbols, from top to bottom.</param>
    /// <param name="center">The index of the symbol on which the reel stands; null lets it stand or run as before.</param>
    public void SetReelSymbols(IEnumerable<int> ids, int? center = null)
    {
        _symbols = [.. ids.Select(id => new SlotMachineSymbol(id))];
        if (center is { } index)
        {
            _spinsFor = null;
            _position = index;
        }
        Show();
    }

    public void StartSpin() => _spinsFor = 0;

    /// <summary>Stops the reel, with the symbol of this index in the middle.</summary>
    public void StopSpin(int result, Action? stopped = null)
    {
        _spinsFor = null;
        var first = (long)Math.Floor(_position) - InSight / 2;
        var (old, count) = (_symbols, _symbols.Length);
        var turned = new SlotMachineSymbol[count];
        for (var i = 0; i < count; i++)
            turned[Modulo(first + i, count)] = old[(result + i) % count];
        _symbols = turned;
        this.Tween().Number(_position, first, Config.stopDuration, Roll, Ease.OutBack).OnDone(() => stopped?.Invoke());
        Bg.C.sound.PlaySfx("SLOT_REEL_STOP");
    }

    protected override void OnCreate()
    {
        for (var i = 0; i < InSight; i++)
            _pictures.Add(new Node("symbol", _symbolsInSight).Add(new Picture { Shadow = 0.4f }));
    }

    protected override void OnUpdate()
    {
        if (_spinsFor is not { } time)
            return;
        _spinsFor = time + Scene.Clock.Delta;
        var speed = Config.spinNormalizedVelocityCurve.At((float)Math.Min(1, time / Config.startSpinDuration));
        Roll(_position - speed * Config.maxDeltaVelocity * (Scene.Clock.Delta / Tick) / Pitch);
    }

    private static int Modulo(long value, int count) => (int)(((value % count) + count) % count);

    private SlotMachineSymbol At(long place) => _symbols[Modulo(place, _symbols.Length)];

    private void Roll(double position)
    {
        _position = position;
        Show();
    }

    private void Show()
    {
        var middle = (long)Math.Round(_position);
        for (var i = 0; i < _pictures.Count; i++)
        {
            var place = middle + i - InSight / 2;
            var node = _pictures[i].Node;
            node.SizeDelta = new SKSize(PictureSize, PictureSize);
            node.Position = new SKPoint(0, (float)(place - _position) * Pitch);
            _pictures[i].Sprite = _symbols.Length == 0 ? null : Pictures.ElementAtOrDefault(At(place).id - 1);
        }
    }
}
