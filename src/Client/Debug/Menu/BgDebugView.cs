/*
 * Toggle creates the menu on first use and afterwards only shows or hides that same instance, so
 * pages keep their contents between openings. Init builds a page and a tab for each cheats view
 * found by reflection, which means a new page needs no registration here. Show keeps one page
 * active at a time.
 */
namespace Kestrune.Client.Debug;

/// <summary>The debug menu, with a page of tools and one for each <see cref="BaseCheatsView"/>.</summary>
public sealed class BgDebugView : BgViewBehaviour
{
    [FromView]
    private readonly Node _tabs = null!;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly ScrollView _pageScroll = null!;

    [FromView]
    private readonly Template _tab = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    /// <summary>
    /// The page of DebugToolsView must stay at index 0, because SetState opens the menu there and
    /// stops that page's timer when hiding.
    /// </summary>
    private readonly List<Node> _pages = [];

    /// <summary>Shows the debug menu, or hides it.</summary>
    public static void Toggle()
    {
        // The search has to include inactive nodes; otherwise a hidden menu would be missed and a
        // second one created.
        if (Bg.V.rootCanvas.Find<BgDebugView>(includeInactive: true) is { } menu)
            menu.SetState(!menu.Node.Active);
        else
            Bg.assets.templates.debugView.Instantiate<BgDebugView>(Bg.V.rootCanvas);
    }

    protected override void Init()
    {
        _closeButton.OnClick.Add(() => SetState(false));
        AddPage(typeof(DebugToolsView));
        foreach (var type in FindPages())
            AddPage(type);
        Show(_pages[0]);
    }

    /// <summary>
    /// DebugToolsView is left out since Init has already added it. Sorting by name keeps the tabs
    /// in the same order whatever order reflection returns.
    /// </summary>
    private static IEnumerable<Type> FindPages() =>
        typeof(BaseCheatsView)
            .Assembly.GetTypes()
            .Where(type =>
                type.IsSubclassOf(typeof(BaseCheatsView)) && !type.IsAbstract && type != typeof(DebugToolsView)
            )
            .OrderBy(type => type.Name, StringComparer.Ordinal);

    private void SetState(bool show)
    {
        Node.Active = show;
        if (show)
            Show(_pages[0]);
        else
            _pages[0].Get<DebugToolsView>()!.StopTimer();
    }

    private void AddPage(Type type)
    {
        var page = BaseCheatsView.Create(type, _container);
        _pages.Add(page);
        var tab = _tab.Create(_tabs);
        tab.Descendant("label")!.Get<Label>()!.Text = page.Get<BaseCheatsView>()!.title;
        tab.Get<Button>()!.OnClick.Add(() => Show(page));
    }

    private void Show(Node page)
    {
        foreach (var other in _pages)
            other.Active = other == page;
        _pageScroll.Offset = 0;
    }
}
