namespace Kestrune.Client.Features.Framework;

/// <summary>Lays out what features show in one place. When there is no room for all, they take turns.</summary>
public sealed class SwappingContainer : Component
{
    /// <summary>The seconds for which features are shown before others take their place.</summary>
    private const float Turn = 5;

    private readonly Dictionary<Node, Node> _contents = [];
    private readonly Timer _timer = new(Turn, 0);
    private int _page;

    public SwappingContainer() => _timer.onRepeat += SwapObject;

    /// <summary>The most features that are seen at once.</summary>
    public int limit { get; set; } = 4;

    private List<Node> Wanted => [.. Node.Children.Where(_contents.ContainsKey)];

    /// <summary>Shows or hides what a feature has in this place.</summary>
    /// <param name="slot">The feature's node among the others.</param>
    /// <param name="content">The node in it that is shown or hidden.</param>
    public static void Set(Node slot, Node content, bool isWanted)
    {
        if (slot.Parent?.Get<SwappingContainer>() is not { } turns)
            content.Active = isWanted;
        else if (isWanted)
            turns.AddSwapper(slot, content);
        else
            turns.RemoveSwapper(slot, content);
    }

    public void AddSwapper(Node slot, Node content)
    {
        _contents[slot] = content;
        Show(_page);
        Restart();
    }

    public void RemoveSwapper(Node slot, Node content)
    {
        _contents.Remove(slot);
        Place(slot, content, isShown: false);
        Show(_page);
        Restart();
    }

    /// <summary>Shows the features whose turn is next.</summary>
    public void SwapObject() => Show(_page + 1);

    protected override void OnEnable() => Restart();

    protected override void OnDisable() => _timer.Stop();

    /// <summary>Lets the shown features stay for their full time again.</summary>
    private void Restart() => _timer.Reset().isRunning = IsLive && Pages().Count > 1;

    private void Show(int page)
    {
        var pages = Pages();
        _page = page < pages.Count ? page : 0;
        for (var i = 0; i < pages.Count; i++)
            foreach (var slot in pages[i])
                Place(slot, _contents[slot], i == _page);
        Node.RequestLayout();
    }

    /// <summary>The features in groups that are seen together.</summary>
    private List<List<Node>> Pages()
    {
        var row = Node.Get<StackLayout>() is { Vertical: false } stack ? stack : null;
        List<List<Node>> pages = [];
        var room = 0f;
        foreach (var slot in Wanted)
        {
            var width = row == null ? 0 : WidthOf(slot) + row.Gap;
            if (pages.Count == 0 || pages[^1].Count == limit || width > room)
            {
                pages.Add([]);
                room = row == null ? 0 : Node.Width + row.Gap;
            }
            pages[^1].Add(slot);
            room -= width;
        }
        return pages;
    }

    /// <summary>The width that a feature's node has when its content is shown, even while the content is hidden.</summary>
    private float WidthOf(Node slot) =>
        slot.Get<IMeasured>() != null && _contents[slot].Get<IMeasured>() is { } content
            ? content.Measure(float.PositiveInfinity).Width
            : slot.Width;

    private static void Place(Node slot, Node content, bool isShown)
    {
        content.Active = isShown;
        slot.GetOrAdd<LayoutItem>().Ignore = !isShown;
    }
}
