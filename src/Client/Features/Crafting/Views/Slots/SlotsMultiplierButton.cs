namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The button that shows how many spins are staked on a turn of the slot machine, and changes this number.
/// </summary>
public sealed class SlotsMultiplierButton : Component
{
    [FromView]
    private readonly Label _txt = null!;

    [FromView]
    private readonly Node _btnMaxParent = null!;

    private List<int> _multipliers = [1];
    private int _maxMultiplier = 1;
    private IBaseFeature _services = null!;

    public Signal OnMultiplierPressed { get; } = new();

    public int CurrentMultiplier { get; private set; } = 1;

    public void SetMultipliers(List<int>? multipliers, IBaseFeature services)
    {
        _services = services;
        if (multipliers is { Count: > 0 })
            _multipliers = multipliers;
        CurrentMultiplier = _multipliers[0];
    }

    /// <summary>
    /// Limits the stake so that the player's spins last for more than ten turns. The three smallest stakes are always allowed.
    /// </summary>
    public void SetMaxMultiplier(long spinBalance)
    {
        var always = _multipliers.ElementAtOrDefault(2);
        var affordable = _multipliers.Where(m => Math.Max(spinBalance, 1) / 10f > m).DefaultIfEmpty(always).Max();
        _maxMultiplier = Math.Max(affordable, always > 0 ? always : _multipliers.Max());
        CurrentMultiplier = Math.Clamp(CurrentMultiplier, 1, _maxMultiplier);
        Refresh();
    }

    public void SetMultiplierToCurrentMax(long spinBalance)
    {
        CurrentMultiplier = FindLargestPlayableMultiplier(spinBalance);
        Refresh();
    }

    /// <summary>
    /// Adapts the stakes to another number of spins. More spins allow higher stakes; the present stake only falls when the
    /// player can't pay it any more.
    /// </summary>
    public void Follow(long spinBalance)
    {
        var stake = CurrentMultiplier;
        SetMaxMultiplier(spinBalance);
        if (stake <= spinBalance)
            _maxMultiplier = Math.Max(_maxMultiplier, stake);
        SetMultiplierToCurrentMax(Math.Min(spinBalance, stake));
    }

    public int FindLargestPlayableMultiplier(long spinBalance)
    {
        var limit = Math.Min(spinBalance, _maxMultiplier);
        return _multipliers.Where(m => m <= limit).DefaultIfEmpty(1).Max();
    }

    public void IncreaseCurrentMultiplier()
    {
        var next = _multipliers.IndexOf(CurrentMultiplier) + 1;
        CurrentMultiplier =
            next < _multipliers.Count && _multipliers[next] <= _maxMultiplier ? _multipliers[next] : _multipliers[0];
        Refresh();
        // At the greatest stake, the badge that says so swells instead of the number.
        (_btnMaxParent.Active ? _btnMaxParent : _txt.Node)
            .Tween()
            .PunchScale(0.25, 0.3);
        OnMultiplierPressed.Raise();
    }

    private void Refresh()
    {
        _services.LocaliseText(_txt, "crafting multiplier text", CurrentMultiplier);
        _btnMaxParent.Active = CurrentMultiplier == _maxMultiplier;
    }
}
