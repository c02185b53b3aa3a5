namespace Kestrune.Client.Features.Framework;

/// <summary>Holds the buttons of the features in the lobby. While there are any, the way to the room before makes room.</summary>
public sealed class MetaPanelView : Component
{
    private const int Minute = 60;

    private List<Node>? _buttons;

    /// <summary>The newest stands first, then what has something to do, and of all that what ends soonest.</summary>
    public void Arrange()
    {
        _buttons ??= [.. Node.Children];
        var order = _buttons
            .OrderBy(button => button.Get<IFeatureButton>() is not { isNew: true })
            .ThenBy(button => button.Find<ButtonIndicator>() == null)
            .ThenBy(button => button.Get<IFeatureButton>() is { } feature ? EndOf(feature) : 0)
            .ToList();
        if (order.SequenceEqual(Node.Children))
            return;
        foreach (var button in order)
            button.MoveToFront();
    }

    /// <summary>The minute, since not all count their seconds at one moment. What shows no time has all of it.</summary>
    private static double EndOf(IFeatureButton button) =>
        button.remainingSeconds > 0
            ? Math.Round((Now.Seconds + button.remainingSeconds) / (double)Minute)
            : double.MaxValue;

    protected override void OnResize()
    {
        Node.FindAbove<LobbyView>()?.roomGroupView.StepAside(this, Node.Height > 0);
        Node.FindAbove<MetaPanelArrowsView>()?.UpdateView();
    }
}

/// <summary>A feature's button beside the tables.</summary>
public interface IFeatureButton
{
    /// <summary>The player's present level has opened it.</summary>
    bool isNew { get; }

    int remainingSeconds { get; }
}

/// <summary>Leads to the buttons above and below those that have room.</summary>
public sealed class MetaPanelArrowsView : Component
{
    [FromView]
    private readonly ScrollView _scroll = null!;

    [FromView]
    private readonly Button _upButton = null!,
        _downButton = null!;

    /// <summary>What has room, or what there is, has changed.</summary>
    public void UpdateView()
    {
        _upButton.Node.Active = _scroll.Offset >= 1;
        _downButton.Node.Active = _scroll.Offset + _scroll.ViewLength <= _scroll.Content.Height - 1;
    }

    protected override void OnStart()
    {
        _upButton.OnClick.Add(() => Turn(-1));
        _downButton.OnClick.Add(() => Turn(1));
        _scroll.OnScroll.Add(_ => UpdateView());
    }

    /// <summary>Each button is seen on one of the pages.</summary>
    private void Turn(int way)
    {
        var page = _scroll.ViewLength + _scroll.Content.Get<StackLayout>()!.Gap;
        _scroll.ScrollTo((MathF.Round(_scroll.Offset / page) + way) * page);
    }
}
