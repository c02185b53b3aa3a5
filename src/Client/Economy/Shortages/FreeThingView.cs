namespace Kestrune.Client.Economy;

/// <summary>
/// Shows a free thing to a player who has hardly any coins left. One that isn't ready is dimmed, and says when it will be.
/// </summary>
public sealed class FreeThingView : Component
{
    private const float NameUp = -10,
        Drop = 46;

    private const double DropTime = 0.26;

    /// <summary>The share of light and of colour that a dimmed thing keeps.</summary>
    private const float Light = 0.6f,
        Colour = 0.55f;

    [FromView]
    private readonly Node _light = null!,
        _tag = null!;

    [FromView]
    private readonly Picture _thing = null!;

    [FromView]
    private readonly Label _coinsText = null!,
        _nameText = null!,
        _whenText = null!;

    public FreeThing Thing { get; private set; } = null!;

    public bool IsReady => Thing.Way != null;

    public bool IsChosen
    {
        set => _light.Active = value;
    }

    public void Init(FreeThing thing)
    {
        Thing = thing;
        _thing.Sprite = Bg.assets.content.Sprite(thing.Picture);
        var dusk = _thing.Node.GetOrAdd<Dusk>();
        (dusk.Light, dusk.Colour) = IsReady ? (1, 1) : (Light, Colour);
        _tag.Active = thing.Coins > 0;
        _coinsText.Text = Currency.Long(thing.Coins);
        _nameText.Text = thing.Name;
        _nameText.Node.Offset = new(0, IsReady ? 0 : NameUp);
        Node.Get<Button>()!.Interactable = IsReady;
        ShowTime();
    }

    public void ShowTime()
    {
        _whenText.Node.Active = !IsReady;
        if (!IsReady)
            _whenText.Text = Thing.When?.Invoke() ?? "";
    }

    /// <summary>Lets the thing drop onto the shelf.</summary>
    public void Enter(double delay)
    {
        _thing.Node.Tween().Fade(1, DropTime / 2, from: 0).After(delay);
        _thing.Node.Tween().MoveY(0, DropTime, Ease.OutBounce, from: -Drop).After(delay);
    }
}
