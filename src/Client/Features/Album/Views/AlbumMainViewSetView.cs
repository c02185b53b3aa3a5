/*
 * Lays out the cards of the current set, lets the player leaf through the sets, and shows short
 * tooltips. Signals lead to UpdateView, which deals the cards with sound and fade only when the
 * view or the set changes, and otherwise just redraws them. The card views are a pool that
 * ShowCards grows and reuses for every set. Tooltips run apart from this in a routine of their
 * own.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>The page of a set, with all its cards.</summary>
public sealed class AlbumMainViewSetView : BaseAlbumView, IAlbumMainViewSetView
{
    private const float TOOLTIP_DURATION = 2;
    private const float BetweenCards = 0.04f;
    private const float BetweenRows = 265;

    [FromView]
    private readonly Node _container = null!,
        _cards = null!,
        _tooltipContainer = null!,
        _completedIcon = null!;

    [FromView]
    private readonly Label _tooltipText = null!;

    [FromView]
    private readonly Button _leftBtn = null!,
        _rightBtn = null!;

    private readonly List<AlbumCardView> _cardViews = [];
    private Routine? _tooltipRoutine;

    public void ShowTooltip(SKPoint position, string text)
    {
        // Otherwise the older routine would hide the new tooltip too early: one shown 1.5 seconds
        // after the first would vanish after half a second.
        _tooltipRoutine?.Stop();
        _tooltipRoutine = Run(ShowTooltipRoutine(position, text));
    }

    protected override void OnModel()
    {
        _tooltipContainer.Active = false;
        // Neither handler checks the range; UpdateView disables the buttons at the first and last
        // set instead.
        _leftBtn.OnClick.Add(() => controller.ChangeSetPage(controller.currentSetIndex - 1));
        _rightBtn.OnClick.Add(() => controller.ChangeSetPage(controller.currentSetIndex + 1));
        ShowOn(
            () => UpdateView(areCardsDealt: false),
            controller.onJokerSelectionStateChange,
            controller.onProgressAlbumChanged,
            controller.onCollection
        );
        Listen(controller.onViewChange, () => UpdateView(areCardsDealt: true));
        Listen(controller.onViewedSetChange, () => UpdateView(areCardsDealt: true));
        UpdateView(areCardsDealt: false);
    }

    private void UpdateView(bool areCardsDealt)
    {
        _container.Active = controller.currentViewState == eViewState.set;
        if (!_container.Active || controller.currentSet is not { } set)
            return;
        ShowCards(set);
        _leftBtn.Node.Active = _rightBtn.Node.Active = !controller.isInJokerSelection;
        _leftBtn.Interactable = controller.currentSetIndex > 0;
        // The last index is one below the count: with 12 sets, the button is off at index 11.
        _rightBtn.Interactable = controller.currentSetIndex < controller.GetParticipatingSetsCount() - 1;
        _completedIcon.Active = BaseAlbumController.IsSetCompleteOrAwarded(set);
        if (!areCardsDealt)
            return;
        services.PlaySound(controller.GetOpenSetSoundString(set.id));
        foreach (var (index, card) in _cardViews.Index())
        {
            // Cards start invisible and follow each other by 0.04 seconds, so the tenth, at index
            // 9, starts to fade in after 0.36.
            card.Node.Alpha = 0;
            card.Node.Tween().Fade(1, 0.2).After(index * BetweenCards);
        }
    }

    /// <summary>Shows the cards in rows of five, or in rows of six smaller cards if there are more than ten.</summary>
    private void ShowCards(AlbumSetModel set)
    {
        // The pool only grows; views beyond the set's count are hidden below, ready for a larger
        // set.
        while (_cardViews.Count < set.cards.Count)
            _cardViews.Add(controller.skin!.viewTemplates["card"].Create<AlbumCardView>(_cards));
        var (inRow, pitch, scale) = set.cards.Count <= 10 ? (5, 163, 0.97f) : (6, 135, 0.8f);
        foreach (var (index, view) in _cardViews.Index())
        {
            view.Node.Active = index < set.cards.Count;
            if (!view.Node.Active)
                continue;
            var (row, place) = (index / inRow, index % inRow);
            // The number of cards in this row, which centres a row that isn't full. With 8 cards,
            // the second row has 8 - 5 = 3, placed at -163, 0 and 163. The two rows lie at -132.5
            // and 132.5.
            var many = Math.Min(inRow, set.cards.Count - row * inRow);
            view.Node.Position = new((place - (many - 1) / 2f) * pitch, (row - 0.5f) * BetweenRows);
            view.Node.Scale = new(scale, scale);
            view.Init(controller, set.cards[index].id, isCardBoom: false);
        }
    }

    private IEnumerator ShowTooltipRoutine(SKPoint position, string text)
    {
        _tooltipContainer.Active = true;
        // The text is a key and isn't shown itself: one known key picks the message about a card
        // already owned, and any other gives the one about rarity.
        services.LocaliseText(
            _tooltipText,
            text == BaseAlbumController.TOOLTIP_KEY_JOKER_SELECTION_ALREADY_HAVE_CARD
                ? "exist blocked switch joker tooltip txt"
                : "rarity blocked switch joker tooltip txt"
        );
        // The position is in world coordinates, unlike those of the cards.
        _tooltipContainer.WorldPosition = position;
        yield return Wait.Seconds(TOOLTIP_DURATION);
        _tooltipContainer.Active = false;
    }
}
