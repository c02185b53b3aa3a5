using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>All villages of the plan, from the first to the last. When one is done, the way to the next is shown here.</summary>
public sealed class CraftingMapView : LoungeModule<BaseCraftingController>, ICraftingMap, IOverVillage
{
    private const float NavigationStartingDelay = 0.5f;
    private const float NavigationEndingDelay = 0.8f;

    [FromView]
    private readonly Node _container = null!,
        _content = null!;

    [FromView]
    private readonly ScrollView _scroll = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    [FromView]
    private readonly Template _island = null!;

    private List<CraftingMapIsland> _islands = [];

    public void ShowView()
    {
        var isOpening = !_container.Active;
        _container.Active = true;
        if (_islands.ElementAtOrDefault(controller.currentTier - 1) is { } current)
            _scroll.Show(current.Node, seconds: 0);
        if (isOpening)
            Node.Get<Animator>()!.Play("enter");
    }

    public void HideView() => _container.Active = false;

    /// <summary>On the way to another village it stays.</summary>
    public bool TryPutAway()
    {
        var isOpen = _container.Active;
        if (_closeButton.Node.Active)
            HideView();
        return isOpen;
    }

    public IEnumerator PlayNavigationAnimations()
    {
        ShowView();
        _closeButton.Node.Active = false;
        services.PlaySound("Crafting_village_unlock");
        yield return Wait.Seconds(NavigationStartingDelay);
        var current = Math.Clamp(controller.currentTier, 1, _islands.Count);
        yield return _islands[current - 1].PlayFinish();
        if (current < _islands.Count)
        {
            _scroll.Show(_islands[current].Node);
            yield return _islands[current - 1].PlayTrail();
            yield return _islands[current].PlayUnlock();
        }
        yield return Wait.Seconds(NavigationEndingDelay);
        // Behind the last village waits the prize of the plan.
        if (current == _islands.Count)
            HideView();
        controller.OpenTierPrizeIndicator.Raise();
    }

    protected override void OnModel()
    {
        HideView();
        _closeButton.OnClick.Add(HideView);
        Listen(controller.onTierLoaded, OnTierChanged);
        SetIslands();
    }

    private void OnTierChanged()
    {
        if (!_closeButton.Node.Active)
            HideView();
        _closeButton.Node.Active = true;
        SetIslands();
    }

    private void SetIslands()
    {
        _content.DestroyChildren();
        _islands =
        [
            .. Enumerable.Range(1, controller.tiersCount).Select(_ => _island.Create<CraftingMapIsland>(_content)),
        ];
        for (var tier = 1; tier <= _islands.Count; tier++)
            _islands[tier - 1].Show(tier, controller, isLast: tier == _islands.Count);
    }
}

/// <summary>A village on the map, and the way to the next one.</summary>
public sealed class CraftingMapIsland : Component
{
    [FromView]
    private readonly Picture _mainImage = null!;

    [FromView]
    private readonly Label _tierText = null!;

    [FromView]
    private readonly Node _trail = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void Show(int tier, BaseCraftingController controller, bool isLast)
    {
        _mainImage.Sprite = controller.GetSprite($"map_icon_{tier}") ?? _mainImage.Sprite;
        _tierText.Text = $"{tier}";
        _trail.Active = !isLast;
        Anim.KeepsState = true;
        Anim.Play(
            tier < controller.currentTier ? "finished"
            : tier == controller.currentTier ? "current"
            : "locked"
        );
    }

    public IEnumerator PlayFinish() => Anim.PlaySingleState("FinishMapIsland");

    public IEnumerator PlayTrail() => Anim.PlaySingleState("dot_fill");

    public IEnumerator PlayUnlock() => Anim.PlaySingleState("UnlockMapIsland");
}
