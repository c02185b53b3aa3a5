namespace Kestrune.Client.UI;

/// <summary>Gives ids to the pages of a stack, in their order. They are transparent, so each fades for the next.</summary>
public sealed class SheerPages : Component
{
    private DirectionalPageStack _stack = null!;

    protected override bool Idle => !_stack.isMoving;

    protected override void OnCreate()
    {
        _stack = Node.Get<DirectionalPageStack>()!;
        foreach (var page in _stack.pageContainer.Children)
            _stack.SetPageId(page, page.Index);
        _stack.onPageStateChange.Add(change => change.page.Active = change.isOn);
    }

    /// <summary>Fades the next page in on its way. The page below has gone when the next one is half there.</summary>
    protected override void OnLateUpdate()
    {
        var pages = _stack.pageContainer.Children;
        for (var i = 0; i < pages.Count; i++)
        {
            var isUncovered = i + 1 == pages.Count ? 1 : 2 * WayOf(pages[i + 1]) - 1;
            pages[i].Alpha = Math.Clamp(Math.Min(isUncovered, 2 - 2 * WayOf(pages[i])), 0, 1);
        }
    }

    /// <summary>The share of a page's way: 0 in the middle, 1 where it waits.</summary>
    private float WayOf(Node page) => (DirectionalPageStack.GetX(page) - _stack.centerX) / _stack.pageStepX;
}
