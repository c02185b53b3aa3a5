/*
 * Builds the shelves and keeps their offers current. ShowOffers runs when the store opens or
 * progress arrives, and rebuilds the shelves only if the number of offers has changed;
 * UpdateOffers then hands each view its offer. Balance changes and refusals need only
 * UpdateOffers. AchievementsShelfRowViewHandler supplies the views, shelf by shelf, so that a
 * view's place in _currentStoreItems is its offer's index, which OnStoreItemRedeemed relies on.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Achievements;

/// <summary>The panel with the store: what medals buy, on shelves of four.</summary>
public sealed class AchievementsStorePanelViewHandler
    : AchievementsLoungeModuleBase,
        IAchievementsPanel,
        IAchievementsStorePanelHandler
{
    private const int OffersOfShelf = 4;

    /// <summary>How far the shelves are below their places before they enter, and after they have left.</summary>
    private const float TopStartValue = 90;
    private const double EnterAnimDuration = 0.35;

    /// <summary>
    /// Holds views in use only, in the order of the offers. Unused places of the last shelf aren't
    /// in it.
    /// </summary>
    private readonly List<AchievementsStoreItemView> _currentStoreItems = [];

    [FromView]
    private readonly ScrollView _shelves = null!;

    [FromView]
    private readonly Template _shelfTemplate = null!;

    public IEnumerator EnterRoutine()
    {
        _shelves.Offset = 0;
        yield return Slide(TopStartValue, 0, Ease.OutCubic);
    }

    public IEnumerator ExitRoutine()
    {
        yield return Slide(0, TopStartValue, Ease.InCubic);
    }

    public void OnStoreItemRedeemed(AchievementsRedeemStoreItemModel model)
    {
        // The offer may have no view, for example when the shelves were never built. The goods are
        // then shown in the middle.
        if (_currentStoreItems.ContainsIndex(model.offerIndex))
            _currentStoreItems[model.offerIndex].OnRedeem(model);
        else
            ShowInMiddle(model.storeOffer.awardedGoods);
    }

    protected override void OnSetModel()
    {
        Listen(
            controller.onPanelChange,
            panel =>
            {
                if (panel == AchievementsPanels.storeRewardsPanel)
                    ShowOffers();
            }
        );
        Listen(
            controller.onCollectRefused,
            () =>
            {
                // All offers stop waiting, as the event doesn't tell which one was refused. This
                // comes before the update, because InitView reads the waiting flag to enable the
                // button and release a bag.
                _currentStoreItems.ForEach(item => item.OnRefused());
                UpdateOffers();
            }
        );
        // What the player can afford depends on the balance, so the buttons are set anew.
        Listen(controller.onItemBalanceChange, _ => UpdateOffers());
    }

    protected override void OnProgressChange()
    {
        if (Node.IsActiveInTree)
            ShowOffers();
    }

    private Tween Slide(float from, float to, Ease ease)
    {
        var content = _shelves.Content;
        return content
            .Tween()
            .Number(from, to, EnterAnimDuration, y => content.Offset = new SKPoint(0, (float)y), ease);
    }

    private void ShowOffers()
    {
        if (controller.GetMultiDaysTasksModel()?.storeOffers is not { } offers)
        {
            QuillmarLogger.Error("STORE OFFERS ARE NULL ??");
            return;
        }
        // Keeping the views when the count is the same lets a delivery in progress go on; a
        // rebuild would destroy them.
        if (_currentStoreItems.Count != offers.Count)
            CreateShelves(offers.Count);
        UpdateOffers();
    }

    private void CreateShelves(int count)
    {
        _shelves.Content.DestroyChildren();
        _currentStoreItems.Clear();
        // Ten offers make three shelves, with 4, 4 and 2 places in use.
        for (var first = 0; first < count; first += OffersOfShelf)
        {
            var shelf = _shelfTemplate.Create<AchievementsShelfRowViewHandler>(_shelves.Content);
            _currentStoreItems.AddRange(shelf.TakeItems(Math.Min(OffersOfShelf, count - first)));
        }
    }

    private void UpdateOffers()
    {
        // Without a model the list is empty and the views stay as they are. Take guards against
        // fewer offers than views.
        var offers = controller.GetMultiDaysTasksModel()?.storeOffers ?? [];
        foreach (var (item, index) in _currentStoreItems.Take(offers.Count).Select((item, index) => (item, index)))
            item.InitView(offers[index], index);
    }
}

/// <summary>A shelf of the achievements' store, with room for four offers.</summary>
public sealed class AchievementsShelfRowViewHandler : Component
{
    [FromView("offers")]
    private readonly AchievementsStoreItemView[] _storeItemViews = null!;

    /// <summary>Returns the first places of the shelf, to be filled with offers, and hides the others.</summary>
    public IEnumerable<AchievementsStoreItemView> TakeItems(int count)
    {
        for (var i = 0; i < _storeItemViews.Length; i++)
            _storeItemViews[i].Node.Alpha = i < count ? 1 : 0;
        // A place with an opacity of 0 is still active, so it must also stop taking clicks.
        foreach (var unused in _storeItemViews.Skip(count))
            unused.Node.Hittable = false;
        return _storeItemViews.Take(count);
    }
}
