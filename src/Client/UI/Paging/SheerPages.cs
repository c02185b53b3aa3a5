namespace Kestrune.Client.UI;

/// <summary>Numbers the pages of the stack beside it in their order. They have no ground, so each fades for the next one.</summary>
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

    /// <summary>The next page grows visible on its way, and what lies below has gone when it is half there.</summary>
    protected override void OnLateUpdate()
    {
        var pages = _stack.pageContainer.Children;
        for (var i = 0; i < pages.Count; i++)
        {
            var isUncovered = i + 1 == pages.Count ? 1 : 2 * WayOf(pages[i + 1]) - 1;
            pages[i].Alpha = Math.Clamp(Math.Min(isUncovered, 2 - 2 * WayOf(pages[i])), 0, 1);
        }
    }

    /// <summary>0 for a page in the middle, 1 for one that waits.</summary>
    private float WayOf(Node page) => (DirectionalPageStack.GetX(page) - _stack.centerX) / _stack.pageStepX;
}
