namespace Kestrune.Client.UI;

/// <summary>Gives the transparent pages of a stack their ids, and fades each page while the next one slides over it.</summary>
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

    /// <summary>
    /// Fades the pages while they slide. Halfway through, the upper page is fully visible, and the lower one is gone.
    /// </summary>
    protected override void OnLateUpdate()
    {
        var pages = _stack.pageContainer.Children;
        for (var i = 0; i < pages.Count; i++)
        {
            var isUncovered = i + 1 == pages.Count ? 1 : 2 * WayOf(pages[i + 1]) - 1;
            pages[i].Alpha = Math.Clamp(Math.Min(isUncovered, 2 - 2 * WayOf(pages[i])), 0, 1);
        }
    }

    /// <summary>How far a page is from the middle: 0 in the middle, 1 where the next page waits.</summary>
    private float WayOf(Node page) => (DirectionalPageStack.GetX(page) - _stack.centerX) / _stack.pageStepX;
}
