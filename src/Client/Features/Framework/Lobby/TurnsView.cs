namespace Kestrune.Client.Features.Framework;

/// <summary>Lays out what features show in one place. When that is more than has room, they take turns.</summary>
public sealed class TurnsView : Component
{
    /// <summary>Seconds.</summary>
    private const float Turn = 5;

    private readonly Dictionary<Node, Node> _contents = [];
    private readonly Timer _timer = new(Turn, 0);
    private int _page;

    public TurnsView() => _timer.onRepeat += () => Show(_page + 1);

    /// <summary>How many have room.</summary>
    public int limit { get; set; } = 4;

    private List<Node> Wanted => [.. Node.Children.Where(_contents.ContainsKey)];

    /// <summary>A feature has something to show, or has no more.</summary>
    /// <param name="slot">Its node among the others.</param>
    /// <param name="content">What is in it.</param>
    /// <param name="isUrgent">Its turn is now.</param>
    public static void Set(Node slot, Node content, bool isWanted, bool isUrgent = false)
    {
        if (slot.Parent?.Get<TurnsView>() is { } turns)
            turns.SetWanted(slot, content, isWanted, isUrgent);
        else
            content.Active = isWanted;
    }

    protected override void OnEnable() => Restart();

    protected override void OnDisable() => _timer.Stop();

    private void SetWanted(Node slot, Node content, bool isWanted, bool isUrgent)
    {
        if (isWanted)
        {
            _contents[slot] = content;
        }
        else
        {
            _contents.Remove(slot);
            Place(slot, content, isShown: false);
        }
        Show(isWanted && isUrgent ? Wanted.IndexOf(slot) / limit : _page);
        Restart();
    }

    /// <summary>Those who are seen now have a whole turn.</summary>
    private void Restart() => _timer.Reset().isRunning = IsLive && _contents.Count > limit;

    private void Show(int page)
    {
        var wanted = Wanted;
        _page = page * limit < wanted.Count ? page : 0;
        for (var i = 0; i < wanted.Count; i++)
            Place(wanted[i], _contents[wanted[i]], i / limit == _page);
        Node.RequestLayout();
    }

    private static void Place(Node slot, Node content, bool isShown)
    {
        content.Active = isShown;
        slot.GetOrAdd<LayoutItem>().Ignore = !isShown;
    }
}
