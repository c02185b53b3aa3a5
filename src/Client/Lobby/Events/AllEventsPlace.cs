namespace Kestrune.Client.Lobby;

/// <summary>
/// The place on the lobby's wall that leads to the event tray. It shows how many open events stand only there, and how many of
/// them have something for the player.
/// </summary>
public sealed class AllEventsPlace : BgViewBehaviour
{
    [FromView("container")]
    private readonly EventPlace _place = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    /// <summary>Small pictures of a few events that stand only on the event tray, open ones if there are enough.</summary>
    [FromView]
    private readonly Node _samples = null!;

    /// <param name="others">The events that stand only on the event tray.</param>
    /// <param name="calling">The only badge in the lobby that may draw attention now; null for none.</param>
    internal void Show(IReadOnlyList<(IFeatureButton Button, Node Node)> others, ButtonIndicator? calling)
    {
        var open = others.Where(other => other.Button.isOpen).ToList();
        _place.ShowWords(open.Count > 0 ? $"{open.Count}" : "", open.Count > 0 ? Bg.M.text.GetText("place more") : "");
        var badges = others.Select(other => other.Node.Find<ButtonIndicator>()).OfType<ButtonIndicator>().ToList();
        // Each event counts once, since the rolls of one and the balls of another can't be added up.
        var waiting = badges.Count(badge => badge.count > 0);
        // Each update lets NextThing choose again, which calls this method: without the condition that would never end.
        if (waiting != _indicator.count)
            _indicator.UpdateIndicator(waiting);
        _indicator.isQuiet = calling == null || !badges.Contains(calling);
        var samples = _samples.Children.Select(sample => sample.Get<Picture>()!).ToList();
        var pictures = (open.Count >= samples.Count ? open : others).TakeLast(samples.Count).ToList();
        foreach (var (i, sample) in samples.Index())
            sample.Sprite = pictures.ElementAtOrDefault(i).Node?.Descendant("buttonImage")?.Get<Picture>()?.Sprite;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _place.ShowOpen();
        _place.ShowWords("");
        _indicator.UpdateIndicator(0);
        listeners.Add(_btn.OnClick, () => EventTrayPopup.Open(Node));
    }
}
