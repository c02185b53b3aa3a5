using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The map with all villages of the plan. When a village is finished, the map shows the way to the next one.</summary>
public sealed class CraftingMapView : LoungeModule<BaseCraftingController>, ICraftingMap, IOverVillage
{
    private const float NavigationStartingDelay = 0.5f;
    private const float NavigationEndingDelay = 0.8f;
    private const float TravelTime = 0.9f;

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

    public bool isOn { get; private set; }

    public void ShowView()
    {
        var isOpening = !isOn;
        isOn = _container.Active = true;
        SetPositionBasedOnTier(controller.currentTier, seconds: 0);
        if (isOpening)
            Node.Get<Animator>()!.Play("enter");
    }

    public void HideView()
    {
        if (isOn)
            services.StartRoutine(Leave());
        isOn = false;
    }

    /// <summary>Closes the map, unless it celebrates a finished village.</summary>
    /// <returns>Whether the map was open.</returns>
    public bool TryPutAway()
    {
        var isOpen = isOn;
        if (_closeButton.Node.Active)
            HideView();
        return isOpen;
    }

    public IEnumerator PlayNavigationAnimations()
    {
        ShowView();
        SetOnTheWay(true);
        services.PlaySound("Crafting_village_unlock");
        yield return Wait.Seconds(NavigationStartingDelay);
        var current = Math.Clamp(controller.currentTier, 1, _islands.Count);
        yield return _islands[current - 1].PlayFinish();
        if (current < _islands.Count)
        {
            SetPositionBasedOnTier(current + 1, TravelTime);
            yield return _islands[current - 1].PlayTrail();
            yield return _islands[current].PlayUnlock();
        }
        yield return Wait.Seconds(NavigationEndingDelay);
        // The map would otherwise cover the prize of the plan, which follows the last village.
        if (current == _islands.Count)
            HideView();
        controller.OpenTierPrizeIndicator.Raise();
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _closeButton.OnClick.Add(HideView);
        Listen(controller.onTierLoaded, OnTierChanged);
        SetIslands();
    }

    private void OnTierChanged()
    {
        // A map that was opened while the machine turned would hide the village to attack.
        if (!_closeButton.Node.Active || controller.outOfVillage)
            HideView();
        SetOnTheWay(false);
        SetIslands();
    }

    /// <summary>Keeps the player from closing or scrolling the map (true), or allows it again (false).</summary>
    private void SetOnTheWay(bool value) => _closeButton.Node.Active = _scroll.PlayerScrolls = !value;

    private IEnumerator Leave()
    {
        yield return Node.Get<Animator>().PlaySingleState("exit");
        if (!isOn)
            _container.Active = false;
    }

    /// <summary>Scrolls the map so that a village stands in the middle.</summary>
    private void SetPositionBasedOnTier(int tier, double seconds)
    {
        if (_islands.ElementAtOrDefault(tier - 1) is { } island)
            _scroll.Show(island.Village, place: 0.5f, seconds);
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

/// <summary>A village on the map, with the dotted way to the next one.</summary>
public sealed class CraftingMapIsland : Component
{
    /// <summary>How much lower every second village lies on the map.</summary>
    private const float Lower = 100;

    /// <summary>How much lower or higher each dot of the way lies than the one before.</summary>
    private const float Step = 18;

    [FromView]
    private readonly Node _container = null!,
        _endImage = null!;

    [FromView]
    private readonly Picture _mainImage = null!;

    [FromView]
    private readonly Label _tierText = null!;

    [FromView]
    private readonly Node _trail = null!;

    /// <summary>The node of the village, without the way to the next one.</summary>
    public Node Village => _container;

    private Animator Anim => Node.Get<Animator>()!;

    public void Show(int tier, BaseCraftingController controller, bool isLast)
    {
        _mainImage.Sprite = controller.GetSprite($"map_icon_{tier}") ?? _mainImage.Sprite;
        _tierText.Text = $"{tier}";
        _endImage.Active = isLast;
        SetContainerPosition(isTop: tier % 2 == 1);
        _trail.Active = !isLast;
        if (isLast)
            Node.Width = _container.Width;
        Anim.KeepsState = true;
        Anim.Play(
            tier < controller.currentTier ? "finished"
            : tier == controller.currentTier ? "current"
            : "locked"
        );
    }

    private void SetContainerPosition(bool isTop)
    {
        _container.Position += new SKPoint(0, isTop ? 0 : Lower);
        var way = isTop ? Step : -Step;
        for (var i = 0; i < _trail.Children.Count; i++)
            _trail.Children[i].Position += new SKPoint(0, (i - 1) * way);
    }

    public IEnumerator PlayFinish() => Anim.PlaySingleState("FinishMapIsland");

    public IEnumerator PlayTrail() => Anim.PlaySingleState("dot_fill");

    public IEnumerator PlayUnlock() => Anim.PlaySingleState("UnlockMapIsland");
}
