namespace Kestrune.Client.UI;

/// <summary>A row of dots, one for each page. The dot of the present page is lit.</summary>
public class PageIndicatorView : BgViewBehaviour
{
    [FromView("indicator")]
    private readonly Template _indicatorTemplate = null!;

    private Toggle[]? _indicators;

    public int indicatorCount => _indicators?.Length ?? 0;

    /// <summary>The index of the lit dot; -1 for none. An index without a dot is ignored.</summary>
    public int currentPage
    {
        get => Array.FindIndex(_indicators ?? [], dot => dot.IsOn);
        set
        {
            if (value >= 0 && value < indicatorCount)
                _indicators![value].IsOn = true;
        }
    }

    public void BuildIndicators(int count, int current)
    {
        Setup();
        if (count != indicatorCount)
        {
            ClearIndicators();
            _indicators = [.. Enumerable.Range(0, count).Select(_ => CreateIndicator())];
        }
        currentPage = current;
    }

    public void ClearIndicators()
    {
        foreach (var child in Node.Children.ToArray())
        {
            child.Active = false;
            child.Detach();
            child.Destroy();
        }
        _indicators = null;
    }

    /// <summary>Groups the dots, so that only one is lit.</summary>
    public void Setup() => Node.GetOrAdd<ToggleGroup>();

    protected override void OnAdded()
    {
        base.OnAdded();
        Setup();
    }

    private Toggle CreateIndicator()
    {
        var dot = _indicatorTemplate.Create<Toggle>(Node);
        dot.Interactable = false;
        return dot;
    }
}
