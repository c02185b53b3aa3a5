/*
 * Works out which prizes wait from the states of the sets, stickers and album, has the server pay
 * them, and hands over the goods when it answers. TryShowCollectionView shows the first waiting
 * prize, CollectReward sends the request, and a message handler marks the prize as awarded before
 * it starts a routine that delivers the goods. That order matters: the routine for sets and
 * stickers then looks for the next prize, and would find the same one again if its state were
 * still unpaid.
 */
using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>The prizes of sets, special stickers and the album, which wait until the player collects them one by one.</summary>
public abstract partial class BaseAlbumController
{
    /// <summary>
    /// Ids of the sets paid since the last report. They pile up over a chain of prizes, until none
    /// waits or the album itself is paid.
    /// </summary>
    private readonly List<int> _collectedSets = [];

    /// <summary>Raised when the player has received a prize of the album.</summary>
    public Signal onCollection { get; } = new();

    public Signal closeAllCollectionViews { get; } = new();

    /// <summary>The prizes that wait to be collected, in the order in which they are shown.</summary>
    public List<AlbumAwaitingCollectionModel> GetAwaitingCollectionModels()
    {
        // Only the current album can pay. What a past one owed was paid at the login after its end.
        if (viewedAlbum is not { } album || album != currentActiveAlbum)
            return [];
        var prizes = new List<AlbumAwaitingCollectionModel>();
        foreach (var (index, set) in album.sets.Index())
        {
            var sticker = TryGetSticker(index);
            // False without a sticker, so the uses of sticker! below are reached only when there
            // is one.
            var stickerWaits = sticker?.state is AlbumStates.Complete or AlbumStates.Owned;
            // A full set and its waiting sticker make one joint prize, not two. A set still in
            // progress holds its sticker back; one already paid lets the sticker stand alone.
            if (set.state == AlbumStates.Complete)
                prizes.Add(
                    stickerWaits
                        ? WithStickers(eCollectType.stickerAndSet, index, sticker!.goods, set.goods)
                        : new(eCollectType.set, index, set.goods ?? new())
                );
            else if (set.state == AlbumStates.Awarded && stickerWaits)
                prizes.Add(new(eCollectType.sticker, index, sticker!.goods ?? new()));
        }
        if (album.state == AlbumStates.Complete)
            prizes.Add(
                HasAllStickers
                    ? WithStickers(
                        eCollectType.stickerAndAlbum,
                        0,
                        stickerProgressModel!.stickerAlbumPrize,
                        album.goods
                    )
                    : new(eCollectType.album, 0, album.goods ?? new())
            );
        // The first entry is the one shown next, so the model's own comparison decides the order
        // of payment.
        prizes.Sort();
        return prizes;
    }

    /// <summary>Shows the next prize that waits; false when there is none.</summary>
    public bool TryShowCollectionView()
    {
        if (GetAwaitingCollectionModels().FirstOrDefault() is not { } next)
            return false;
        closeAllCollectionViews.Raise();
        ViewOf(next.type)?.ShowCollection(next);
        return true;
    }

    public void CollectReward(AlbumAwaitingCollectionModel prize)
    {
        if (!isInteractable)
            return;
        // Sets are requested by id, stickers by their index in the album. A sticker with its set
        // takes the last arm too, as the answer to it can carry both prizes.
        Hold(
            "a prize",
            prize.type switch
            {
                eCollectType.album => comms.SendCollectAlbumCommand(),
                eCollectType.stickerAndAlbum => commsStickers.SendCollectAlbum(),
                eCollectType.set => comms.SendCollectSetCommand(GetSetId(prize.index)),
                _ => commsStickers.SendCollectStickerSet(prize.index),
            }
        );
    }

    public void OnCollectSetMessageReceived(AlbumCollectModel paid)
    {
        if (viewedAlbum?.setIdMap.GetValueOrDefault(paid.id) is { } set)
        {
            // A repeated message ends here, before its goods are delivered again. A set unknown to
            // the shown album skips this check and is still paid.
            if (set.state == AlbumStates.Awarded)
                return;
            set.state = AlbumStates.Awarded;
        }
        _collectedSets.Add(paid.id);
        baseFeature.StartRoutine(CollectPart(eCollectType.set, paid.goods));
    }

    public void OnCollectAlbumMessageReceived(AlbumCollectModel paid)
    {
        if (AwardAlbum())
            baseFeature.StartRoutine(CollectWhole(eCollectType.album, paid.goods));
    }

