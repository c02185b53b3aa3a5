/*
 * Plays the opening of a pack as one chain of coroutines: PlayOpenPackCoro yields TakePack,
 * PopOutCards, PopOutItems and Deliver in turn. They share _cards and _items, which the pop-out
 * steps fill, Deliver sends away and Clear destroys. While isOpening is true, UpdateView leaves
 * the packs alone, so Clear must reset it before the page can be refreshed. A click sets
 * _isHurried, which skips the pauses and halves some movements for the rest of the opening.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>How a pack is opened: it swings aside and tears, and its cards come out and fly away.</summary>
public sealed partial class AlbumMainViewInventoryPacksView
{
    private const float ItemRise = 90;

    /// <summary>The distance from the last row of cards down to the pack's other items, if there is enough room.</summary>
    private const float ItemGap = 206;

    /// <summary>The distance from the middle of the cards down to the lowest place at which other items can still be seen.</summary>
    private const float LowestItem = 300;

    /// <summary>The rarity from which a card is shown longer and brighter.</summary>
    private const int Rare = 5;

    /// <summary>Where the pack lies while it is being opened.</summary>
    private static readonly SKPoint OpeningPosition = new(150, 536);
    private const float OpeningScale = 1.16f;

    private const double GlowDuration = 0.9;
    private const double PackFlySpeed = 0.4;
    private const double TearDuration = 0.45;
    private const double RiseDuration = 0.65;
    private const double LieDownDuration = 0.4;
    private const double PulseDelay = 1.1;
    private const double LookAtNew = 0.2;
    private const double LookAtRare = 0.9;
    private const double AfterPopWaitDuration = 1.4;
    private const double CardFlyToIconDuration = 0.8;
    private const double CardFlyMaxRandom = 0.25;

    private readonly List<DealtCardView> _cards = [];
    private readonly List<(Node Node, AdditionalPackItem Item)> _items = [];
    private bool _isHurried;

    public IEnumerator PlayOpenPackCoro(AlbumOpenPackModel pack)
    {
        // Open sets _selectedPack before it calls the controller. Without a selection the view is
        // chosen by rarity, clamped to the array: with five views, rarity 0 gives index 0 and
        // rarity 7 gives index 4.
        var selected = _selectedPack ?? _packViews[Math.Clamp(pack.packDataModel.maxRarity, 1, _packViews.Length) - 1];
        (isOpening, _isHurried) = (true, false);
        try
        {
            yield return TakePack(selected);
            yield return PopOutCards(pack.obtainedCards, selected);
            yield return PopOutItems(pack.packDataModel.additionalItems, selected);
            yield return Pause(AfterPopWaitDuration);
            yield return Deliver(selected);
        }
        finally
        {
            // In a finally block, so the dealt nodes are also removed and isOpening is reset if a
            // step throws or the enumerator is disposed early.
            Clear();
        }
    }

    /// <summary>Lets the pack glow, swing aside and tear.</summary>
    private IEnumerator TakePack(AlbumPackView selected)
    {
        Anim.Play("pack_opening");
        foreach (var other in _packViews)
            if (other != selected)
                other.DisablePackNotUsedInOpenSequence();
        selected.GetPackReadyForOpenSequence();
        services.PlaySound("album_open_pack_reveal_pack");
        yield return Pause(GlowDuration);
        services.PlaySound("album_open_pack_movement");
        // The scaling isn't yielded, so it runs alongside the move, which has the same duration.
        selected.Node.Tween().Scale(OpeningScale, PackFlySpeed, Ease.InSine);
        yield return selected.Node.Tween().Move(OpeningPosition, PackFlySpeed, Ease.InSine);
        services.PlaySound("open pack tear");
        selected.TearOpen();
        yield return Wait.Seconds(TearDuration);
    }

    private IEnumerator PopOutCards(List<AlbumCardDrawingModel> drawn, AlbumPackView selected)
    {
        var (places, size) = (PlacesOf(drawn.Count), SizeOf(drawn.Count));
        // More cards come out faster. The rise already takes 0.65 seconds and is subtracted below:
        // one card leaves a pause of 1.1 - 0.65 = 0.45, two leave about 0.13, and from three on
        // nothing is left.
        var delay = PulseDelay / Math.Sqrt(Math.Max(1, drawn.Count));
        ShowCounter(drawn.Count);
        for (var i = 0; i < drawn.Count; i++)
        {
            var card = _dealtCard.Create<DealtCardView>(_cardsContainer);
            card.Init(controller, drawn[i]);
            _cards.Add(card);
            selected.Pulse();
            // Counts the cards still in the pack: with three drawn it shows 3, then 2 and 1, and
            // disappears with the last.
            ShowCounter(drawn.Count - i - 1);
            // A card that the controller doesn't know gives null, and the comparison is then
            // false, so it counts as not rare.
            var isRare = controller.GetCard(drawn[i].cardId)?.rarity >= Rare;
            services.PlaySound("album_open_pack_reveal_card");
            Shine(isRare ? 1 : 0.5f);
            yield return card.Rise(selected.Mouth, _light.WorldCenter, Hurried(RiseDuration));
            if (card.card.isNew)
                services.PlaySound(isRare ? "open pack rare card" : "open pack new card");
            if (card.card.isNew || isRare)
                _sparks.Play();
            yield return Pause(
                isRare ? LookAtRare
                : card.card.isNew ? LookAtNew
                : 0
            );
            // Started on its own and not yielded, so the next card can rise while this one still
            // moves to its place.
            services.StartRoutine(card.LieDown(ToWorld(places[i]), size, Hurried(LieDownDuration)));
            yield return Pause(Math.Max(0, delay - RiseDuration));
        }
        // The last card was also sent off without waiting; this gives it time to arrive before the
        // items follow.
        yield return Wait.Seconds(Hurried(LieDownDuration));
        Shine(0.25f);
    }

    private IEnumerator PopOutItems(List<AdditionalPackItem> items, AlbumPackView selected)
    {
        // Relies on PopOutCards having filled _cards. Without cards there are no places, and
        // DefaultIfEmpty gives 0 as the row.
        var lastRow = PlacesOf(_cards.Count).Select(card => card.Y).DefaultIfEmpty().Max();
        // One row lies at 0, so items go to 206. Of two rows the lower lies at 140, and 140 + 206
        // = 346 is limited to 300.
        var place = ToWorld(new(0, Math.Min(lastRow + ItemGap, LowestItem)));
        foreach (var (index, item) in items.Index())
        {
            if (item.type != eAdditionalPackItemType.bingo)
            {
                QuillmarLogger.Error($"PopoutAdditionalItems: the item at {index} is of the unknown type {item.type}");
                continue;
            }
            var view = _bingoItem.Create<AlbumAdditionalPackItemView>(_cardsContainer);
            view.Init(item.quantity);
            _items.Add((view.Node, item));
            services.PlaySound("album_open_pack_reveal_card");
            view.Node.Tween().Scale(1, RiseDuration, Ease.OutBack, from: 0.3);
            yield return view.Node.Tween().MoveWorld(place, RiseDuration, Ease.OutCubic, from: selected.Mouth);
        }
    }

    /// <summary>
    /// Lets the cards fly to their sets or into the gift box, and tells the album in the middle of the flight.
    /// </summary>
    private IEnumerator Deliver(AlbumPackView selected)
    {
        selected.SetTrailActive(false);
        selected.Leave();
        Anim.Play("cards_distribution");
        Shine(0);
        services.PlaySound("open pack deliver");
        foreach (var (node, _) in _items)
        {
            node.Tween().MoveBy(new SKPoint(0, -ItemRise), CardFlyToIconDuration, Ease.OutCubic);
            node.Get<AlbumAdditionalPackItemView>()!.PlayDisappearAnimation();
        }
        // Seeded with the number of cards, so equal counts get the same sequence of delays.
        var chance = new Random(_cards.Count);
        foreach (var card in _cards)
            services.StartRoutine(Deliver(card, chance.NextDouble() * CardFlyMaxRandom));
        // Both halves together last 0.8 + 0.25 = 1.05 seconds, the flight plus the upper limit of
        // the random delay. Clear destroys the cards right afterwards, so a shorter wait would cut
        // off late flights.
        const double half = (CardFlyToIconDuration + CardFlyMaxRandom) / 2;
        yield return Wait.Seconds(half);
        controller.OnOpenPackDeliverNearlyEnded();
        yield return Wait.Seconds(half);
    }

    private IEnumerator Deliver(DealtCardView card, double delay)
    {
        yield return Wait.Seconds(delay);
        yield return card.Leave(TargetOf(card.card), CardFlyToIconDuration);
    }

    /// <summary>
    /// Only a new card of a participating set flies to its set; the others go to the gift button.
    /// If the target view is missing, the point is (0, 0).
    /// </summary>
    private SKPoint TargetOf(AlbumCardDrawingModel card) =>
        controller.CardIsNewAndInParticipatingSet(card)
            ? controller.GetSubView<IAlbumMainView>()?.GetSetPosition(card.setId) ?? default
            : controller.GetSubView<AlbumGiftButtonView>()?.position ?? default;

    private void Clear()
    {
        (isOpening, _selectedPack) = (false, null);
        foreach (var card in _cards)
            card.Node.Destroy();
        foreach (var (node, _) in _items)
            node.Destroy();
        _cards.Clear();
        _items.Clear();
        // After the page is destroyed only the dealt nodes are cleaned up; its own lights, counter
        // and animator are no longer touched.
        if (IsDestroyed)
            return;
        _light.Alpha = _aura.Alpha = 0;
        ShowCounter(0);
        Anim.Play("idle");
        UpdateView();
    }

    private void ShowCounter(int left)
    {
        _counter.Active = left > 0;
        _cardsCounter.Text = $"{left}";
    }

    private void Shine(float strength)
    {
        _aura.Tween().Fade(strength, 0.3);
        _light.Tween().Fade(strength, 0.3);
    }

    /// <summary>Waits for some seconds, or until the player clicks. After a click there is no further pause.</summary>
    private IEnumerator Pause(double seconds)
    {
        // The condition is checked against the shared flag, so one click ends this pause and the
        // later ones too, until the next opening resets it.
        yield return Wait.Until(() => _isHurried, seconds);
    }

    /// <summary>
    /// Evaluated when a movement starts, so a click doesn't shorten one that is already under way.
    /// </summary>
    private double Hurried(double seconds) => _isHurried ? seconds / 2 : seconds;

    /// <summary>Converts a place around the middle of the dealt cards to the scene, on a mirrored page to the other side.</summary>
    private SKPoint ToWorld(SKPoint place)
    {
        var (width, height) = (_cardsContainer.Width, _cardsContainer.Height);
        // Only X is mirrored, before the middle is added: in a container 1000 wide, a place at 213
        // maps to 713, or to 287 when mirrored.
        var x = _cardsContainer.MirrorsBelow ? -place.X : place.X;
        return _cardsContainer.ToWorld.MapPoint(new SKPoint(width / 2 + x, height / 2 + place.Y));
    }
}