    public void OnSetStickerCollectMessageReceived(AlbumCollectSetStickersModel paid)
    {
        var set = viewedAlbum?.sets.ElementAtOrDefault(paid.setIndex);
        if (set != null)
            set.state = AlbumStates.Awarded;
        if (TryGetSticker(paid.setIndex) is { } sticker)
        {
            // The sticker's state tells a repeat, not the set's, which may have been awarded long
            // before.
            if (sticker.state == AlbumStates.Awarded)
                return;
            sticker.state = AlbumStates.Awarded;
        }
        // Without goods for the set only the sticker was paid, so the set isn't noted for the
        // report.
        if (set == null || paid.setPrize is not { Goods.Count: > 0 })
        {
            baseFeature.StartRoutine(CollectPart(eCollectType.sticker, paid.stickerPrize));
            return;
        }
        _collectedSets.Add(set.id);
        baseFeature.StartRoutine(CollectPart(eCollectType.stickerAndSet, Sum(paid.setPrize, paid.stickerPrize)));
    }

    public void OnAlbumStickerCollectMessageReceived(AlbumCollectAlbumStickerModel paid)
    {
        if (AwardAlbum())
            baseFeature.StartRoutine(
                CollectWhole(eCollectType.stickerAndAlbum, Sum(paid.albumPrize, paid.stickerPrize))
            );
    }

    /// <summary>Tells the message service which sets were collected.</summary>
    protected abstract void NotifiyImsSetsCollected(IReadOnlyList<int> setIds);

    protected abstract void NotifiyImsAlbumCollected();

    private static AlbumAwaitingCollectionModel WithStickers(
        eCollectType type,
        int index,
        QuillmarGoodsList? stickers,
        QuillmarGoodsList? other
    ) => new(type, index, Sum(other, stickers), stickers, other);

    /// <summary>Joins two prizes into one, with their coins as a single amount.</summary>
    private static QuillmarGoodsList Sum(QuillmarGoodsList? one, QuillmarGoodsList? other)
    {
        var all = (one?.Goods ?? []).Concat(other?.Goods ?? []).ToList();
        // For example, 500 coins and a pack joined with 200 coins give 700 coins, then the pack.
        return new([new GoodCoins(CoinsOf(one) + CoinsOf(other)), .. all.Where(good => good is not GoodCoins)]);
    }

    /// <returns>False when the album's prize was counted before, since a message may come twice.</returns>
    private bool AwardAlbum()
    {
        // Without a current album there is no state to compare, so the prize counts as new.
        if (currentActiveAlbum is not { } album)
            return true;
        var isFirst = album.state != AlbumStates.Awarded;
        album.state = AlbumStates.Awarded;
        return isFirst;
    }

    private IPrizeCollectionView? ViewOf(eCollectType type) =>
        type switch
        {
            eCollectType.album => GetSubView<IAlbumCollectionView>(),
            eCollectType.stickerAndAlbum => GetSubView<IStickerAlbumCollectionView>(),
            eCollectType.set => GetSubView<ISetCollectionView>(),
            eCollectType.sticker => GetSubView<IStickerCollectionView>(),
            _ => GetSubView<IStickerSetCollectionView>(),
        };

    private IEnumerator CollectPart(eCollectType type, QuillmarGoodsList goods)
    {
        // The hold ends before the next prize is shown, because CollectReward does nothing while
        // the lounge isn't interactable.
        using (Hold("a prize"))
            yield return Deliver(type, goods);
        onCollection.Raise();
        // The noted ids stay for the next round: sets 4 and 7, collected in turn, are reported
        // together after the second.
        if (TryShowCollectionView())
            yield break;
        // Passes a copy, since the list is emptied right after.
        if (_collectedSets.Count > 0)
            NotifiyImsSetsCollected([.. _collectedSets]);
        _collectedSets.Clear();
    }

    private IEnumerator CollectWhole(eCollectType type, QuillmarGoodsList goods)
    {
        using (Hold("a prize"))
            yield return Deliver(type, goods);
        onCollection.Raise();
        NotifiyImsAlbumCollected();
        // Sets noted before the album's prize are dropped without a report of their own.
        _collectedSets.Clear();
        // Works only once AwardAlbum has marked the album, since an offer requires the awarded
        // state.
        OfferAnotherAlbum();
    }

    private IEnumerator Deliver(eCollectType type, QuillmarGoodsList goods)
    {
        // With a view, the goods go to its routine; without one they are credited at once, so a
        // missing view doesn't cost the player the prize.
        if (ViewOf(type) is { } view)
            yield return view.CollectionRoutine(goods);
        else
            baseFeature.UpdateGoods(goods);
    }
}
